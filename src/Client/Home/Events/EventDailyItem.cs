using System.Linq;
using Engine;
using Home.Rewards;

namespace Mobu;

/// <summary>A login event: its name, its days, and a dot while a reward waits.</summary>
public class EventDailyItem : Component
{
    public Image background;
    public Image icon;
    public Label txtTitle1;
    public Label txtDuration;
    public Button btnItem;
    public SceneObject redAlert;

    private DailyLoginInfoItem loginInfoItem;

    [NotInTemplate]
    public DailyLoginInfoItem data
    {
        set
        {
            loginInfoItem = value;
            RefreshLocalize();
            LoadAsset();
        }
    }

    public void LoadAsset()
    {
        UIHelper.LoadSpriteAsync(background, loginInfoItem.eventImage?.home);
        UIHelper.LoadSpriteAsync(icon, loginInfoItem.eventImage?.icon);
    }

    public void RefreshLocalize()
    {
        txtTitle1.SafeText(loginInfoItem.titleBanner2L);
        var (from, to) = (DateTimeExtension.FromUnixTimeS(loginInfoItem.eventFrom), DateTimeExtension.FromUnixTimeS(loginInfoItem.eventTo));
        txtDuration.SafeText(I2L.SafeGet("daily_reward_duration", "{startMonth}/{startDay} - {endMonth}/{endDay}")
            .Replace("{startDay}", $"{from:dd}").Replace("{startMonth}", $"{from:MM}").Replace("{endDay}", $"{to:dd}").Replace("{endMonth}", $"{to:MM}"));
    }

    public void SetRedAlert() => redAlert.SafeActive(!StillToComeView.StandsFor(UINames.Home.DailyRewards) && GameServerAPI.DailyEventData?.userDailyEventDatas.TryGetValue(loginInfoItem.eventID, out var progress) == true
        && progress.items.Any(static day => day.status == DailyRewardState.Claimable));

    public void OnClickItem()
    {
        if (Time.UtcNow.ToUnixTimeS() >= loginInfoItem.eventFrom)
        {
            DailyRewards.ShowPopup(DailyRewards.ShowMode.DailyLogin, SetRedAlert);
        }
    }

    protected override void Created() => btnItem.AddClickListener(OnClickItem);
}
