/*
 * Fits an object to its content within limits. The Measure methods keep a result in _width and
 * _height, where a negative value means no opinion. A group above reads it as the preferred size,
 * and the Set methods write it to the rect or, without an opinion, leave the fitting to the base
 * class. Measuring has to come before setting, or an older size is applied.
 */
using System;
using Engine;

/// <summary>Grows with its content up to a limit.</summary>
public class ContentSizeFilterMax : SizeFitter, ILayoutElement
{
    [InTemplate] private float m_MaxWidth;
    [InTemplate] private float m_MaxHeight;
    [InTemplate] private float m_MinWidth;
    [InTemplate] private Transform m_Rect;

    /// <summary>The own opinion, which a group above follows; none while the content is asked for its size.</summary>
    private float _width = -1;
    private float _height = -1;

    /// <summary>0 or less is no limit, here and below.</summary>
    public float maxWidth { get => m_MaxWidth; set => m_MaxWidth = value; }

    public float maxHeight { get => m_MaxHeight; set => m_MaxHeight = value; }

    public float minWidth { get => m_MinWidth; set => m_MinWidth = value; }

    /// <summary>There is more content than room.</summary>
    [NotInTemplate] public bool ReachToMaxHeight { get; set; }

    float ILayoutElement.MinWidth => -1;

    float ILayoutElement.PreferredWidth => _width;

    float ILayoutElement.FlexibleWidth => -1;

    float ILayoutElement.MinHeight => -1;

    float ILayoutElement.PreferredHeight => _height;

    float ILayoutElement.FlexibleHeight => -1;

    int ILayoutElement.LayoutPriority => 1;

    /// <summary>
    /// Receives the limited size, while measuring asks this object's own Transform.
    /// </summary>
    private Transform Rect => m_Rect ?? Transform;

    public void MeasureWidth()
    {
        // The last result could otherwise count as a wish of the content, and a box once 300 wide
        // might not shrink to a text of 120.
        _width = -1;
        // A maximum goes before a minimum, which is then not looked at. With a maximum of 400,
        // content of 250 gives 250 and content of 600 gives 400.
        if (Width == FitMode.Preferred && m_MaxWidth > 0)
        {
            _width = Math.Min(LayoutSize.Preferred(Transform, 0), m_MaxWidth);
        }
        else if (Width == FitMode.Preferred && m_MinWidth > 0)
        {
            _width = Math.Max(LayoutSize.Preferred(Transform, 0), m_MinWidth);
        }
        else if (Width == FitMode.Min && m_MaxWidth > 0)
        {
            _width = Math.Min(LayoutSize.Min(Transform, 0), m_MaxWidth);
        }
    }

    public void MeasureHeight()
    {
        _height = -1;
        if (m_MaxHeight > 0)
        {
            // Unlike the width, each mode except Min is measured as preferred here.
            _height = Math.Min(Height == FitMode.Min ? LayoutSize.Min(Transform, 1) : LayoutSize.Preferred(Transform, 1), m_MaxHeight);
            // Content that just fills the limit counts as reaching it too.
            ReachToMaxHeight = _height >= m_MaxHeight;
        }
    }

    public override void SetWidths()
    {
        if (_width < 0)
        {
            base.SetWidths();
        }
        else
        {
            Rect.SetWidth(_width);
        }
    }

    public override void SetHeights()
    {
        if (_height < 0)
        {
            base.SetHeights();
        }
        else
        {
            Rect.SetHeight(_height);
        }
    }
}
