/*
 * Gives a player a starter creature and works out its stats. Join builds the creature from its row
 * and hands it to Measure, which reads the stages out of the genes and replaces the stats as a
 * whole. Nothing here links the two later, so Measure has to run again after the genes change.
 */
using System.Linq;

namespace Mobu.Server;

/// <summary>The creatures that the game gives away. Their stages lie in their genes, their stats follow from the tables.</summary>
internal static class Starters
{
    public static readonly PartType[] Parts = [PartType.Eyes, PartType.Mouth, PartType.Ears, PartType.Horn, PartType.Back, PartType.Tail];

    public static void Join(Player player, StarterRow row, GameTables tables)
    {
        // Joining twice adds nothing, so a starter that has grown keeps its genes.
        if (player.Creatures.Any(creature => creature.MobuType == MobuType.starter && creature.ID == row.MobuID))
        {
            return;
        }
        var creature = new Creature { ID = row.MobuID, UserID = player.ID, Class = row.Class, Genes = row.Genes };
        Measure(creature, tables);
        player.Creatures.Add(creature);
    }

    public static void Measure(Creature creature, GameTables tables)
    {
        int bodyStage = Genes.BodyStage(creature.Genes);
        // Gains add up over the stages reached: a part at stage 2 gets the rows for 1 and for 2. A
        // step that is listed under several body stages counts once, by the first row that fits.
        var gains = tables.PartEffects
            .Where(row => row.MobuID == creature.ID && row.CurrentBodyStage <= bodyStage && row.NextPartStage <= Genes.PartStage(creature.Genes, row.PartType))
            .DistinctBy(row => (row.PartType, row.NextPartStage))
            .ToList();
        creature.Stats = new()
        {
            Hp = (tables.StarterStages.FirstOrDefault(row => row.MobuID == creature.ID && row.BodyStage == bodyStage)?.BaseHp ?? 0) + gains.Sum(row => row.IncreasedHp),
            Speed = gains.Sum(row => row.IncreasedSpeed),
            Skill = gains.Sum(row => row.IncreasedSkill),
            Morale = gains.Sum(row => row.IncreasedMorale),
            Strength = gains.Sum(row => row.IncreasedStrength),
            Protection = gains.Sum(row => row.IncreasedProtection),
            Wisdom = gains.Sum(row => row.IncreasedWisdom),
        };
    }
}
