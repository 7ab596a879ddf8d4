using System.Numerics;

namespace Engine;

internal static partial class EngineWidgets
{
    /// <summary>A face with an icon and a text, side by side in the middle.</summary>
    private static void MakeButton(SceneObject it, WidgetElement e)
    {
        string? icon = e.Take("icon");
        bool hasText = HasText(e);
        bool onlyIcon = icon is not null && !hasText;
        it.Transform.SizeDelta = onlyIcon ? new(48, 48) : new(180, 52);
        MakeFace(it, e, onlyIcon ? "icon" : "second");
        it.GetOrAdd<Button>();
        var (iconSize, tone) = (e.Take("icon-size", 26f), e.Take<Color?>("icon-tone", null));
        string textStyle = e.Take("text-style") ?? "button";
        if (onlyIcon)
        {
            MakeIcon(Child(it, "Icon"), icon!, iconSize).Tone = tone;
        }
        else if (icon is null && hasText)
        {
            Write(MakeCentered(FillingChild(it, "Text"), textStyle), e).Transform.SizeDelta = new(-24, 0);
        }
        else if (icon is not null)
        {
            var row = MakeMiddle(FillingChild(it, "Row"), 8);
            var picture = MakeIcon(Child(row.Owner, "Icon"), icon, iconSize);
            picture.Tone = tone;
            MakeFixed(picture.Transform);
            Write(MakeCentered(Child(row.Owner, "Text"), textStyle), e);
        }
    }

    private static Label MakeCentered(SceneObject it, string style)
    {
        var label = MakeLabel(it, style);
        label.Align = TextAlign.Center;
        return label;
    }

    /// <summary>A row in the middle of its room, in which texts are as wide as they are long.</summary>
    private static RowLayout MakeMiddle(SceneObject it, float spacing = 0, float edge = 0)
    {
        var row = it.GetOrAdd<RowLayout>();
        (row.ChildAlignment, row.Spacing, row.Padding) = (Alignment.MiddleCenter, spacing, new(edge, edge, 0, 0));
        row.ControlWidth = row.ControlHeight = true;
        return row;
    }

    private static void MakeFixed(Transform it)
    {
        var element = it.Owner.GetOrAdd<LayoutElement>();
        (element.MinWidth, element.MinHeight) = (it.SizeDelta.X, it.SizeDelta.Y);
    }

    /// <summary>A number over the upper right corner of what it belongs to, or a dot when it has none.</summary>
    private static void MakeBadge(SceneObject it, WidgetElement e)
    {
        MakeMark(it, new(1, 1), new(-3, -3));
        if (HasText(e))
        {
            MakeTag(it, e, "badge", "badge", height: 27, edge: 8);
        }
        else
        {
            it.Transform.SizeDelta = new(12, 12);
            MakeFace(it, e.Take("style") ?? "dot").TakesHits = false;
        }
    }

    /// <summary>A word over the upper edge of what it belongs to.</summary>
    private static void MakeFlag(SceneObject it, WidgetElement e)
    {
        MakeMark(it, new(.5f, 1), default);
        MakeTag(it, e, "new", "flag", height: 26, edge: 12);
    }

    private static void MakeMark(SceneObject it, Vector2 anchor, Vector2 place)
    {
        it.Transform.SetAnchors(anchor, anchor);
        it.Transform.AnchoredPosition = place;
        it.GetOrAdd<LayoutElement>().IgnoresLayout = true;
    }

    /// <summary>As wide as its text, and no narrower than high.</summary>
    private static void MakeTag(SceneObject it, WidgetElement e, string style, string textStyle, float height, float edge)
    {
        it.Transform.SizeDelta = new(height, height);
        MakeFace(it, e, style).TakesHits = false;
        MakeMiddle(it, edge: edge);
        it.GetOrAdd<LayoutElement>().MinWidth = height;
        it.GetOrAdd<SizeFitter>().Width = FitMode.Preferred;
        KeepSize(it, width: false, height: true);
        Write(MakeCentered(Child(it, "Text"), textStyle), e);
    }
}
