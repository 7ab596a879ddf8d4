/*
 * Carries the data index of a cell and finds its layout element on first use.
 */
using Engine;

namespace QV.DynamicScroller;

/// <summary>A cell of a scroller.</summary>
public class ScrollerCellView : Component
{
    private LayoutElement _layoutElement;

    public int DataIndex { get; set; }

    public LayoutElement LayoutElement => _layoutElement ??= Owner.GetOrAdd<LayoutElement>();
}
