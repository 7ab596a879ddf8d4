using System.Collections.Generic;
using System.Linq;

namespace Mobu;

/// <summary>How a borrowed creature was when the player last saw it.</summary>
public class CacheMorphGeneInfo
{
    /// <summary>It has changed since, and the player has not looked at it yet.</summary>
    public bool hasWarning;

    /// <summary>The player was told.</summary>
    public bool hasNotify;
    public string geneMorph;

    /// <summary>The number of what it wore; 0 for nothing.</summary>
    public long mobuConfigId;
}

/// <summary>
/// Notices when the owner of a borrowed creature changes it, or what it wears is gone. None of this is saved before
/// <see cref="ClientData.CheckSave"/>.
/// </summary>
public class DelegationData
{
    /// <summary>By the packed ids of the creatures.</summary>
    public Dictionary<string, CacheMorphGeneInfo> cacheGeneInfos = [];

    public bool HasCache(MobuData mobu) => cacheGeneInfos.ContainsKey(mobu.Id);

    public bool HasWarning(MobuData mobu) => Of(mobu)?.hasWarning == true;

    /// <summary>What it wears for the first time comes from the player himself.</summary>
    public bool HasDiff(MobuData mobu) =>
        Of(mobu) is { } seen && ((seen.mobuConfigId != 0 && seen.mobuConfigId != ConfigId(mobu)) || seen.geneMorph != mobu.genesMetamorph);

    public void MarkWarning(MobuData mobu, bool value)
    {
        if (Of(mobu) is { } seen)
        {
            (seen.hasWarning, seen.hasNotify) = (value, false);
        }
    }

    public void AddOrUpdate(MobuData mobu)
    {
        cacheGeneInfos.TryAdd(mobu.Id, new());
        var seen = Of(mobu);
        (seen.mobuConfigId, seen.geneMorph) = (ConfigId(mobu), mobu.genesMetamorph);
    }

    /// <summary>Run when all creatures have been loaded.</summary>
    public void SyncAndCheckMobuGeneMorphs()
    {
        var mobus = GameServerAPI.MobusData;
        foreach (var id in cacheGeneInfos.Keys.Where(id => mobus.Find(id) == null).ToList())
        {
            cacheGeneInfos.Remove(id);
        }
        foreach (var mobu in mobus.FindAll(mobu => mobu.IsDelegated()))
        {
            if (HasDiff(mobu))
            {
                MarkWarning(mobu, true);
            }
            AddOrUpdate(mobu);
        }
        ClientData.CheckSave();
    }

    public List<MobuData> GetWarningButNotNotifyMobus() =>
        cacheGeneInfos.Where(entry => entry.Value is { hasWarning: true, hasNotify: false })
            .Select(entry => GameServerAPI.MobusData.Find(entry.Key))
            .Where(mobu => mobu != null)
            .ToList();

    public void MarkAllAsNotified()
    {
        foreach (var seen in cacheGeneInfos.Values)
        {
            seen.hasNotify = true;
        }
    }

    private CacheMorphGeneInfo Of(MobuData mobu) => cacheGeneInfos.GetValueOrDefault(mobu.Id);

    private static long ConfigId(MobuData mobu) => GameServerAPI.MobuConfigs.Find(mobu.Id)?.id ?? 0;
}
