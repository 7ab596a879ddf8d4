using Tovren.State;

namespace Mobu;

/// <summary>A battle in few words: who fights whom, and how.</summary>
public partial class BattleGameInfo
{
    public BattleState battleState;
    public string viewerId;
}
