using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Core;
using UIManagement;

namespace Mobu;

/// <summary>In esport mode creatures wear other runes and charms. Those of the mode that is off wait on this machine.</summary>
public static class EsportService
{
    private const string Switching = "esport_mode";

    private static UserEsportData Kept => Locators.DataSystem.Get<UserEsportData>();

    private static List<MobuConfig> Worn => [.. GameServerAPI.MobuConfigs.Items.Select(Json.Copy)];

    /// <summary>Brings back what the player's creatures wore in this mode, without what went with a season.</summary>
    public static Task TurnOn() => Switch(true, kept =>
    {
        kept.normalConfigs = StillWaiting(kept.normalConfigs);
        kept.mobuConfigs.ForEach(config => TakeOffForeign(config, null));
    });

    /// <summary>Brings back what the player's creatures wore before, as far as he may still use it.</summary>
    public static Task TurnOff() => Switch(false, kept =>
    {
        kept.mobuConfigs = StillWaiting(kept.mobuConfigs);
        var used = new Dictionary<string, int>();
        kept.normalConfigs.ForEach(config => TakeOffForeign(config, used));
    });

    /// <summary>Dresses those who are still bare because the game was closed in the middle of a change.</summary>
    public static Task Finish()
    {
        var waiting = ClientData.CommonData.IsEsportMode ? Kept.mobuConfigs : Kept.normalConfigs;
        return Dress(waiting.Where(config => GameServerAPI.MobuConfigs.Find(config.packedId) is { runes.Count: 0, charmPoints.Count: 0 }), waiting);
    }

    /// <summary>What the creatures wear now. One whose last change never reached the server keeps what it was to get.</summary>
    private static List<MobuConfig> StillWaiting(List<MobuConfig> left) => Worn.ConvertAll(now => left.Find(config => config.packedId == now.packedId) ?? now);

    private static async Task Switch(bool isOn, Action<UserEsportData> keep)
    {
        UIManager.ShowLoading(Switching);
        try
        {
            // Who closes the game from here on finds again what his creatures wore.
            var kept = Kept;
            var before = (kept.normalConfigs, kept.mobuConfigs);
            keep(kept);
            kept.MarkDirty();
            // The server allows each mode what belongs to it, so it hears of the mode first.
            var common = ClientData.CommonData;
            common.esportMode = isOn;
            var end = new TaskCompletionSource<FluxAction>(TaskCreationOptions.RunContinuationsAsynchronously);
            ClientData.Save(end.SetResult);
            var saved = await end.Task;
            if (!saved.IsSucceed)
            {
                common.esportMode = !isOn;
                (kept.normalConfigs, kept.mobuConfigs) = before;
                kept.MarkDirty();
                UIManager.ShowMessagePopup(I2L.error, saved.error.errorMessage2L);
                return;
            }
            var (off, on) = isOn ? (kept.normalConfigs, kept.mobuConfigs) : (kept.mobuConfigs, kept.normalConfigs);
            // All undress first: one may wear the rune that another is to get.
            var bare = off.ConvertAll(config => new MobuConfig(config.mobuID, config.mobuType, config.userID));
            if (await Dress(bare.Concat(on), on) is { } error)
            {
                UIManager.ShowMessagePopup(I2L.error, error.errorMessage2L);
            }
        }
        finally
        {
            UIManager.HideLoading(Switching);
        }
    }

    /// <param name="waiting">Loses those that the server has taken or refused.</param>
    /// <returns>The first error, if there was one.</returns>
    private static async Task<ErrorMessage> Dress(IEnumerable<MobuConfig> configs, List<MobuConfig> waiting)
    {
        ErrorMessage error = null;
        foreach (var config in configs.ToList())
        {
            var done = await GameServerAPI.DispatchAsync(FluxActions.UpsertMobuConfig(config.packedId, config));
            // What the server doesn't want must not take the place of what the player chooses then. After a lost login it never looked at it.
            if (done.IsSucceed || (done.error.isRefusal() && !done.error.isUnauthorized()))
            {
                waiting.Remove(config);
                Kept.MarkDirty();
            }
            // Who has left the player meanwhile misses nothing.
            error ??= done.error?.isNotFound() == true ? null : done.error;
        }
        return error;
    }

    /// <param name="used">Counts the copies that creatures before this one wear. None in esport mode, which lends them.</param>
    private static void TakeOffForeign(MobuConfig config, Dictionary<string, int> used)
    {
        var (runes, charms) = (Locators.DataSystem.Get<RuneInfos>(), Locators.DataSystem.Get<CharmInfos>());
        config.runes.RemoveAll(rune => !MayWear(rune, runes.Get(rune)?.seasonId, used));
        foreach (var (part, _) in config.charmPoints.Where(slot => slot.Value.charm.IsOk() && !MayWear(slot.Value.charm, charms.Get(slot.Value.charm)?.seasonId, used)).ToList())
        {
            config.charmPoints.Remove(part);
        }
    }

    /// <param name="season">Negative for an item of no season; none for an unknown item.</param>
    private static bool MayWear(string itemId, int? season, Dictionary<string, int> used)
    {
        if (season == null)
        {
            return false;
        }
        if (SeasonService.instance.GetRecentSeason() is { } recent && recent.id != season)
        {
            return season < 0;
        }
        if (used == null)
        {
            return true;
        }
        var count = used.GetValueOrDefault(itemId);
        used[itemId] = count + 1;
        return count < GameServerAPI.UserItems.GetQuantity(itemId);
    }
}
