using Engine;

namespace Mobu;

/// <summary>Lets a scroll view want to be as high as what it scrolls.</summary>
public class ScrollContentSize : Component, ILayoutElement
{
    public float MinWidth => -1;

    public float PreferredWidth => -1;

    public float FlexibleWidth => -1;

    public float MinHeight => -1;

    public float PreferredHeight { get; private set; } = -1;

    public float FlexibleHeight => -1;

    public int LayoutPriority => 0;

    public void MeasureWidth()
    {
    }

    public void MeasureHeight() => PreferredHeight = Get<ScrollRect>()?.Content is { } content ? LayoutSize.Preferred(content, 1) : -1;
}
