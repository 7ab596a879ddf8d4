using Core;

namespace Mobu;

public sealed class StatusInfo : TooltipRefInfo, IIdentifiable
{
    public string id;
    public string image;
    public bool showTurn;
    public bool showStack;

    public string Id => id;
}

public sealed class StatusInfos : DataDict<StatusInfo>
{
    /// <summary>Adds the row, or replaces the one that has its id.</summary>
    public void Upsert(StatusInfo status)
    {
        var place = FindIndex(row => row.id == status.id);
        if (place < 0)
        {
            Add(status);
        }
        else
        {
            _items[place] = status;
            UnsafeDict[status.id] = status;
        }
    }
}

/// <summary>What a chimera announces that it will do.</summary>
public sealed class IntentInfo : TooltipRefInfo, IIdentifiable
{
    public string id;
    public string image;

    public string Id => id;
}

public sealed class IntentInfos : DataDict<IntentInfo>;

/// <summary>A term that a tooltip explains.</summary>
public sealed class TooltipInfo : TooltipRefInfo, IIdentifiable
{
    public string keyword;

    public string Id => keyword;
}

public sealed class TooltipInfos : DataDict<TooltipInfo>;

public static partial class LocatorsExtensions
{
    public static TooltipInfos GetTooltipInfos(this DataSystem dataSystem) => dataSystem.Get<TooltipInfos>();
}
