using System.Linq;

namespace Mobu.Server;

/// <summary>Creatures that a player owns on the chain.</summary>
static class ChainCreatures
{
    public static Creature Join(World world, Player player, string genes, GameTables tables)
    {
        var creature = new Creature { ID = world.NextNumber(), MobuType = MobuType.kavri, UserID = player.ID, Class = GeneText.Decode(genes).@class.ToClass(), Genes = genes };
        Measure(creature, tables);
        player.Creatures.Add(creature);
        return creature;
    }

    static void Measure(Creature creature, GameTables tables)
    {
        var body = tables.ChainBodies.FirstOrDefault(row => row.Class == creature.Class && row.BodyStage == creature.Stage);
        var parts = CreaturePart.Born(creature)
            .Select(part => tables.ChainParts.FirstOrDefault(row => row.Class == part.Class && row.PartStage == part.Stage)).OfType<ChainPartRow>().ToList();
        creature.Stats = new()
        {
            Hp = (body?.BaseHp ?? 0) + parts.Sum(part => part.BaseHp),
            Speed = (body?.BaseSpeed ?? 0) + parts.Sum(part => part.BaseSpeed),
            Skill = (body?.BaseSkill ?? 0) + parts.Sum(part => part.BaseSkill),
            Morale = (body?.BaseMorale ?? 0) + parts.Sum(part => part.BaseMorale),
        };
    }
}
