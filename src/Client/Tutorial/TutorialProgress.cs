namespace Mobu.Tutorial;

/// <summary>The item of a tutorial stays with the player, so this device remembers which ones he has done.</summary>
public static class TutorialProgress
{
    private static UserFeatureMarkerData Markers => Locators.DataSystem.Get<UserFeatureMarkerData>();

    public static bool IsDone(string tutorialId) => Markers.viewedFeatureIds.Contains(MarkOf(tutorialId));

    public static void SetDone(string tutorialId)
    {
        Markers.viewedFeatureIds.Add(MarkOf(tutorialId));
        Markers.MarkDirty();
    }

    private static string MarkOf(string tutorialId) => "tutorial_" + tutorialId;
}
