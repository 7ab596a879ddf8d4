using System.Globalization;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>A creature that may not be used at all. A click tells until when.</summary>
public class BanMobuView : Component
{
    private MobuBanInfo banInfo;

    [NotInTemplate]
    public MobuBanInfo BanInfo
    {
        get => banInfo;
        set
        {
            banInfo = value;
            SetData();
        }
    }

    public void SetData() => this.SafeActive(banInfo is { isBanned: true });

    public void ListenerClickBanInfo()
    {
        var until = DateTimeExtension.FromUnixTimeS(banInfo.banUntil);
        var time = string.Create(CultureInfo.InvariantCulture, $"{until:HH:mm} {LockNotices.DayOf(until)}");
        UIManager.ShowMessagePopup(I2L.notice, I2L.SafeGet("content_notice_ban_mobu").Replace("{time}", time), closable: false);
    }
}

/// <summary>A creature that was given away not long ago and can't join ranked matches yet.</summary>
public class MobuLockView : Component
{
    private BaseMobuData mobu;

    public void Setup(BaseMobuData creature)
    {
        mobu = creature;
        this.SafeActive(!creature.IsBanned() && creature.IsLocked);
    }

    public void OnClicked()
    {
        if (mobu is { IsLocked: true })
        {
            UIManager.ShowMessagePopup(I2L.notice, mobu.LockNotice(), closable: false);
        }
    }
}
