/*
 * Puts login events and creature check-ins behind two tabs of one popup. OnBeforeShow finds out
 * which of them have events, chooses the tab, switches the contents and then fills both, so that a
 * later change of tab only has to show or hide them. Progress of the login events is asked for
 * meanwhile, and the content redraws itself when it arrives.
 */
using System;
using System.Linq;
using Core;
using Engine;
using Mobu;
using UIManagement;

namespace Home.Rewards;

/// <summary>The rewards of every day: for logging in, and for creatures that check in.</summary>
public class DailyRewards : BaseUIView
{
    [InTemplate] private Content_LoginReward _dailyLogin;
    [InTemplate] private Content_MobuCheckin _mobuCheckin;
    [InTemplate] private Toggle _tabMobuCheckin;
    [InTemplate] private Toggle _tabLogin;

    public enum ShowMode
    {
        DailyLogin,
        MobuCheckin,
    }

    public static void ShowPopup(ShowMode mode, Action onHidden = null) =>
        UIManager.Open(UINames.Home.DailyRewards, mode, onHidden: _ => onHidden?.Invoke());

    public void OnShowInfo() => UIManager.Open(UINames.Guide.DailyRewards);

    protected override void Created()
    {
        _tabLogin.Changed.Add(this, isOn => _dailyLogin.SafeActive(isOn));
        _tabMobuCheckin.Changed.Add(this, OnShowMobuCheckin);
    }

    /// <param name="initData">A mode, or its name in a feature path.</param>
    protected override void OnBeforeShow(object initData)
    {
        // A name that can't be parsed, or no data at all, ends up as DailyLogin.
        var mode = initData is string name && Enum.TryParse<ShowMode>(name, out var named) ? named : initData as ShowMode? ?? ShowMode.DailyLogin;
        var logins = DailyEventService.GetListEventDailyDataAvailable();
        // Before InitMobuCheckinJob has set the system there is no instance, and the tab stays
        // hidden.
        var checkins = Locator<MobuCheckinSystem>.Instance?.EventIds.ToList() ?? [];
        _tabLogin.SafeActive(logins.Count > 0);
        _tabMobuCheckin.SafeActive(checkins.Count > 0);
        // The wish counts only if there is something to show: asked for MobuCheckin without
        // check-ins, it opens the logins, and the other way round.
        var isCheckin = checkins.Count > 0 && (logins.Count == 0 || mode == ShowMode.MobuCheckin);
        _tabMobuCheckin.SetQuietly(isCheckin);
        _tabLogin.SetQuietly(!isCheckin);
        _dailyLogin.SafeActive(!isCheckin && logins.Count > 0);
        _mobuCheckin.SafeActive(isCheckin);
        _dailyLogin.Init(logins);
        // Midnight may have passed since home asked.
        Run(DailyEventService.GetUserDataDaily());
        _mobuCheckin.Init(checkins);
    }

    protected override void OnShown()
    {
        // Waits until the popup is shown. If the check-ins are hidden, OnShowMobuCheckin does it
        // when their tab is chosen.
        if (_mobuCheckin.Owner.Active)
        {
            _mobuCheckin.ShowFirstMessage();
        }
    }

    private void OnShowMobuCheckin(bool isOn)
    {
        _mobuCheckin.SafeActive(isOn);
        if (isOn)
        {
            _mobuCheckin.ShowFirstMessage();
        }
    }
}
