using System.Collections.Generic;
using Core;

namespace Mobu;

/// <summary>What the player has seen already on this machine.</summary>
public partial class UserFeatureMarkerData : PersistentData
{
    public HashSetList<string> viewedFeatureIds = [];
    public bool skipRiddleIntro;
}

/// <summary>Items that are still marked as new.</summary>
public partial class UserNewItemData : PersistentData
{
    public List<string> itemIds = [];
}
