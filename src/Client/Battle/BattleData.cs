namespace Mobu;

public enum LiveMode
{
    Live,
    Replay,
    LiveView,
}

/// <summary>How the coming battle is looked at.</summary>
public sealed class BattleData
{
    public static readonly BattleData instance = new();

    public LiveMode liveMode;
}
