using System;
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
        MobuLockView.Tell("content_notice_ban_mobu", $"{until:HH:mm} {MobuLockView.DayOf(until)}");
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
        if (mobu is { IsLocked: true, playableAt: 0 })
        {
            Tell("content_notice_lock_mobu", DayOf(mobu.UnlockTime));
        }
        else if (mobu is { IsLocked: true })
        {
            Tell("content_notice_lock_mobu_playable_at", mobu.UnlockTime.ToString("G", CultureInfo.CurrentCulture));
        }
    }

    /// <summary>The month in the player's language.</summary>
    internal static string DayOf(DateTime time)
    {
        var month = time.ToString("MMMM", CultureInfo.InvariantCulture);
        return $"{I2L.SafeGet(month, month)} {time.ToString("d yyyy", CultureInfo.InvariantCulture)}";
    }

    internal static void Tell(string term, string time) =>
        UIManager.ShowMessagePopup(I2L.SafeGet("notice"), I2L.SafeGet(term).Replace("{time}", time), closable: false);
}
