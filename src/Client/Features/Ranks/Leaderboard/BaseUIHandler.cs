namespace Mobu.Leaderboard;

/// <summary>What a tab of the leaderboard does with the widgets that all tabs share.</summary>
public class BaseUIHandler
{
    protected LeaderboardViewV2.View view;

    /// <summary>When the screen is made, and when a new day begins.</summary>
    public virtual void SetupUI(LeaderboardViewV2.View widgets) => view = widgets;

    public virtual void OnShown()
    {
    }

    public virtual void OnHidden()
    {
    }

    /// <summary>The whole screen was closed, whichever tab was open.</summary>
    public virtual void OnClosed()
    {
    }

    /// <summary>Each second.</summary>
    public virtual void ShowTimeLeft()
    {
    }

    protected void ShowLeaderboardLoading(bool isOn) => view.imgLoading.SafeActive(isOn);
}
