using System.Numerics;

namespace Engine;

internal static partial class EngineWidgets
{
    /// <summary>Room around a list for the shadows of its rows.</summary>
    private static readonly Padding Shadows = new(24, 24, 4, 0);

    private enum Fit { None, Width, Height, Both }

    private enum Direction { Vertical, Horizontal }

    /// <summary>Things side by side or one below the other. Texts get the room they need, all else keeps its size.</summary>
    private static void MakeLine(SceneObject it, LineLayout line, WidgetElement e)
    {
        if (e.Take("style") is { } style)
            MakeFace(it, style);
        bool isColumn = line is ColumnLayout;
        line.ControlWidth = e.Take("control-width", true);
        line.ControlHeight = e.Take("control-height", true);
        line.ExpandWidth = e.Take("expand-width", isColumn);
        line.ChildAlignment = e.Take("align", isColumn ? Alignment.UpperLeft : Alignment.MiddleLeft);
        var fit = e.Take("fit", Fit.None);
        if (fit == Fit.None)
            return;
        var fitter = it.GetOrAdd<SizeFitter>();
        fitter.Width = fit is Fit.Width or Fit.Both ? FitMode.Preferred : FitMode.None;
        fitter.Height = fit is Fit.Height or Fit.Both ? FitMode.Preferred : FitMode.None;
    }

    /// <summary>A view with a mask, a content that grows with its children, and a bar.</summary>
    private static void MakeScroll(SceneObject it, WidgetElement e)
    {
        bool across = e.Take("direction", Direction.Vertical) == Direction.Horizontal;
        it.GetOrAdd<HitArea>();
        var scroll = it.GetOrAdd<ScrollRect>();
        (scroll.Horizontal, scroll.Vertical) = (across, !across);
        var view = FillingChild(it, "Viewport");
        view.Add<RectMask>().Margin = Shadows;
        var content = Child(view, "Content");
        content.Transform.Pivot = new(0, 1);
        content.Transform.SetAnchors(new(0, across ? 0 : 1), new(across ? 0 : 1, 1));
        content.Transform.SizeDelta = Vector2.Zero;
        LayoutGroup group;
        if (e.Take("columns") is { } columns)
        {
            var grid = content.Add<GridLayout>();
            (grid.Columns, grid.CellSize, grid.Spacing) = (int.Parse(columns), e.Take("cell-size", new Vector2(178, 218)), e.Take("spacing", new Vector2(24)));
            group = grid;
        }
        else
        {
            LineLayout line = across ? content.Add<RowLayout>() : content.Add<ColumnLayout>();
            line.Spacing = e.Take("spacing", 8f);
            line.ControlWidth = line.ControlHeight = true;
            (line.ExpandWidth, line.ExpandHeight) = (!across, across);
            group = line;
        }
        group.Padding = e.Take("padding", default(Padding));
        var fitter = content.Add<SizeFitter>();
        (fitter.Width, fitter.Height) = across ? (FitMode.Preferred, FitMode.None) : (FitMode.None, FitMode.Preferred);
        (scroll.Viewport, scroll.Content) = (view.Transform, content.Transform);
        if (!across)
            scroll.VerticalScrollbar = MakeScrollbar(it);
        e.Holder = content;
    }

    private static Scrollbar MakeScrollbar(SceneObject parent)
    {
        var bar = Child(parent, "Scrollbar");
        bar.Transform.SetAnchors(new(1, 0), new(1, 1));
        bar.Transform.Pivot = new(0, .5f);
        bar.Transform.SizeDelta = new(6, 0);
        bar.Transform.AnchoredPosition = new(8, 0);
        var scrollbar = bar.Add<Scrollbar>();
        scrollbar.IsVertical = true;
        var handle = MakeFace(FillingChild(bar, "Handle"), "scrollbar");
        (scrollbar.Handle, scrollbar.TargetGraphic) = (handle.Transform, handle);
        bar.Add<FadingScrollbar>();
        return scrollbar;
    }
}
