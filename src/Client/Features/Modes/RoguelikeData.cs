namespace Home.RoguelikePVE;

/// <summary>The levels and nodes of the roguelike map.</summary>
public partial class RoguelikeData
{
}
