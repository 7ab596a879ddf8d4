namespace Mobu;

/// <summary>What the player is doing, as a whole.</summary>
public abstract class GameStage
{
    public enum StageType
    {
        Home,
        BattlePvP,
        BattlePvE,
        BattleReplay,
    }

    public abstract StageType type { get; }
}

public class HomeStage : GameStage
{
    public override StageType type => StageType.Home;
}

/// <summary>A battle or a replay.</summary>
public abstract class BattleStage : GameStage
{
    public BattleGameInfo battleInfo;

    public override StageType type => StageType.BattlePvP;

    public abstract bool isReplay { get; }
}
