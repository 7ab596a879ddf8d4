using Engine;

namespace Mobu;

/// <summary>A season and how long it lasts, or what holds between two seasons. The time stands still.</summary>
public class SeasonView : Component
{
    public Label tmpName;
    public Label tmpDescription;
    public Label tmpTimer;
    [NotInTemplate] public SeasonInfo season;

    /// <summary>For headings.</summary>
    public void Setup(SeasonInfo info)
    {
        season = info;
        if (season != null)
        {
            SetupOnSeason();
        }
        else if (SeasonService.instance.GetPreviousSeason() is { } previous)
        {
            tmpName.SafeText(I2L.title_off_season.Replace("{season}", previous.LName()));
            tmpTimer.SafeActive(false);
        }
    }

    /// <summary>For the screen of the season, which explains what is different between two of them.</summary>
    public void SetupSeasonInfoView(SeasonInfo info)
    {
        season = info;
        tmpDescription.SafeActive(season == null);
        if (season != null)
        {
            SetupOnSeason();
        }
        else if (SeasonService.instance.GetPreviousSeason() is { } previous)
        {
            tmpName.SafeText(previous.LName());
            tmpTimer.SafeText(I2L.SafeGet("ended", "Ended"));
            tmpDescription.SafeText(I2L.notice_off_season_reward);
        }
    }

    public void SetupOnSeason()
    {
        tmpName.SafeText(season.LName());
        tmpDescription.SafeText(season.LDesc());
        tmpTimer.SafeActive(true);
        ShowRemainTime((long)(season.endDate - Time.UtcNow).TotalSeconds);
    }

    public void ShowRemainTime(long seconds) => tmpTimer.SafeText(LRemainTime(seconds));

    public static string LRemainTime(long seconds) => I2L.duration_left.Replace("{time}", ExtensionUtils.GetTimeLeft(seconds));
}
