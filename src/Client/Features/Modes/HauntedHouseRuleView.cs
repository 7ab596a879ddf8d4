using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Explains the haunted house before the player enters it.</summary>
public class HauntedHouseRuleView : BaseUIView
{
    [InTemplate] private Toggle _tglDontShow;
    [InTemplate] private Button _btnLetgo;
    [InTemplate] private Button _btnClose;

    private Action _closeCallback;

    private static UserFeatureMarkerData Markers => Locators.DataSystem.Get<UserFeatureMarkerData>();

    /// <param name="closeCallback">Runs when the player goes on, or at once when he needs no rules any more.</param>
    public static void TryShowPopup(Action closeCallback)
    {
        if (Markers.hasSeenHauntedHouseRule)
        {
            closeCallback?.Invoke();
            return;
        }
        UIManager.Open(UINames.Home.HauntedHouseRule, onShown: view => ((HauntedHouseRuleView)view)._closeCallback = closeCallback);
    }

    public void OnClick_Ok()
    {
        if (_tglDontShow.IsOn)
        {
            Markers.hasSeenHauntedHouseRule = true;
            Markers.MarkDirty();
        }
        Hide();
        _closeCallback?.Invoke();
    }

    public void OnClick_Close() => Hide();

    /// <summary>A tick that was left with the cross has counted for nothing.</summary>
    protected override void OnBeforeShow(object initData) => _tglDontShow.IsOn = false;

    protected override void Created()
    {
        _btnLetgo.SetClickListener(OnClick_Ok);
        _btnClose.SetClickListener(OnClick_Close);
    }
}
