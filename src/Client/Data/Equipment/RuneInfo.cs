/*
 * Holds the data of each rune and groups the runes by the upgrade that they share. RuneInfos
 * builds those groups in UpdateDict from the loaded items, and TryGetRunesWithUpgradeRef only
 * reads them. A change to the items therefore shows in the groups only after UpdateDict has run
 * again.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>Equipment of a whole creature.</summary>
public sealed class RuneInfo : IEquipment
{
    public string itemId;
    [JsonProperty("sid")]
    public int seasonId;

    /// <summary>None fits every class.</summary>
    public MobuClass @class;
    public bool craftable = true;
    public bool disenchantable = true;
    public int hp;
    public int hpPct;

    /// <summary>Runes that share it are fed into one upgrade.</summary>
    public string upgradeRefId;
    public int tier;
    public string starImg;

    public string Id => itemId;

    public string ItemId => itemId;

    public int SeasonId => seasonId;

    /// <summary>
    /// Explicit, so this name is reached only through IEquipment, while code that holds a RuneInfo
    /// uses the field.
    /// </summary>
    MobuClass IEquipment.Class => @class;

    bool IEquipment.IsCraftable => craftable;

    bool IEquipment.IsDisenchantable => disenchantable;

    int IEquipment.Tier => tier;
}

public sealed class RuneInfos : DataDict<RuneInfo>
{
    private readonly Dictionary<string, List<RuneInfo>> _upgradeRefRunes = [];

    public override void UpdateDict()
    {
        // The groups are cleared before they are refilled, or a second run would list each rune
        // twice.
        base.UpdateDict();
        _upgradeRefRunes.Clear();
        foreach (var rune in _items)
        {
            if (string.IsNullOrEmpty(rune.upgradeRefId))
            {
                continue;
            }
            if (!_upgradeRefRunes.TryGetValue(rune.upgradeRefId, out var runes))
            {
                _upgradeRefRunes[rune.upgradeRefId] = runes = [];
            }
            runes.Add(rune);
        }
    }

    public bool TryGetRunesWithUpgradeRef(string upgradeRefId, out List<RuneInfo> runes)
    {
        // Set first because a null id skips the lookup, which would throw on a null key. The list
        // handed out is the group itself, so callers must not change it.
        runes = null;
        return upgradeRefId != null && _upgradeRefRunes.TryGetValue(upgradeRefId, out runes);
    }
}
