using System;
using System.Linq;

namespace Engine;

/// <summary>The widgets that every template knows. A class that the template names in place of a widget's own control is used as it is.</summary>
internal static partial class EngineWidgets
{
    /// <summary>What an element may change of its face's style.</summary>
    private static readonly string[] FaceChanges = ["paper", "corner", "thickness", "edge", "shadow", "rim", "rim-width", "ring", "ink", "ground"];

    public static void Register()
    {
        Templates.Register("Text", MakeText);
        Templates.Register("Icon", static (it, e) => MakeIcon(it, e.Take("icon") ?? ""));
        Templates.Register("Image", static (it, _) => it.GetOrAdd<Image>());
        Templates.Register("Face", static (it, e) => MakeFace(it, e, "panel"));
        Templates.Register("Blur", MakeBlur);
        Templates.Register("Oval", static (it, _) => it.GetOrAdd<Oval>());
        Templates.Register("HitArea", static (it, _) => it.GetOrAdd<HitArea>());
        Templates.Register("Badge", MakeBadge);
        Templates.Register("Flag", MakeFlag);
        Templates.Register("Tag", static (it, e) => MakeTag(it, e, "good", "flag", height: 24, edge: 9));
        Templates.Register("Button", MakeButton);
        Templates.Register("Switch", MakeSwitch);
        Templates.Register("Tick", static (it, e) => MakeTick(it, e, isRound: false));
        Templates.Register("Choice", static (it, e) => MakeTick(it, e, isRound: true));
        Templates.Register("Tabs", MakeTabs);
        Templates.Register("Tab", MakeTab);
        Templates.Register("Chip", MakeChip);
        Templates.Register("Slider", MakeSlider);
        Templates.Register("Bar", MakeBar);
        Templates.Register("Field", MakeField);
        Templates.Register("Dropdown", MakeDropdown);
        Templates.Register("Row", static (it, e) => MakeLine(it, it.GetOrAdd<RowLayout>(), e));
        Templates.Register("Column", static (it, e) => MakeLine(it, it.GetOrAdd<ColumnLayout>(), e));
        Templates.Register("Scroll", MakeScroll);
    }

    /// <summary>Gives the paper, the text or the icon that a used template brought another look.</summary>
    public static void Restyle(SceneObject it, WidgetElement e)
    {
        if (it.Get<Face>() is { } face)
        {
            Dress(face, e, e.Take("style") is { } paper ? Theme.Current.Face(paper) : face.Style);
        }
        else if (it.Get<Label>() is { } label && e.Take("style") is { } style)
        {
            Apply(label, style);
        }
        if (it.Get<Icon>() is { } icon && e.Take("icon") is { } name)
        {
            icon.Name = Known(name);
        }
    }

    private static Label MakeLabel(SceneObject it, string style)
    {
        var label = it.GetOrAdd<Label>();
        label.TakesHits = false;
        Apply(label, style);
        return label;
    }

    private static void Apply(Label label, string style)
    {
        var role = Theme.Current.Text(style);
        label.FontSize = role.Size;
        label.LineHeight = role.Line / role.Size;
        label.Style = role.Style;
        label.Role = role;
        label.Color = role.ColorOn(FaceOf(label.Owner));
    }

    /// <summary>The paper that an object lies on.</summary>
    private static FaceStyle? FaceOf(SceneObject it) => it.Parent?.GetAbove<Face>(inactive: true)?.Worn;

    private static void MakeText(SceneObject it, WidgetElement e)
    {
        Write(MakeLabel(it, e.Take("style") ?? "text"), e);
        KeepSize(it, e.Has("w"), height: false);
    }

    /// <summary>Writes the text as it stands in the template, or the one that its term names.</summary>
    private static Label Write(Label label, WidgetElement e, string text = "text", string term = "term")
    {
        label.Text = e.Take(text) ?? "";
        if (e.Take(term) is { } key)
        {
            Templates.Apply("term", label.Owner, key);
        }
        return label;
    }

    private static bool HasText(WidgetElement e) => e.Has("text") || e.Has("term");

    private static Icon MakeIcon(SceneObject it, string name, float size = 28)
    {
        var icon = it.GetOrAdd<Icon>();
        (icon.Name, icon.Ground, icon.TakesHits) = (Known(name), FaceOf(it)?.Ground ?? Ground.Indigo, false);
        icon.Transform.SizeDelta = new(size, size);
        return icon;
    }

    /// <summary>None at all is well: code will tell it.</summary>
    private static string Known(string icon) =>
        icon.Length == 0 || Icons.Find(icon) is not null ? icon : throw new FormatException($"there is no icon \"{icon}\".{TemplateNames.Suggest(icon, Icons.Names)}");

    private static Face MakeFace(SceneObject it, string style)
    {
        var face = it.GetOrAdd<Face>();
        face.Style = Theme.Current.Face(style);
        return face;
    }

    /// <summary>The face of a widget in the style that its element names, with the changes that stand there.</summary>
    private static Face MakeFace(SceneObject it, WidgetElement e, string style)
    {
        var face = MakeFace(it, e.Take("style") ?? style);
        Dress(face, e, face.Style);
        return face;
    }

    private static void Dress(Face face, WidgetElement e, FaceStyle style)
    {
        // A component with a field of that name means the field.
        var others = face.Owner.Components.Where(c => c != face).SelectMany(c => TemplateClasses.MembersOf(c.GetType())).ToList();
        var changes = FaceChanges.Where(name => e.Has(name) && !others.Exists(m => TemplateNames.AreSame(m.Name, name))).Select(name => (name, e.Take(name)!)).ToList();
        face.Style = changes.Count == 0 ? style : Theme.Current.Vary(style, changes);
    }

    /// <summary>A face that only shows something of the control below it.</summary>
    private static Face MakePart(SceneObject parent, string name, string style)
    {
        var face = MakeFace(FillingChild(parent, name), style);
        (face.TakesHits, face.FollowsState) = (false, true);
        return face;
    }

    /// <summary>The screen behind a popup: out of focus, and the deeper in the night the larger its shade is.</summary>
    private static void MakeBlur(SceneObject it, WidgetElement e)
    {
        it.Transform.FillParent();
        float light = 1 - e.Take("shade", .8f);
        var image = it.GetOrAdd<Image>();
        (image.Material, image.Color) = (new(Effects.Blur), new(light, light, light));
    }

    private static SceneObject Child(SceneObject parent, string name)
    {
        var child = SceneObject.Detached(name);
        child.Transform.SetParent(parent.Transform, keepWorldPlace: false);
        return child;
    }

    private static SceneObject FillingChild(SceneObject parent, string name)
    {
        var child = Child(parent, name);
        child.Transform.FillParent();
        return child;
    }
}
