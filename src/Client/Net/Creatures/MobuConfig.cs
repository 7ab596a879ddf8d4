/*
 * Keeps what one creature wears, under the same packed id as the creature, so that one key finds
 * the record in both collections. Charms sit in slots by part, each with the points it takes from
 * each class; runes are a plain list of item ids. The queries here only read these two, while
 * MobuConfigCharmExt works out the points and fills the slots.
 */
using System.Collections.Generic;
using System.Linq;
using Core;

namespace Mobu;

/// <summary>What a creature wears: its runes and one charm for each part.</summary>
public partial class MobuConfig : IUserData, IIdentifiable
{
    /// <summary>The server's number of this record.</summary>
    public long id;
    public Dictionary<PartType, CharmPoint> charmPoints = [];

    /// <summary>Ids of items.</summary>
    public List<string> runes = [];
    public long mobuID;
    public string userID;
    public MobuType mobuType;
    public bool isCurrent;

    public MobuConfig()
    {
    }

    public MobuConfig(BaseMobuData mobu)
        : this(mobu.id, mobu.mobuType, mobu.userID)
    {
    }

    public MobuConfig(long mobuID, MobuType mobuType, string userID) => (this.mobuID, this.mobuType, this.userID) = (mobuID, mobuType, userID);

    /// <summary>The same as the creature's.</summary>
    public string packedId => BaseMobuData.ToPackedId(mobuType, mobuID, userID);

    /// <summary>
    /// Built anew from type, number and owner at each read, so a change to one of them also changes
    /// the key that others look it up by.
    /// </summary>
    public string Id => packedId;

    /// <summary>Null for a part without a charm.</summary>
    public CharmInfo GetCharmOfPart(PartType partType) =>
        charmPoints.TryGetValue(partType, out var point) ? Locators.DataSystem.Get<CharmInfos>().Get(point.charm) : null;

    /// <summary>
    /// A cleared slot stays in the dictionary without a charm, so the slots themselves can't be
    /// counted.
    /// </summary>
    public bool WearsAnything() => runes.Count > 0 || charmPoints.Values.Any(point => point.charm.IsOk());

    public bool HasCharm(string charmId) => CountCharm(charmId) > 0;

    public bool HasCharm(string charmId, PartType partType) => charmPoints.TryGetValue(partType, out var point) && point.charm == charmId;

    public int CountCharm(string charmId) => charmPoints.Values.Count(point => point.charm == charmId);

    public bool IsUsingExpireRune() => runes.Exists(UserItemService.instance.IsItemExpired);

    public bool IsUsingExpireCharm() => charmPoints.Values.Any(point => UserItemService.instance.IsItemExpired(point.charm));
}

/// <summary>A charm and the points it takes from each class.</summary>
public partial class CharmPoint
{
    /// <summary>The item's id; empty for none.</summary>
    public string charm;
    public Dictionary<MobuClass, int> points = [];

    /// <summary>
    /// Empties the dictionary in place: whoever holds the same one sees its points go too.
    /// </summary>
    public void Clear()
    {
        charm = "";
        points.Clear();
    }

    /// <summary>
    /// A charm whose points add up to 0 counts as empty as well.
    /// </summary>
    public bool IsEmpty() => string.IsNullOrEmpty(charm) || points == null || points.Values.Sum() < 1;

    /// <summary>
    /// The order of the classes doesn't matter, but a class with 0 points differs from one that is
    /// absent, because the counts must match.
    /// </summary>
    public bool IsSame(CharmPoint other) =>
        this == other
        || (other != null
            && charm == other.charm
            && points.Count == other.points.Count
            && points.All(point => other.points.TryGetValue(point.Key, out var value) && value == point.Value));

    public CharmPoint Clone() => Json.Copy(this);
}

public partial class MobuConfigsData : UserResponseData<MobuConfig>
{
}
