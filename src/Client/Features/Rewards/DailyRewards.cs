using System;
using Mobu;
using UIManagement;

namespace Home.Rewards;

/// <summary>The rewards of every day: for logging in, and for creatures that check in.</summary>
public partial class DailyRewards : BaseUIView
{
    public enum ShowMode
    {
        DailyLogin,
        MobuCheckin,
    }

    public static void ShowPopup(ShowMode mode, Action onHidden = null) =>
        UIManager.Open(UINames.Home.DailyRewards, mode, onHidden: _ => onHidden?.Invoke());
}
