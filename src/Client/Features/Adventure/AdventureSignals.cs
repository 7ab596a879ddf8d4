namespace Mobu;

// What they tell through the signal hub. A signal without fields says all by its name.

public class ChimeraMapLevelChanged;

public class ChapterCompleteSignal
{
    public string chapterId;
}

public class FinishFirstPveStageSignal
{
    public bool isFirstTime;
}
