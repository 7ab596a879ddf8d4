namespace Mobu.Tutorial;

/// <summary>The item of a tutorial stays with the player, so this device remembers which ones he has done, and where he is in the one that leads him.</summary>
public static class TutorialProgress
{
    /// <summary>What was begun and not ended, also before a new start of the game.</summary>
    public static TutorialInfo Current => Markers.currentTutorial is { Length: > 0 } id ? Locators.DataSystem.Get<TutorialInfos>().Get(id) : null;

    private static UserFeatureMarkerData Markers => Locators.DataSystem.Get<UserFeatureMarkerData>();

    public static bool IsDone(string tutorialId) => Markers.viewedFeatureIds.Contains(MarkOf(tutorialId));

    public static void SetDone(string tutorialId)
    {
        Markers.viewedFeatureIds.Add(MarkOf(tutorialId));
        Markers.MarkDirty();
    }

    public static int StepIn(string tutorialId) => Markers.currentTutorial == tutorialId ? Markers.currentTutorialStep : 0;

    /// <param name="tutorialId">Null when nothing leads the player any more.</param>
    public static void SetCurrent(string tutorialId, int step = 0)
    {
        (Markers.currentTutorial, Markers.currentTutorialStep) = (tutorialId, step);
        Markers.MarkDirty();
    }

    private static string MarkOf(string tutorialId) => "tutorial_" + tutorialId;
}
