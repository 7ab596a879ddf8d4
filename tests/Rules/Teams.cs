/*
 * Builds fighters and player setups for battles in tests, out of the CSV tables of bodies, parts
 * and starters. Random draws three creatures through Creature, which picks a card for each slot
 * with Part and derives genes and health from the cards, while Starters copies named creatures
 * from their rows. The draws come from the Chance passed in, so a change in their number or order
 * changes the teams.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Brelvane.MobuMixer;
using Mobu.Rules;

namespace Mobu.Tests.Rules;

/// <summary>Creatures and teams as players could own them.</summary>
public sealed class Teams(BattleTables tables, string folder)
{
    public static readonly string[] Classes = ["Beast", "Bug", "Bird", "Plant", "Aquatic", "Reptile", "Mech", "Dawn", "Dusk"];
    /// <summary>
    /// A fighter's cards stand in this order, and Starters makes the column names of the table from
    /// it.
    /// </summary>
    private static readonly string[] slots = ["Eyes", "Ears", "Mouth", "Horn", "Back", "Tail"];

    private readonly List<TableRow> bodies = Read(folder, "NftMobuBodyStageInfos");
    private readonly List<TableRow> parts = Read(folder, "NftMobuPartStageInfos");
    private readonly List<TableRow> starters = Read(folder, "StarterMobuInfos");
    private readonly List<TableRow> starterStages = Read(folder, "StarterMobusStageInfos");

    private static List<TableRow> Read(string folder, string table) => TableRow.ReadFile(Path.Combine(folder, table + ".csv"));

    public static PlayerSetup Player(string name, List<FighterSetup> fighters) =>
        new() { UserId = name.ToLowerInvariant(), Name = name, TeamId = "1", TeamName = "First Team", Fighters = fighters };

    /// <summary>Three creatures by lot, of one class or of any.</summary>
    public List<FighterSetup> Random(Chance chance, int stage, string? @class = null) =>
        [.. Enumerable.Range(0, 3).Select(_ => Creature(chance, stage, @class ?? chance.Pick(Classes), isPure: @class != null))];

    /// <summary>
    /// A pure creature takes its own class in each slot without a roll; otherwise 6 of 10 rolls do,
    /// and the rest leave the class open. The cards are put in a list at once, because a lazy query
    /// would draw new ones at each reading.
    /// </summary>
    private FighterSetup Creature(Chance chance, int stage, string @class, bool isPure)
    {
        // Most parts are of the creature's own class.
        var cards = slots.Select(slot => Part(chance, slot, stage, isPure || chance.Next(10) < 6 ? @class : null)).ToList();
        var body = new MobuBodyStructure { @class = Enum.Parse<CharacterClass>(@class, ignoreCase: true) };
        foreach (var card in cards)
        {
            body.parts[Enum.Parse<MobuPartType>(card.Part, ignoreCase: true)] = GeneText.PartOfId(card.Id);
        }
        // Health is the base of the body plus that of each of the six parts, looked up by the
        // part's own class. A class or stage without a row throws.
        return new()
        {
            Id = $"starter_{chance.Next(1000000)}_{@class.ToLowerInvariant()}",
            Name = @class,
            Class = @class,
            Stage = stage,
            Genes = GeneText.Encode(body, stage),
            Health = bodies.Find(row => row["class"] == @class && row.Number("body_stage") == stage)!.Number("base_hp")
                + cards.Sum(card => parts.Find(row => row["class"] == card.Class && row.Number("part_stage") == stage)!.Number("base_hp")),
            Cards = [.. cards.Select(card => new CardSetup(card.Id, stage))],
        };
    }

    private Ability Part(Chance chance, string slot, int stage, string? @class)
    {
        // A null class, or one without a card for this slot and stage, falls back to the cards of
        // the nine classes together.
        var own = @class == null ? [] : tables.Kin(@class, slot, stage).ToList();
        return chance.Pick(own.Count > 0 ? own : [.. Classes.SelectMany(other => tables.Kin(other, slot, stage))]);
    }

    /// <summary>The creatures that everybody may begin with, by name.</summary>
    public List<FighterSetup> Starters(string owner, params string[] names) => [.. names.Select(name =>
    {
        var row = starters.Find(row => row["name"] == name)!;
        // Health comes whole from the row of stage 0, with no sum over the parts. The ids in the
        // table lose their last three characters to become card ids.
        return new FighterSetup
        {
            Id = $"starter_{row["mobu_id"]}_{owner}",
            Name = name,
            Class = row["class"],
            Genes = row["genes"],
            Health = starterStages.Find(stage => stage["mobu_id"] == row["mobu_id"] && stage.Number("body_stage") == 0)!.Number("base_hp"),
            Cards = [.. slots.Select(slot => new CardSetup(row[$"{slot}_id"][..^3], 0))],
        };
    })];

    public static readonly string[] Newcomers = ["Rusk", "Sprig", "Ripple"];
}
