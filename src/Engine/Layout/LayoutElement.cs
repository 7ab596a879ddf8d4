/*
 * Brings sizes set by hand into the layout as one more opinion on an object, which LayoutSize
 * weighs against those of other components. LayoutGroup also reads IgnoresLayout from it when it
 * collects its children. Nothing has to be measured, so the measuring methods are empty, and a
 * property marks the layout dirty only when its value really changes.
 */
using System.Collections.Generic;

namespace Engine;

/// <summary>An opinion on the size of an object, given by hand. -1 is none.</summary>
public class LayoutElement : Component, ILayoutElement, ILayoutIgnorer
{
    private float minWidth = -1, minHeight = -1, preferredWidth = -1, preferredHeight = -1, flexibleWidth = -1, flexibleHeight = -1;
    private bool ignoresLayout;
    /// <summary>
    /// Above the 0 of LayoutGroup, so a value given here overrules a group on the same object.
    /// Values left at -1 are skipped, and there the group's own still count.
    /// </summary>
    private int layoutPriority = 1;

    public virtual float MinWidth { get => minWidth; set => Set(ref minWidth, value); }
    public virtual float MinHeight { get => minHeight; set => Set(ref minHeight, value); }
    public virtual float PreferredWidth { get => preferredWidth; set => Set(ref preferredWidth, value); }
    public virtual float PreferredHeight { get => preferredHeight; set => Set(ref preferredHeight, value); }
    public virtual float FlexibleWidth { get => flexibleWidth; set => Set(ref flexibleWidth, value); }
    public virtual float FlexibleHeight { get => flexibleHeight; set => Set(ref flexibleHeight, value); }
    public virtual int LayoutPriority { get => layoutPriority; set => Set(ref layoutPriority, value); }

    /// <summary>Leaves the object where it is; the group above closes up without it.</summary>
    public virtual bool IgnoresLayout { get => ignoresLayout; set => Set(ref ignoresLayout, value); }

    public virtual void MeasureWidth() { }

    public virtual void MeasureHeight() { }

    protected override void Enabled() => Layout.MarkDirty(Transform);

    protected override void Disabled() => Layout.MarkDirty(Transform);

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
        {
            return;
        }
        field = value;
        // Before there is an owner the value is only stored; Enabled marks the layout later.
        if (Owner is not null)
        {
            Layout.MarkDirty(Transform);
        }
    }
}
