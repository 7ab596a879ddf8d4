namespace Mobu;

// What they tell through the signal hub. A signal without fields says all by its name.

public class TutorialShowSignal
{
    public TutorialInfo info;
}

public class TutorialPlaySignal
{
    public TutorialInfo info;
    public bool isPlay;
}

public class TutorialCompleteSignal
{
    public string tutorialId;
    public bool isReplay;
    public bool isSkip;
}

public class TutorialStatusSignal;

public class ToggleTutorialPointerSignal
{
    public bool isOn;
}

public class ABTestingStartSignal
{
    public string feature;
    public string scenarioId;
}
