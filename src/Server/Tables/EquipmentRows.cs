/*
 * Describes the rows for runes and charms, for upgrading runes, for potential points and for what
 * disenchanting gives. RuneUpgradeRow leads from one item's ID to another's, so a longer upgrade
 * is a chain of rows.
 */
using Newtonsoft.Json;

namespace Mobu.Server;

internal sealed class RuneRow
{
    public string ItemID { get; init; } = "";

    /// <summary>
    /// The rune table calls it "sid", while CharmRow reads the same property without a special
    /// name.
    /// </summary>
    [JsonProperty("sid")]
    public int SeasonID { get; init; }

    public MobuClass Class { get; init; }
    /// <summary>
    /// True by default: a row that leaves this out counts as craftable, and only an explicit false
    /// changes that.
    /// </summary>
    public bool Craftable { get; init; } = true;
    public bool Disenchantable { get; init; } = true;
    public string? UpgradeRefID { get; init; }
    public int Tier { get; init; }
}

internal sealed class CharmRow
{
    public string ItemID { get; init; } = "";
    public int SeasonID { get; init; }

    /// <summary>None fits the cards of every class.</summary>
    public MobuClass Class { get; init; }

    public int PotentialPoint { get; init; }
    public bool Craftable { get; init; } = true;
    public bool Disenchantable { get; init; } = true;
    public int Tier { get; init; }
}

internal sealed class RuneUpgradeRow
{
    public string UpgradeFromID { get; init; } = "";
    public int CopyRequired { get; init; }
    public float SuccessRate { get; init; }
    public string? MaterialRequired { get; init; }
    public long UnlockAt { get; init; }
    public string UpgradeToID { get; init; } = "";
}

/// <summary>
/// Tier and rarity together find the row; the rarity is text here, not the Rarity enum.
/// </summary>
internal sealed class DisenchantRow
{
    public int Tier { get; init; }
    public string Rarity { get; init; } = "";
    public string Result { get; init; } = "";
}

internal sealed class PotentialPointRow
{
    public int Pureness { get; init; }
    public int Total { get; init; }
}
