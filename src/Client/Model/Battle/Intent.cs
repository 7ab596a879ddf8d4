namespace Tovren.State;

public sealed partial class Intent
{
    /// <summary>The name of the case; the game data has a picture for it.</summary>
    public string type => CaseName;
}
