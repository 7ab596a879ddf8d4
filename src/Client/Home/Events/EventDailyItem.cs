/*
 * Fills a home card with one login event's picture, name and dates. Setting data redraws all but
 * the dot, which needs a call of SetRedAlert afterwards, as the player's progress arrives
 * separately.
 */
using System.Linq;
using Engine;
using Home.Rewards;

namespace Mobu;

/// <summary>A login event: its name, its days, and a dot while a reward waits.</summary>
public class EventDailyItem : Component
{
    private DailyLoginInfoItem loginInfoItem;

    /// <summary>Rows are filled before home is seen, as after a battle of the arena.</summary>
    private HomeCard card => field ??= Get<HomeCard>();

    [NotInTemplate]
    public DailyLoginInfoItem data
    {
        set
        {
            // Stored first, since both calls below read it.
            loginInfoItem = value;
            RefreshLocalize();
            LoadAsset();
        }
    }

    public void LoadAsset() => card.ShowPicture(loginInfoItem.eventImage?.home, loginInfoItem.eventImage?.icon);

    public void RefreshLocalize()
    {
        card.title.SafeText(loginInfoItem.titleBanner2L);
        var (from, to) = (DateTimeExtension.FromUnixTimeS(loginInfoItem.eventFrom), DateTimeExtension.FromUnixTimeS(loginInfoItem.eventTo));
        // Named placeholders let each language order the date its own way. By default, 5 to 9
        // March reads "03/05 - 03/09".
        card.subtitleText.SafeText(I2L.SafeGet("daily_reward_duration", "{startMonth}/{startDay} - {endMonth}/{endDay}")
            .Replace("{startDay}", $"{from:dd}").Replace("{startMonth}", $"{from:MM}").Replace("{endDay}", $"{to:dd}").Replace("{endMonth}", $"{to:MM}"));
    }

    /// <summary>
    /// Without progress data, or without an entry for this event, the dot is off.
    /// </summary>
    public void SetRedAlert() => card.dot.SafeActive(GameServerAPI.DailyEventData?.userDailyEventDatas.TryGetValue(loginInfoItem.eventID, out var progress) == true
        && progress.items.Any(static day => day.status == DailyRewardState.Claimable));

    public void OnClickItem()
    {
        // Before the event begins a click does nothing.
        if (Time.UtcNow.ToUnixTimeS() >= loginInfoItem.eventFrom)
        {
            DailyRewards.ShowPopup(DailyRewards.ShowMode.DailyLogin, SetRedAlert);
        }
    }
}
