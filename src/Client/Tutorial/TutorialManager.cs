namespace Mobu.Tutorial;

/// <summary>Guides new players. Nothing is guided yet, so it never plays.</summary>
public static partial class TutorialManager
{
    public static bool isPlaying => false;
}

public static partial class BattleTutorialManager
{
    public static bool isPlaying => false;
}
