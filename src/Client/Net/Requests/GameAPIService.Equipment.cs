/*
 * Changes what a creature wears. Each method takes a working configuration from ConfigOf, edits it
 * and hands it whole to Save, which dispatches the upsert and reports whether it succeeded. An
 * edit that is turned down or has nothing to do ends early with a finished task and no request.
 */
using System.Collections.Generic;
using System.Threading.Tasks;
using Core;

namespace Mobu;

/// <summary>Runes and charms on and off a creature. Each call ends with whether the server took it.</summary>
public partial class GameAPIService
{
    public Task<bool> EquipRune(MobuData mobu, RuneInfo runeInfo)
    {
        var config = ConfigOf(mobu);
        config.runes.Set([runeInfo.itemId]);
        return Save(mobu, config);
    }

    public Task<bool> EquipCharm(MobuData mobu, CharmInfo charmInfo, PartType partType)
    {
        var config = ConfigOf(mobu);
        // False means either that TryEquipCharm turned the charm down, with nothing sent, or that
        // the save failed.
        return config.TryEquipCharm(charmInfo, partType) ? Save(mobu, config) : Task.FromResult(false);
    }

    public Task<bool> UnequipCharm(MobuData mobu, PartType partType)
    {
        var config = ConfigOf(mobu);
        // A part without an entry counts as done. Otherwise the list overload makes its own copy;
        // this one is only read.
        return config.charmPoints.ContainsKey(partType) ? UnequipCharm(mobu, [partType]) : Task.FromResult(true);
    }

    public Task<bool> UnequipCharm(MobuData mobu, List<PartType> partTypes)
    {
        var config = ConfigOf(mobu);
        foreach (var partType in partTypes)
        {
            // Empties the entry but leaves its key in the copy; parts without an entry are
            // skipped.
            config.charmPoints.GetValueOrDefault(partType)?.Clear();
        }
        return Save(mobu, config);
    }

    public Task<bool> UnequipAllRuneCharm(MobuData mobu, bool unequipRune = true, bool unequipCharms = true)
    {
        // Looks in the store itself, because ConfigOf would make up a new configuration and hide
        // that none is kept.
        if (GameServerAPI.MobuConfigs.Find(mobu.Id) == null || (!unequipRune && !unequipCharms))
        {
            return Task.FromResult(true);
        }
        var config = ConfigOf(mobu);
        if (unequipRune)
        {
            config.runes.Clear();
        }
        if (unequipCharms)
        {
            config.charmPoints.Clear();
        }
        return Save(mobu, config);
    }

    /// <summary>A copy: the store changes only when the server agrees.</summary>
    private static MobuConfig ConfigOf(MobuData mobu) =>
        GameServerAPI.MobuConfigs.Find(mobu.Id) is { } worn ? Json.Copy(worn) : new MobuConfig(mobu);

    private static async Task<bool> Save(MobuData mobu, MobuConfig config) =>
        (await GameServerAPI.DispatchAsync(FluxActions.UpsertMobuConfig(mobu.PackedId, config))).IsSucceed;
}
