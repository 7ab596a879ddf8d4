/*
 * Describes table rows for two sorts of creatures: starters, known by their MobuID, and creatures
 * of the chain, whose values go by class and stage. The classes carry data, with two helpers:
 * Milestones gathers the four column pairs of a starter's stage, and the indexer of
 * PartRequirementRow picks a column by part. Finding the right row for a stage is left to the
 * caller.
 */
using System.Collections.Generic;

namespace Mobu.Server;

internal sealed class StarterRow
{
    public long MobuID { get; init; }
    public string Genes { get; init; } = "";
    public string ItemID { get; init; } = "";
    public string Name { get; init; } = "";
    public MobuClass Class { get; init; }
}

/// <summary>
/// A row belongs to one starter at one body stage, so MobuID alone doesn't identify it.
/// </summary>
internal sealed class StarterStageRow
{
    public long MobuID { get; init; }
    public int BodyStage { get; init; }
    public int BaseHp { get; init; }
    public int Milestone1 { get; init; }
    public string? Milestone1Reward { get; init; }
    public int Milestone2 { get; init; }
    public string? Milestone2Reward { get; init; }
    public int Milestone3 { get; init; }
    public string? Milestone3Reward { get; init; }
    public int Milestone4 { get; init; }
    public string? Milestone4Reward { get; init; }

    /// <summary>
    /// Skips places without a reward and keeps the column order, without sorting by points. For 10
    /// "a", 20 null, 30 "b" and 0 null it yields (10, "a") and (30, "b"). A place with a reward
    /// counts even at 0 points.
    /// </summary>
    public IEnumerable<(int Point, string Reward)> Milestones
    {
        get
        {
            foreach (var (point, reward) in new[] { (Milestone1, Milestone1Reward), (Milestone2, Milestone2Reward), (Milestone3, Milestone3Reward), (Milestone4, Milestone4Reward) })
            {
                if (!string.IsNullOrEmpty(reward))
                {
                    yield return (point, reward);
                }
            }
        }
    }
}

/// <summary>The stage that each part needs for a body stage, which is as well the highest that it may reach before.</summary>
internal sealed class PartRequirementRow
{
    public int BodyStage { get; init; }
    public int RequiredEarsStage { get; init; }
    public int RequiredEyesStage { get; init; }
    public int RequiredMouthStage { get; init; }
    public int RequiredHornStage { get; init; }
    public int RequiredBackStage { get; init; }
    public int RequiredTailStage { get; init; }

    /// <summary>
    /// The tail is the default case, so a part type that isn't named here gets the tail's number
    /// and no exception.
    /// </summary>
    public int this[PartType part] => part switch
    {
        PartType.Eyes => RequiredEyesStage,
        PartType.Mouth => RequiredMouthStage,
        PartType.Ears => RequiredEarsStage,
        PartType.Horn => RequiredHornStage,
        PartType.Back => RequiredBackStage,
        _ => RequiredTailStage,
    };
}

internal sealed class PartEffectRow
{
    public long MobuID { get; init; }
    public int CurrentBodyStage { get; init; }
    public int NextPartStage { get; init; }
    public PartType PartType { get; init; }
    public int IncreasedHp { get; init; }
    public int IncreasedSpeed { get; init; }
    public int IncreasedSkill { get; init; }
    public int IncreasedMorale { get; init; }
    public int IncreasedStrength { get; init; }
    public int IncreasedProtection { get; init; }
    public int IncreasedWisdom { get; init; }
}

/// <summary>
/// Goes by class and not by MobuID, so starters of one class share their costs.
/// </summary>
internal sealed class StarterMaterialRow
{
    public MobuClass Class { get; init; }
    public int CurrentStage { get; init; }

    /// <summary>"upgrade_part" or "awaken".</summary>
    public string UpgradeAction { get; init; } = "";

    public string MaterialPackRequired { get; init; } = "";
}

/// <summary>What the body, or one part, gives to a creature of the chain.</summary>
internal abstract class ChainStageRow
{
    public MobuClass Class { get; init; }
    public int BaseHp { get; init; }
    public int BaseSpeed { get; init; }
    public int BaseSkill { get; init; }
    public int BaseMorale { get; init; }
}

/// <summary>
/// Found by class and body stage; the four base values come from the shared class, so body and
/// parts can be added up alike.
/// </summary>
internal sealed class ChainBodyRow : ChainStageRow
{
    public int BodyStage { get; init; }
}

/// <summary>
/// Has no part type: parts of one class at the same stage give the same.
/// </summary>
internal sealed class ChainPartRow : ChainStageRow
{
    public int PartStage { get; init; }
}
