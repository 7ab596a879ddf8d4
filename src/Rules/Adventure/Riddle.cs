namespace Mobu.Rules;

/// <summary>A kind of card that confuses the riddler among the chimeras.</summary>
/// <param name="Example">A card of this kind.</param>
public sealed record Riddle(CardType Type, string Class, uint Example, bool IsSolved)
{
    public bool IsMeant(Ability ability) => !IsSolved && ability.Type == Type && ability.Class == Class;
}
