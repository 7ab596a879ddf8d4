/*
 * Reduces the variants of a duration to one number; an infinite one is never zero, an unknown one
 * is.
 */
namespace Tovren.State;

public sealed partial class Duration
{
    public bool IsZero => Value == 0;

    /// <summary>Turns or uses left.</summary>
    public int Value => Variant switch
    {
        Infinity => int.MaxValue,
        Turns turns => turns.NumTurn,
        Uses uses => uses.NumUse,
        _ => 0,
    };
}
