using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Mobu;

/// <summary>What a creature wears for its looks only.</summary>
public partial class MobuAccessory : IIdentifiable
{
    /// <summary>Stands for every creature that wears nothing.</summary>
    public static readonly MobuAccessory Empty = new();

    public long mobuId;
    public List<Equipment> accessories;

    private Dictionary<string, string> _meta;

    public string Id => mobuId.ToString(CultureInfo.InvariantCulture);

    /// <summary>Accessory by place, both in small letters.</summary>
    public Dictionary<string, string> Meta
    {
        get
        {
            if (_meta == null)
            {
                _meta = [];
                foreach (var attributes in accessories?.Select(equipment => equipment?.attributes) ?? [])
                {
                    if (attributes?.placement != null)
                    {
                        _meta[attributes.placement.ToLowerInvariant()] = attributes.key?.ToLowerInvariant();
                    }
                }
            }
            return _meta;
        }
    }

    /// <summary>Whether the other creature wears all of this as well.</summary>
    public override bool Equals(object other) =>
        other is MobuAccessory accessory
        && accessory.mobuId == mobuId
        && Meta.All(worn => accessory.Meta.TryGetValue(worn.Key, out var key) && key == worn.Value);

    public override int GetHashCode() => mobuId.GetHashCode();

    public class Equipment
    {
        public Attributes attributes;
    }

    public class Attributes
    {
        public string key;
        public string placement;
    }
}

public partial class UserMobuAccessoryData : DataDict<MobuAccessory>
{
    public MobuAccessory Get(BaseMobuData mobu) => Get(mobu.id, mobu.mobuType);

    /// <summary>Starters wear nothing and have no record.</summary>
    public MobuAccessory Get(long id, MobuType mobuType) =>
        mobuType == MobuType.starter ? null : Get(id.ToString(CultureInfo.InvariantCulture)) ?? MobuAccessory.Empty;
}
