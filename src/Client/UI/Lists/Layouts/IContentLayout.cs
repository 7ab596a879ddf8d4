using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Core.UIScrollView;

/// <summary>Knows where the cells of a list lie.</summary>
public interface IContentLayout
{
    IReadOnlyList<ItemInfo> ItemInfos { get; }

    void Init(ScrollView scrollView);

    /// <summary>Finds all places anew.</summary>
    void RebuildLayout();

    /// <param name="viewRect">What is seen of the content.</param>
    Range GetVisibleItems(Rect viewRect);

    /// <summary>Puts a cell to its place, or out of sight.</summary>
    void SetItemLayout(ScrollViewItem item);

    void FocusOnItem(int index, bool animation);
}

/// <summary>The place of one cell, counted from the content's upper left with y upwards, so downwards it is negative.</summary>
public sealed class ItemInfo
{
    public int index;
    public Vector2 size;
    public Vector2 position;

    public float Top => position.Y;

    public float Bottom => position.Y - size.Y;
}
