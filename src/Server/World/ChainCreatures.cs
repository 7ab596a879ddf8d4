/*
 * Adds chain creatures to a player and takes them away again. Join reads the class from the genes,
 * lets Measure add up the stats from the body and part tables, and only then puts the creature on
 * the player's list.
 */
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

/// <summary>Creatures that a player owns on the chain.</summary>
internal static class ChainCreatures
{
    public static Creature Join(World world, Player player, string genes, GameTables tables)
    {
        var creature = new Creature { ID = world.NextNumber(), MobuType = MobuType.kavri, UserID = player.ID, Class = GeneText.Decode(genes).@class.ToClass(), Genes = genes };
        // Needs Class and Genes, which are set above. Stage is still 0 here, so body rows with
        // BodyStage 0 are the ones that match.
        Measure(creature, tables);
        player.Creatures.Add(creature);
        return creature;
    }

    /// <summary>What it wore stays with the player.</summary>
    public static void Leave(Player player, Creature creature)
    {
        player.Loadouts.RemoveAll(loadout => loadout.MobuID == creature.ID && loadout.MobuType == creature.MobuType);
        player.Creatures.Remove(creature);
    }

    private static void Measure(Creature creature, GameTables tables)
    {
        IEnumerable<ChainStageRow> body = tables.ChainBodies.Where(row => row.Class == creature.Class && row.BodyStage == creature.Stage);
        // Born reads the genes of birth, so morphed parts don't change the stats. Its stage is one
        // above the gene's: gene stage 0 looks for PartStage 1.
        var parts = CreaturePart.Born(creature).SelectMany(part => tables.ChainParts.Where(row => row.Class == part.Class && row.PartStage == part.Stage));
        var rows = body.Concat(parts).ToList();
        creature.Stats = new()
        {
            Hp = rows.Sum(row => row.BaseHp),
            Speed = rows.Sum(row => row.BaseSpeed),
            Skill = rows.Sum(row => row.BaseSkill),
            Morale = rows.Sum(row => row.BaseMorale),
        };
    }
}
