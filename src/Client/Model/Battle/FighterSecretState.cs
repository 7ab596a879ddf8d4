namespace Tovren.State;

public sealed partial class FighterSecretState
{
    // Set by linking the battle state.
    public BattleState battleState;
    public FighterState fighterState;
}
