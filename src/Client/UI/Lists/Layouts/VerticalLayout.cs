using Engine;

namespace Core.UIScrollView;

/// <summary>One cell below the other, each in its own height.</summary>
public class VerticalLayout : BaseVerticalLayout
{
    [InTemplate] private float _paddingTop;
    [InTemplate] private float _paddingBottom;
    [InTemplate] private float _spacing;

    public override void RebuildLayout()
    {
        Reset();
        var y = -_paddingTop;
        for (var i = 0; i < Count; i++)
        {
            y = Add(ScrollView.GetItemSize(i), new(0, y)).Bottom - _spacing;
        }
        SetContentHeight(_paddingBottom - y - _spacing);
    }

    /// <summary>Width and place across are those of the template.</summary>
    public override void SetItemLayout(ScrollViewItem item)
    {
        if (!HideIdle(item))
        {
            item.RT.AnchoredPosition = item.RT.AnchoredPosition with { Y = HeightOf(item, ItemInfos[item.Index]) };
        }
    }
}
