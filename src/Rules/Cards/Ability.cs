/*
 * Turns a table row into a card's fixed data. Read sorts the words of the attributes column into
 * type, range and traits, has Effect parse the clauses, and last derives from all this whom the
 * player must pick. Battle code then asks for traits and verbs through Has and Find.
 */
using System;
using System.Linq;

namespace Mobu.Rules;

public enum CardType { Attack, Skill, Power, Secret, Curse }

/// <summary>
/// Each trait is a bit of its own so that they combine. Read parses them by name, so the names must
/// match the words in the table.
/// </summary>
[Flags]
public enum Traits { None = 0, Banish = 1, Exile = 2, Retain = 4, Ethereal = 8, Innate = 16, Unstable = 32, Fade = 64, Degrade = 128, Unplayable = 256 }

/// <summary>Whom the player picks when the card is played.</summary>
public enum Aim { None, Foe, Friend }

/// <summary>A card as the tables have it: an ability at one stage, or a tool.</summary>
public sealed record Ability
{
    /// <summary>Such as "beast-horn-02", or "tool-goo-02".</summary>
    public required string Id { get; init; }
    public int Stage { get; init; }

    /// <summary>Of creatures; "None" for tools.</summary>
    public string Class { get; init; } = "None";
    public string Part { get; init; } = "None";
    public int PartValue { get; init; }

    /// <summary>The name that tools have besides their id.</summary>
    public string? Tool { get; init; }

    /// <summary>The charm that raises its numbers.</summary>
    public string? Charm { get; init; }

    public int Energy { get; init; }
    public int Attack { get; init; }
    public int Defense { get; init; }
    public int Healing { get; init; }
    public CardType Type { get; init; }
    public bool IsRanged { get; init; }
    public Traits Traits { get; init; }
    public Effect[] Effects { get; init; } = [];
    /// <summary>
    /// Only set by Read. A later "with" that changes type, healing or effects keeps the old aim.
    /// </summary>
    public Aim Aim { get; private init; }

    /// <summary>
    /// Given several traits, one of them is enough.
    /// </summary>
    public bool Has(Traits trait) => (Traits & trait) != 0;

    /// <summary>
    /// The first effect with this verb, whatever its moment or condition, or null if there is none.
    /// </summary>
    public Effect? Find(Verb verb) => Array.Find(Effects, effect => effect.Verb == verb);

    /// <summary>Lies face down until an attack reaches its creature.</summary>
    public bool IsAmbush => Array.Exists(Effects, effect => effect.Moment == Moment.WhenHit);

    public static Ability Read(TableRow row)
    {
        // A row that names no type stays a curse.
        var (type, isRanged, traits) = (CardType.Curse, false, Traits.None);
        foreach (string word in row["attributes"].Split('|'))
        {
            switch (word)
            {
                case "AttackMelee": type = CardType.Attack; break;
                case "AttackRanged": (type, isRanged) = (CardType.Attack, true); break;
                case "Skill" or "Power" or "Secret": type = Enum.Parse<CardType>(word); break;
                // Any other word must be a trait, or Enum.Parse throws. "AttackRanged|Banish"
                // gives a ranged attack with Banish.
                default: traits |= Enum.Parse<Traits>(word); break;
            }
        }
        var ability = new Ability
        {
            Id = row["ability_id"],
            Stage = row.Number("stage"),
            Class = row["part_class"] is "" ? "None" : row["part_class"],
            Part = row["part_type"] is "" ? "None" : row["part_type"],
            PartValue = row.Number("part_value"),
            Tool = row["code"] is "" ? null : row["code"],
            Energy = row.Number("energy"),
            Attack = row.Number("attack"),
            Defense = row.Number("defense"),
            Healing = row.Number("healing"),
            Type = type,
            IsRanged = isRanged,
            Traits = traits,
            Effects = Effect.ParseAll(row["effects"]),
        };
        // The aim depends on type, healing and effects, so it is found once these are set.
        return ability with { Aim = ability.FindAim() };
    }

    private Aim FindAim()
    {
        if (Type == CardType.Attack)
        {
            return Find(Verb.All) == null ? Aim.Foe : Aim.None;
        }
        // Comes before healing: a card that heals and also gives its target a status aims at a
        // foe. Effects of other moments don't ask for a target.
        if (Effects.Any(effect => effect is { Moment: Moment.Play, Who: Who.Target, Verb: not Verb.Cleanse }))
        {
            return Aim.Foe;
        }
        // Of effects on a target only Cleanse is left here, and that is for friends. A card that
        // just draws needs no pick.
        return Healing > 0 || Effects.Any(effect => effect is { Moment: Moment.Play, Who: Who.Target }) ? Aim.Friend : Aim.None;
    }
}
