/*
 * Sizes objects by two components: SizeFitter takes the size that LayoutSize reports for its
 * object, AspectFitter keeps a ratio of width to height. Layout calls SetWidths and SetHeights on
 * them while it measures and again while it arranges, so a group above adds up a size already
 * taken. Outside of that, SizeFitter only marks its object dirty, whereas AspectFitter applies its
 * size at once.
 */
using System.Numerics;

namespace Engine;

public enum FitMode { None, Min, Preferred }

/// <summary>Gives its object the size that its content wants.</summary>
public class SizeFitter : Component, ILayoutSelfController
{
    private FitMode width, height;

    public FitMode Width { get => width; set => Set(ref width, value); }

    public FitMode Height { get => height; set => Set(ref height, value); }

    public virtual void SetWidths() => Fit(0, width);

    public virtual void SetHeights() => Fit(1, height);

    /// <summary>
    /// Axis 0 is the width, 1 the height. The opinions read are those on this same object, which
    /// Layout has measured for the axis just before. When there are none, LayoutSize gives 0 and
    /// the object shrinks to that.
    /// </summary>
    private void Fit(int axis, FitMode mode)
    {
        if (mode == FitMode.None)
        {
            return;
        }
        float size = mode == FitMode.Min ? LayoutSize.Min(Transform, axis) : LayoutSize.Preferred(Transform, axis);
        if (axis == 0)
        {
            Transform.SetWidth(size);
        }
        else
        {
            Transform.SetHeight(size);
        }
    }

    protected override void Enabled() => Layout.MarkDirty(Transform);

    protected override void RectChanged() => Layout.MarkDirty(Transform);

    private void Set(ref FitMode field, FitMode value)
    {
        if (field == value)
        {
            return;
        }
        field = value;
        // Without an owner there is no transform to mark; the value is kept, and Enabled asks for
        // the layout later.
        if (Owner is not null)
        {
            Layout.MarkDirty(Transform);
        }
    }
}

public enum AspectMode
{
    None,
    WidthControlsHeight,
    HeightControlsWidth,
    /// <summary>As large as possible within the parent.</summary>
    FitInParent,
    /// <summary>As small as possible to cover the parent.</summary>
    EnvelopeParent,
}

/// <summary>Keeps width / height.</summary>
public class AspectFitter : Component, ILayoutSelfController
{
    private AspectMode mode;
    private float ratio = 1;

    public AspectMode Mode
    {
        get => mode;
        set
        {
            mode = value;
            Fit();
        }
    }

    /// <summary>Width / height.</summary>
    public float Ratio
    {
        get => ratio;
        set
        {
            // Written as a negation so that NaN is refused along with zero and negative values;
            // Fit divides by the ratio.
            if (ratio == value || !(value > 0))
            {
                return;
            }
            ratio = value;
            Fit();
        }
    }

    public void SetWidths() => Fit();

    public void SetHeights() => Fit();

    protected override void Enabled() => Fit();

    protected override void RectChanged() => Fit();

    protected override void ParentChanged() => Fit();

    private void Fit()
    {
        if (Owner is null || mode == AspectMode.None)
        {
            return;
        }
        switch (mode)
        {
            case AspectMode.WidthControlsHeight:
                Transform.SetHeight(Transform.Size.X / ratio);
                return;
            case AspectMode.HeightControlsWidth:
                Transform.SetWidth(Transform.Size.Y * ratio);
                return;
        }
        if (Transform.Parent is not { } parent)
        {
            return;
        }
        // Bound to the parent's edges, it hears when the parent changes, also from nothing.
        Transform.SetAnchors(Vector2.Zero, Vector2.One);
        // The ratio of a parent without height can't be formed. The anchors are set by now, so
        // only the size has to wait.
        if (parent.Size.Y <= 0)
        {
            return;
        }
        // EnvelopeParent turns the comparison round. With ratio 2 in a parent of 300 by 100, 3 > 2
        // holds: FitInParent goes by the height and gets 200 by 100, EnvelopeParent goes by the
        // width and gets 300 by 150.
        bool byHeight = parent.Size.X / parent.Size.Y > ratio == (mode == AspectMode.FitInParent);
        var size = byHeight ? new Vector2(parent.Size.Y * ratio, parent.Size.Y) : new Vector2(parent.Size.X, parent.Size.X / ratio);
        Transform.SetSize(size);
        // Centres the object whatever its pivot. At 200 wide in a parent of 300, SizeDelta is
        // -100; a pivot at 0 moves by 50, which leaves 50 free on both sides.
        Transform.AnchoredPosition = Transform.SizeDelta * (Transform.Pivot - new Vector2(.5f, .5f));
    }
}
