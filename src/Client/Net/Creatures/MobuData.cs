using System.Linq;

namespace Mobu;

/// <summary>A creature of the player.</summary>
public partial class MobuData : BaseMobuData, IIdentifiable
{
}

/// <summary>A creature as a figure in battle.</summary>
public class FighterMobuData : MobuData
{
    public bool isMoprhed;
}

public class MobuCustomRenderData : FighterMobuData
{
    public float accessoryScale = 100;
}

/// <summary>The player's creatures.</summary>
public partial class MobusData : UserResponseData<MobuData>
{
    /// <summary>Favourites first, then those of the chain, then the newest. Waits for the player's settings.</summary>
    public void SortMobuList()
    {
        if (ClientData.CommonData != null && _items != null)
        {
            BaseMobuData.Sort(_items, (one, other) => other.mobuType.CompareTo(one.mobuType), BaseMobuData.compareId);
        }
    }

    /// <summary>Puts it in the place of its older record. Whether a borrower may change it doesn't come with it, and stays known.</summary>
    public void Renew(MobuData mobu)
    {
        if (Find(mobu.Id)?.ownership is { } known && mobu.ownership is { } ownership)
        {
            (ownership.delegateeMorphPermission, ownership.morphPermissionFetchTime) = (known.delegateeMorphPermission, known.morphPermissionFetchTime);
        }
        AddOrReplace(mobu);
    }

    public MobuData FindKavriById(long id) => Items.FirstOrDefault(mobu => mobu.IsKavri() && mobu.id == id);

    public bool HasAnyCollectibleMobu() => Items.Any(mobu => mobu.IsCollectible());
}

public enum MobuSortMode
{
    Level,
    ID,
    HP,
}
