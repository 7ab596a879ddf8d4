using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu;

/// <summary>
/// Charms take points. A creature has some for each class of its parts, more of them the more parts share the class, and a few for
/// its own class.
/// </summary>
public static class MobuConfigCharmExt
{
    public static MobuData GetMobuData(this MobuConfig config) => GameServerAPI.MobusData.Find(config.packedId);

    public static Dictionary<MobuClass, int> GetTotalPPs(this MobuConfig config) => config.GetMobuData()?.GetTotalPPs() ?? [];

    public static Dictionary<MobuClass, int> GetTotalPPs(this BaseMobuData creature)
    {
        var rows = Locators.DataSystem.Get<PotentialPointInfos>();
        var points = creature.GetParts().GroupBy(part => part.@class).ToDictionary(group => group.Key, group => rows.GetFromPureness(group.Count())?.total ?? 0);
        points[creature.@class] = points.GetValueOrDefault(creature.@class) + HttpConstants.Current.common.bodyPotentialPoint;
        return points;
    }

    /// <summary>What the charms that are worn take.</summary>
    public static Dictionary<MobuClass, int> GetUsingPPs(this MobuConfig config) =>
        config?.charmPoints.Values.SelectMany(charm => charm.points).GroupBy(point => point.Key).ToDictionary(group => group.Key, group => group.Sum(point => point.Value));

    /// <summary>What is left; below 0 when more is worn than the creature can carry.</summary>
    public static Dictionary<MobuClass, int> GetFreePPs(this MobuConfig config)
    {
        var used = config.GetUsingPPs();
        return config.GetTotalPPs().ToDictionary(total => total.Key, total => total.Value - used.GetValueOrDefault(total.Key));
    }

    /// <returns>The points that the charm would take there; null when it does not fit.</returns>
    public static Dictionary<MobuClass, int> GetEquipedCharmPP(this MobuConfig config, CharmInfo charm, PartType partType)
    {
        if (config.GetMobuData()?.GetParts().Find(part => part.type == partType) is not { } part
            || (charm.@class != MobuClass.None && charm.@class != part.@class))
        {
            return null;
        }
        var free = config.GetFreePPs();
        if (charm.@class == MobuClass.None)
        {
            return GetEquipNeutralCharmPP(free, charm, part.@class);
        }
        return free.TryGetValue(charm.@class, out var left) ? new() { [charm.@class] = Math.Min(left, charm.potentialPoint) } : null;
    }

    public static bool CanEquipCharm(this MobuConfig config, CharmInfo charm, PartType partType) => config.GetEquipedCharmPP(charm, partType) != null;

    /// <summary>A neutral charm takes from the part's own class first, then from those with the least left. It lowers the given points.</summary>
    public static Dictionary<MobuClass, int> GetEquipNeutralCharmPP(Dictionary<MobuClass, int> freePPs, CharmInfo charm, MobuClass partClass)
    {
        var order = HttpConstants.Current.home.classesByOrder.ToList();
        var share = new Dictionary<MobuClass, int>();
        var need = charm.potentialPoint;
        var classes = freePPs.Keys.OrderByDescending(mobuClass => mobuClass == partClass).ThenBy(mobuClass => freePPs[mobuClass]).ThenBy(order.IndexOf);
        foreach (var mobuClass in classes.Where(mobuClass => freePPs[mobuClass] != 0).ToList())
        {
            var taken = Math.Min(freePPs[mobuClass], need);
            share[mobuClass] = taken;
            freePPs[mobuClass] -= taken;
            need -= taken;
            if (need == 0)
            {
                break;
            }
        }
        return share;
    }

    /// <returns>Whether the charm fits and is worn now.</returns>
    public static bool TryEquipCharm(this MobuConfig config, CharmInfo charm, PartType partType)
    {
        if (config.GetEquipedCharmPP(charm, partType) is not { } points)
        {
            return false;
        }
        if (!config.charmPoints.TryGetValue(partType, out var slot))
        {
            config.charmPoints[partType] = slot = new();
        }
        (slot.charm, slot.points) = (charm.itemId, points);
        return true;
    }
}
