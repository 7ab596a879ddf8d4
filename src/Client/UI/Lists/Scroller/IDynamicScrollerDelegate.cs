using System.Numerics;

namespace QV.DynamicScroller;

public enum DynamicScrollerType
{
    Horizontal = 1,
    Vertical = 2,
}

public enum DynamicScrollerCellAlignment
{
    Normal = 1,
    Center = 2,
}

public enum DynamicScrollerDirection
{
    Left = 1,
    Right = 2,
    Top = 3,
    Bottom = 4,
}

/// <summary>Knows what a scroller shows.</summary>
public interface IDynamicScrollerDelegate
{
    int GetCellCount(DynamicScroller scroller);

    /// <summary>Along the way it scrolls. With several cells in a line the index is that of the line, and all are like the first.</summary>
    float GetCellSize(DynamicScroller scroller, int dataIndex);

    /// <summary>A filled cell, usually one that <see cref="DynamicScroller.GetCellView{T}"/> hands out.</summary>
    ScrollerCellView GetCellView(DynamicScroller scroller, int dataIndex);

    /// <summary>Told before cells are arranged and whenever the list has moved.</summary>
    void UpdateScroller(DynamicScroller scroller);

    Vector2 GetViewportSize(DynamicScroller scroller);
}
