using System.Numerics;

namespace Engine;

/// <summary>The rectangle: size = (AnchorMax - AnchorMin) x parent's size + SizeDelta.</summary>
public sealed partial class Transform
{
    private static readonly Vector2 Middle = new(.5f, .5f);

    private Vector2 anchorMin = Middle;
    private Vector2 anchorMax = Middle;
    private Vector2 pivot = Middle;
    private Vector2 anchoredPosition;
    private Vector2 sizeDelta;

    public Vector2 Size { get; private set; }

    /// <summary>In the own space, so (-Pivot x Size, Size).</summary>
    public Rect Rect => new(-pivot * Size, Size);

    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Place(ref anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Place(ref anchorMax, value);
    }

    public Vector2 Pivot
    {
        get => pivot;
        set => Place(ref pivot, value);
    }

    /// <summary>From the anchors' point to the pivot.</summary>
    public Vector2 AnchoredPosition
    {
        get => anchoredPosition;
        set => Place(ref anchoredPosition, value);
    }

    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set => Place(ref sizeDelta, value);
    }

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => anchoredPosition - sizeDelta * pivot;
        set
        {
            var by = value - OffsetMin;
            SizeDelta -= by;
            AnchoredPosition += by * (Vector2.One - pivot);
        }
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => anchoredPosition + sizeDelta * (Vector2.One - pivot);
        set
        {
            var by = value - OffsetMax;
            SizeDelta += by;
            AnchoredPosition += by * pivot;
        }
    }

    public void SetAnchors(Vector2 min, Vector2 max)
    {
        AnchorMin = min;
        AnchorMax = max;
    }

    /// <summary>Sets the size along both axes and keeps the anchors.</summary>
    public void SetSize(Vector2 size) => SizeDelta = size - ParentSize * (anchorMax - anchorMin);

    public void SetWidth(float width) => SetSize(new(width, Size.Y));

    public void SetHeight(float height) => SetSize(new(Size.X, height));

    /// <summary>Covers the parent exactly.</summary>
    public void FillParent()
    {
        SetAnchors(Vector2.Zero, Vector2.One);
        SizeDelta = AnchoredPosition = Vector2.Zero;
    }

    /// <summary>Grows with the parent in both directions.</summary>
    internal bool FillsParent => anchorMin == Vector2.Zero && anchorMax == Vector2.One;

    /// <summary>Set for as long as it comes into sight.</summary>
    internal Arrival? Arrival { get; set; }

    /// <summary>Wherever it is moved to, it is seen on whole pixels: what it holds stays sharp, and is drawn far quicker without a graphics card.</summary>
    internal bool IsSeenOnPixels { get; set; }

    /// <summary>Moves the pivot and leaves the rectangle where it is.</summary>
    public void SetPivotInPlace(Vector2 value)
    {
        var corner = PointToParent(Rect.Min);
        Pivot = value;
        LocalPosition += new Vector3(corner - PointToParent(Rect.Min), 0);
    }

    private Vector2 PointToParent(Vector2 point)
    {
        var at = Vector3.Transform(new Vector3(point, 0), LocalMatrix);
        return new(at.X, at.Y);
    }

    internal void CopyPlace(Transform other)
    {
        (anchorMin, anchorMax, pivot) = (other.anchorMin, other.anchorMax, other.pivot);
        (anchoredPosition, sizeDelta, z) = (other.anchoredPosition, other.sizeDelta, other.z);
        (localRotation, localScale) = (other.localRotation, other.localScale);
        UpdateSize();
    }

    private Vector2 ParentSize => Parent?.Size ?? Vector2.Zero;

    /// <summary>Where the anchors' point lies in the parent's space.</summary>
    private Vector2 AnchorPoint => Parent is null ? Vector2.Zero
        : Parent.Size * (anchorMin + (anchorMax - anchorMin) * pivot - Parent.pivot);

    private void Place(ref Vector2 field, Vector2 value)
    {
        if (field == value)
        {
            return;
        }
        field = value;
        UpdateSize();
        MarkMoved();
    }

    private void UpdateSize()
    {
        var size = ParentSize * (anchorMax - anchorMin) + sizeDelta;
        if (size == Size)
        {
            return;
        }
        Size = size;
        MarkMoved();
        for (int i = 0; i < children.Count; i++)
        {
            children[i].UpdateSize();
        }
        Owner.CallAll(Hook.RectChanged);
        if (Parent is { } parent)
        {
            Layout.ChildResized(parent);
        }
    }
}
