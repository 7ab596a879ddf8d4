namespace Engine;

/// <summary>Makes the size that an object has count in the groups above it, and not that of its content.</summary>
public class OwnSize : Component, ILayoutElement
{
    public bool Width { get; set; }
    public bool Height { get; set; }

    public float MinWidth => Width ? Transform.Size.X : -1;
    public float PreferredWidth => MinWidth;
    public float FlexibleWidth => -1;
    public float MinHeight => Height ? Transform.Size.Y : -1;
    public float PreferredHeight => MinHeight;
    public float FlexibleHeight => -1;

    /// <summary>More than the content.</summary>
    public int LayoutPriority => 1;

    public void MeasureWidth() { }

    public void MeasureHeight() { }

    protected override void Enabled() => Layout.MarkDirty(Transform);

    protected override void Disabled() => Layout.MarkDirty(Transform);

    protected override void RectChanged() => Layout.MarkDirty(Transform);
}
