/*
 * Turns table rows into runes and charms, and works a charm's numbers into a card. A rune's
 * strength comes partly from its columns and partly from its id, whose third and fourth pieces
 * give kind and stars.
 */
using System.Globalization;

namespace Mobu.Rules;

/// <summary>Strengthens its bearer: more health, stronger attacks, or a status to begin with.</summary>
public sealed record Rune(string Id, int HealthPercent, int AttackPercent, Status Status, int Stacks)
{
    /// <summary>
    /// Indexed by stars minus one, so an offensive rune needs 1 to 4 stars; "rune_x_offensive_3"
    /// gives 11.
    /// </summary>
    private static readonly int[] attackPercents = [4, 7, 11, 16];

    public static Rune Read(TableRow row)
    {
        // rune_<class>_<kind>_<stars>
        string id = row["item_id"];
        string kind = id.Split('_')[2];
        int stars = int.Parse(id.Split('_')[3], CultureInfo.InvariantCulture);
        var status = row["class"] switch
        {
            "Beast" => Status.DamageBoost,
            "Bug" => Status.Stalwart,
            "Bird" => Status.Feather,
            "Plant" => Status.Leaf,
            "Aquatic" => Status.Bubble,
            "Reptile" => Status.Thorn,
            "Mech" => Status.ShieldBoost,
            "Dawn" => Status.HealingBoost,
            "Dusk" => Status.Lifesteal,
            _ => Status.Cleanser,
        };
        // Stacks stay 0 unless the kind is "utility", and setup gives no status for 0 stacks.
        return new(id, row.Number("hp_pct"), kind == "offensive" ? attackPercents[stars - 1] : 0, status, kind == "utility" ? stars : 0);
    }
}

/// <summary>Raises the numbers that its card has.</summary>
public sealed record Charm(string Id, int Attack, int AttackPercent, int Defense, int DefensePercent, int Healing, int HealingPercent)
{
    public static Charm Read(TableRow row) => new(row["item_id"], row.Number("damage"), row.Number("dmg_pct"),
        row.Number("shield"), row.Number("shield_pct"), row.Number("heal"), row.Number("heal_pct"));

    /// <summary>
    /// Returns a changed copy, so the ability shared through the tables keeps its numbers.
    /// </summary>
    public Ability On(Ability card) => card with
    {
        Charm = Id,
        Attack = Raise(card.Attack, Attack, AttackPercent),
        Defense = Raise(card.Defense, Defense, DefensePercent),
        Healing = Raise(card.Healing, Healing, HealingPercent),
    };

    /// <summary>
    /// A charm can't give a card a number it lacks: 0 stays 0. The flat part is added before the
    /// percentage, and the division drops the fraction: 10 with 2 more and 10 percent is 1320 / 100
    /// = 13.
    /// </summary>
    private static int Raise(int number, int more, int percent) => number == 0 ? 0 : (number + more) * (100 + percent) / 100;
}
