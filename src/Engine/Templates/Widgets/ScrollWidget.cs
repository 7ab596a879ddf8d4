using System.Numerics;

namespace Engine;

/// <summary>The parts that every scrolled view has.</summary>
public static class ScrollWidget
{
    /// <summary>Room around a list for the shadows of its rows, and for flags over the uppermost ones.</summary>
    public static readonly Padding Shadows = new(24, 24, 14, 0);

    /// <summary>Adds a view with a mask, an empty content at its upper left, and a bar beside a view that goes up and down.</summary>
    public static ScrollRect Make(SceneObject it, bool across)
    {
        it.GetOrAdd<HitArea>();
        var scroll = it.GetOrAdd<ScrollRect>();
        (scroll.Horizontal, scroll.Vertical) = (across, !across);
        var view = Child(it, "Viewport");
        view.FillParent();
        view.Owner.Add<RectMask>().Margin = Shadows;
        var content = Child(view.Owner, "Content");
        content.Pivot = new(0, 1);
        content.SetAnchors(new(0, across ? 0 : 1), new(across ? 0 : 1, 1));
        content.SizeDelta = Vector2.Zero;
        (scroll.Viewport, scroll.Content) = (view, content);
        if (!across)
        {
            scroll.VerticalScrollbar = MakeScrollbar(it);
        }
        return scroll;
    }

    private static Scrollbar MakeScrollbar(SceneObject parent)
    {
        var bar = Child(parent, "Scrollbar");
        bar.SetAnchors(new(1, 0), new(1, 1));
        bar.Pivot = new(0, .5f);
        bar.SizeDelta = new(6, 0);
        bar.AnchoredPosition = new(8, 0);
        var scrollbar = bar.Owner.Add<Scrollbar>();
        scrollbar.IsVertical = scrollbar.Fades = true;
        var handle = Child(bar.Owner, "Handle");
        handle.FillParent();
        var face = handle.Owner.Add<Face>();
        face.Style = Theme.Current.Face("scrollbar");
        (scrollbar.Handle, scrollbar.TargetGraphic) = (handle, face);
        bar.Owner.Add<FadingScrollbar>();
        return scrollbar;
    }

    private static Transform Child(SceneObject parent, string name)
    {
        var child = SceneObject.Detached(name).Transform;
        child.SetParent(parent.Transform, keepWorldPlace: false);
        return child;
    }
}
