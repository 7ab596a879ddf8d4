namespace Mobu;

/// <summary>How the coming battle is looked at.</summary>
public sealed class BattleData
{
    public static readonly BattleData instance = new();

    public LiveMode liveMode;
}
