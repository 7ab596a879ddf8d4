using System;
using Engine;

namespace Mobu;

/// <summary>Stacks its children from the top; the last one takes the height that is left.</summary>
public class DockVerticalLayoutGroup : LayoutGroup
{
    public float spacing;

    protected override void Measure(int axis) => SetOwnSize(axis, 0, -1, -1);

    protected override void Arrange(int axis)
    {
        if (axis == 0)
        {
            Children.ForEach(child => Place(child, 0, 0, Transform.Size.X));
            return;
        }
        float top = 0;
        for (var i = 0; i < Children.Count; i++)
        {
            var isLast = i == Children.Count - 1;
            var height = isLast ? Math.Max(0, Transform.Size.Y - top) : Children[i].Size.Y;
            Place(Children[i], 1, top, height);
            top += height + spacing;
        }
    }
}

/// <summary>May begin a new line.</summary>
public class FlowLayoutElement : LayoutElement
{
    public bool lineBreak;
}
