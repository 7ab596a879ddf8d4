namespace Mobu;

/// <summary>What the player is doing: at home, or in one of the kinds of battle.</summary>
public class GameStage(GameStage.StageType type)
{
    public enum StageType
    {
        Home,
        BattlePvP,
        BattlePvE,
        BattleReplay,
    }

    public StageType type { get; } = type;
}

public sealed class HomeStage() : GameStage(StageType.Home);
