using System;
using System.Collections.Generic;
using Core;

namespace Mobu;

/// <summary>What a creature wears for its looks only.</summary>
public partial class MobuAccessory
{
    public long mobuId;

    /// <summary>Accessory by place, both in small letters.</summary>
    public Dictionary<string, string> Meta => throw new NotImplementedException();
}

public partial class UserMobuAccessoryData : Data
{
    public MobuAccessory Get(long id, MobuType mobuType) => throw new NotImplementedException();
}
