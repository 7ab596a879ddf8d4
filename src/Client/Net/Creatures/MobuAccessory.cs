using System;
using System.Collections.Generic;
using Core;

namespace Mobu;

/// <summary>What a creature wears for its looks only.</summary>
public partial class MobuAccessory
{
    public long mobuId;
    public List<Equipment> accessories = [];

    private Dictionary<string, string> _meta;

    /// <summary>Accessory by place, both in small letters.</summary>
    public Dictionary<string, string> Meta
    {
        get
        {
            if (_meta == null)
            {
                _meta = [];
                foreach (var accessory in accessories ?? [])
                {
                    _meta[accessory.attributes.placement.ToLowerInvariant()] = accessory.attributes.key.ToLowerInvariant();
                }
            }
            return _meta;
        }
    }

    public class Equipment
    {
        public EquipmentAttributes attributes;
    }

    public class EquipmentAttributes
    {
        public string key;
        public string placement;
    }
}

public partial class UserMobuAccessoryData : Data
{
    public MobuAccessory Get(long id, MobuType mobuType) => throw new NotImplementedException();
}
