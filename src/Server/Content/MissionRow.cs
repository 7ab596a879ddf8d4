using System.Collections.Generic;

namespace Mobu.Server;

/// <summary>A group of quests that begins anew each day or week.</summary>
internal sealed class MissionRow
{
    /// <summary>Without "_", which parts a quest's id from its mission's.</summary>
    public string ID { get; init; } = "";

    public string Name { get; init; } = "";
    public string Description { get; init; } = "";
    public Period Every { get; init; }
    public List<QuestRow> Quests { get; init; } = [];
    public List<MilestoneRow> Milestones { get; init; } = [];
}

internal sealed class QuestRow
{
    /// <summary>What counts for it: one of the deeds that the endpoints tell.</summary>
    public Deed Deed { get; init; }

    public int Times { get; init; } = 1;
    public int Point { get; init; }

    /// <summary>An item pack.</summary>
    public string Reward { get; init; } = "";

    public bool IsBonus { get; init; }

    /// <summary>Where the quest's button leads, "craft" or "battle".</summary>
    public string? Action { get; init; }
}

internal sealed record MilestoneRow(int Point, string Reward, string BoxImage);

/// <summary>Things that players do and quests count.</summary>
internal enum Deed { LogIn, Battle, Win, Craft, Disenchant, Buy, OpenPack, ClaimIdleReward, UpgradeCreature, Equip }
