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

    public static Task TurnOn() => Switch(true, kept => kept.normalConfigs = StillWaiting(kept.normalConfigs));

    /// <summary>Brings back what the player's creatures wore before, as far as he may still use it.</summary>
    public static Task TurnOff() => Switch(false, kept =>
    {
        kept.mobuConfigs = StillWaiting(kept.mobuConfigs);
        var used = new Dictionary<string, int>();
        kept.normalConfigs.ForEach(config => TakeOffForeign(config, used));
    });

    /// <summary>What the creatures wear now. One whose last change never reached the server keeps what it was to get.</summary>
    private static List<MobuConfig> StillWaiting(List<MobuConfig> left) => Worn.ConvertAll(now => left.Find(config => config.packedId == now.packedId) ?? now);

    private static async Task Switch(bool isOn, Action<UserEsportData> keep)
    {
        UIManager.ShowLoading(Switching);
        try
        {
            // The server allows each mode what belongs to it, so it hears of the mode first.
            var common = ClientData.CommonData;
            common.esportMode = isOn;
            var saved = await GameServerAPI.DispatchAsync(FluxActions.SetClientData(GameServerAPI.ClientData));
            if (!saved.IsSucceed)
            {
                common.esportMode = !isOn;
                UIManager.ShowMessagePopup(I2L.error, saved.error.errorMessage2L);
                return;
            }
            var kept = Kept;
            keep(kept);
            kept.MarkDirty();
            var (off, on) = isOn ? (kept.normalConfigs, kept.mobuConfigs) : (kept.mobuConfigs, kept.normalConfigs);
            var bare = off.Where(config => !on.Exists(other => other.packedId == config.packedId))
                .Select(config => new MobuConfig(config.mobuID, config.mobuType, config.userID)).ToList();
            ErrorMessage error = null;
            foreach (var config in on.Concat(bare).ToList())
            {
                var done = await GameServerAPI.DispatchAsync(FluxActions.UpsertMobuConfig(config.packedId, config));
                if (done.IsSucceed)
                {
                    on.Remove(config);
                    kept.MarkDirty();
                }
                error ??= done.error;
            }
            if (error != null)
            {
                UIManager.ShowMessagePopup(I2L.error, error.errorMessage2L);
            }
        }
        finally
        {
            UIManager.HideLoading(Switching);
        }
    }

    /// <param name="used">Counts the copies that creatures before this one wear.</param>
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
        var count = used.GetValueOrDefault(itemId);
        used[itemId] = count + 1;
        return count < GameServerAPI.UserItems.GetQuantity(itemId);
    }
}
