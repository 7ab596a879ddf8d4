namespace Mobu.Rules;

/// <summary>A power that a creature begins a battle with, in the gauntlet or on its way through the adventure.</summary>
public sealed record Boon(string Id, Ability Power)
{
    public static Boon Read(TableRow row) =>
        new(row["id"], new() { Id = row["id"], Type = CardType.Power, Effects = Effect.ParseAll(row["effects"]) });
}
