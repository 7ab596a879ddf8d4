using System;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Reminds the player once a day that creatures which change hands must rest.</summary>
public class JugglingConfirmPopup : BaseUIView
{
    public class ViewData
    {
        public Action callback;
    }

    private const int TutorialToCome = 1;

    public Label message;

    private Action _callback;

    /// <summary>Changes at the player's own midnight.</summary>
    public static long Today => Time.UtcNow.ToLocalTime().Ticks / TimeSpan.TicksPerDay;

    public static bool IsNextDay => Markers.lastShownJugglingDay < Today;

    private static UserFeatureMarkerData Markers => Locators.DataSystem.Get<UserFeatureMarkerData>();

    /// <param name="callback">Called once the player has confirmed it.</param>
    public static void TryToShow(Action callback)
    {
        if (HttpConstants.Current.common.enableJugglingPolicy && IsNextDay && ClientData.Progression?.tutorial != TutorialToCome)
        {
            UIManager.Open(UINames.Dialog.JugglingConfirmPopup, new ViewData { callback = callback });
        }
    }

    public void OnClick_Ok()
    {
        Hide();
        Markers.lastShownJugglingDay = Today;
        Markers.MarkDirty();
        _callback?.Invoke();
    }

    protected override void OnBeforeShow(object initData)
    {
        _callback = (initData as ViewData)?.callback;
        message.SafeText(string.Join('\n', HomeTooltipProvider.GetJugglingDelegated()));
    }
}
