using System;
using Engine;

namespace Core;

/// <summary>A cell of a long list. It shows one of the data after the other.</summary>
public class ScrollViewItem : Component, IPointerClick
{
    public Action<ScrollViewItem> OnClick;

    public Transform RT => Transform;

    /// <summary>Which template it was copied from.</summary>
    public string TypeId { get; set; }

    /// <summary>The place of what it shows among the data; -1 while it waits.</summary>
    [NotInTemplate]
    public int Index { get; set; } = -1;

    public void OnPointerClick(PointerEvent pointer) => OnClick?.Invoke(this);
}
