using System;
using System.Collections.Generic;

namespace Mobu;

/// <summary>What a creature wears: its runes and one charm for each part.</summary>
public partial class MobuConfig : IUserData, IIdentifiable
{
    public long id;
    public Dictionary<PartType, CharmPoint> charmPoints = [];
    public List<string> runes = [];
    public long mobuID;
    public string userID;
    public MobuType mobuType;
    public bool isCurrent;

    public string packedId => BaseMobuData.ToPackedId(mobuType, mobuID, userID);

    public string Id => packedId;

    public CharmInfo GetCharmOfPart(PartType partType) => throw new NotImplementedException();
}

/// <summary>A charm and the points it takes from each class.</summary>
public partial class CharmPoint
{
    public string charm;
    public Dictionary<MobuClass, int> points = [];
}

public partial class MobuConfigsData : UserResponseData<MobuConfig>
{
}
