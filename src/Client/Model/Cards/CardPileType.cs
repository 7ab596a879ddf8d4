/*
 * Casts a pile's tag to PileType, whose order must therefore match the tags; unknown tags become
 * Discard.
 */
namespace Tovren.State;

public enum PileType
{
    Draw,
    Discard,
    Banish,
    Hand,
    Transform,
    Removal,
    None,
}

public sealed partial class CardPileType
{
    public PileType PileType => IsCase(Tag) ? (PileType)Tag : PileType.Discard;
}
