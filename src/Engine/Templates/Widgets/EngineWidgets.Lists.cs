/*
 * Sets up rows, columns and scroll views, with defaults that the template's attributes can
 * replace. MakeLine configures a layout at once but leaves the fitting to FitToContent, which runs
 * through AtEnd when the children are made and the fields set. MakeScroll puts its layout on the
 * scroll view's content and makes that content the element's Holder, so that children land there.
 * KeepSize, which other widgets call too, marks the directions in which an object's own size
 * counts.
 */
using System.Globalization;
using System.Numerics;

namespace Engine;

internal static partial class EngineWidgets
{
    /// <summary>
    /// None switches fitting off; a missing attribute is null instead and lets anchors and given
    /// sizes decide.
    /// </summary>
    private enum Fit { None, Width, Height, Both }

    private enum Direction { Vertical, Horizontal }

    /// <summary>Things side by side or one below the other. Texts get the room they need, all else keeps its size.</summary>
    private static void MakeLine(SceneObject it, LineLayout line, WidgetElement e)
    {
        if (e.Has("style"))
        {
            MakeFace(it, e, "panel");
        }
        bool isColumn = line is ColumnLayout;
        line.ControlWidth = e.Take("control-width", true);
        line.ControlHeight = e.Take("control-height", true);
        line.ExpandWidth = e.Take("expand-width", isColumn);
        line.ChildAlignment = e.Take("align", isColumn ? Alignment.UpperLeft : Alignment.MiddleLeft);
        var fit = e.Take<Fit?>("fit", null);
        e.AtEnd(() => FitToContent(it.Transform, fit, e));
    }

    /// <summary>A row that the template gives no size is as large as what lies in it.</summary>
    private static void FitToContent(Transform it, Fit? fit, WidgetElement e)
    {
        bool isPlaced = it.Parent?.Owner.Get<LayoutGroup>() is not null;
        // Without "fit", a direction is fitted when no layout places the object, its anchors meet
        // in that direction and the template gives no size for it. A free row with only h="40" is
        // fitted in width and keeps its height.
        bool byWidth = fit is Fit.Width or Fit.Both || fit is null && !isPlaced && it.AnchorMin.X == it.AnchorMax.X && !e.Has("w");
        bool byHeight = fit is Fit.Height or Fit.Both || fit is null && !isPlaced && it.AnchorMin.Y == it.AnchorMax.Y && !e.Has("h");
        if (byWidth || byHeight)
        {
            var fitter = it.Owner.GetOrAdd<SizeFitter>();
            (fitter.Width, fitter.Height) = (byWidth ? FitMode.Preferred : FitMode.None, byHeight ? FitMode.Preferred : FitMode.None);
        }
        KeepSize(it.Owner, e.Has("w"), e.Has("h"));
    }

    /// <summary>In a row or column above, the object's own size counts and not that of its content.</summary>
    private static void KeepSize(SceneObject it, bool width, bool height)
    {
        // Returns before GetOrAdd, so no OwnSize is added where neither direction is to be kept.
        if (!width && !height)
        {
            return;
        }
        var own = it.GetOrAdd<OwnSize>();
        (own.Width, own.Height) = (width, height);
    }

    /// <summary>A view whose content grows with its children.</summary>
    private static void MakeScroll(SceneObject it, WidgetElement e)
    {
        bool across = e.Take("direction", Direction.Vertical) == Direction.Horizontal;
        var content = ScrollWidget.Make(it, across).Content!.Owner;
        LayoutGroup group;
        // The presence of "columns" chooses the grid. "spacing" is then read as a pair, 24 by
        // default, and otherwise as one number, 8 by default.
        if (e.Take("columns") is { } columns)
        {
            var grid = content.Add<GridLayout>();
            (grid.Columns, grid.CellSize, grid.Spacing) = (int.Parse(columns, CultureInfo.InvariantCulture), e.Take("cell-size", new Vector2(178, 218)), e.Take("spacing", new Vector2(24)));
            group = grid;
        }
        else
        {
            LineLayout line = across ? content.Add<RowLayout>() : content.Add<ColumnLayout>();
            line.Spacing = e.Take("spacing", 8f);
            line.ControlWidth = true;
            line.ControlHeight = e.Take("control-height", true);
            (line.ExpandWidth, line.ExpandHeight) = (!across, across);
            group = line;
        }
        group.Padding = e.Take("padding", default(Padding));
        // Only the direction of scrolling is fitted to the content; the other gets no size from
        // here.
        var fitter = content.Add<SizeFitter>();
        (fitter.Width, fitter.Height) = across ? (FitMode.Preferred, FitMode.None) : (FitMode.None, FitMode.Preferred);
        e.Holder = content;
    }
}
