using Engine;

namespace Mobu;

/// <summary>Warns on the last days of a season, until the player has read it, that its equipment will come off.</summary>
public partial class MyMobusView
{
    private const double DaysToWarn = 3;

    private static UserFeatureMarkerData Markers => Locators.DataSystem.Get<UserFeatureMarkerData>();

    private void UpdateWarning()
    {
        var season = SeasonService.instance.GetCurrentSeason();
        if (season != null)
        {
            View.TxtJugglingWarning.SafeText(I2L.SafeGet("text_jugging_warning_mobus")
                .Replace("{time}", ExtensionUtils.GetTimeLeft(season.endDate)));
        }
        View.JugglingWarning.SafeActive(season != null
            && Markers.lastShownJugglingDayInMobus < JugglingConfirmPopup.Today
            && (season.endDate - Time.UtcNow).TotalDays < DaysToWarn);
    }

    private void HideWarning()
    {
        View.JugglingWarning.SafeActive(false);
        Markers.lastShownJugglingDayInMobus = JugglingConfirmPopup.Today;
        Markers.MarkDirty();
    }
}
