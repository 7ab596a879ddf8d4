/*
 * Holds the upgraded creature together with its milestone points and the milestones, each claimed
 * or not.
 */
using System.Collections.Generic;

namespace Mobu;

/// <summary>The reply to an upgrade.</summary>
public class RawUpgradeMobuData
{
    public int milestonePoint;
    public List<MilestoneItemMobu> milestones;
    public MobuData mobu;
}

public class MilestoneItemMobu
{
    public int bodyStage;
    public int point;
    public bool isClaimed;
}
