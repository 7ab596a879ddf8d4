namespace Engine;

/// <summary>Something that has an opinion on the size of its rectangle. -1 is no opinion.</summary>
public interface ILayoutElement
{
    /// <summary>Works the widths out; children have done so before.</summary>
    void MeasureWidth();

    /// <summary>Works the heights out. The own width is final by now.</summary>
    void MeasureHeight();

    float MinWidth { get; }
    float PreferredWidth { get; }
    float FlexibleWidth { get; }
    float MinHeight { get; }
    float PreferredHeight { get; }
    float FlexibleHeight { get; }

    /// <summary>Of several opinions on one object the highest priority wins, among equals the larger value.</summary>
    int LayoutPriority { get; }
}

/// <summary>Something that sizes or places its children.</summary>
public interface ILayoutController
{
    void SetWidths();
    void SetHeights();
}

/// <summary>Sizes its own object.</summary>
public interface ILayoutSelfController : ILayoutController;

/// <summary>Keeps its object out of the group above. An object is left out only when all its marks say so.</summary>
public interface ILayoutIgnorer
{
    bool IgnoresLayout { get; }
}
