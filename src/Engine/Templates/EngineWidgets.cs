/*
 * Builds the built-in widgets when a template names them. Register ties each tag name to a maker,
 * which gets the object and its WidgetElement, reads attributes with Take, and adds components and
 * child objects. The main components go on with GetOrAdd, so one that is already there is reused;
 * inner parts come from Child and FillingChild. Styles and colours are read from Theme.Current
 * while making. Only TabInk works on afterwards, recolouring a tab's label on each LateUpdate.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>The widgets that every template knows.</summary>
internal static partial class EngineWidgets
{
    /// <summary>
    /// Has to run before a template uses these names. The lambdas cover widgets that need a single
    /// component or a shared maker with another default, such as "panel" for a plain Face.
    /// </summary>
    public static void Register()
    {
        Templates.Register("Text", MakeText);
        Templates.Register("Icon", static (it, e) => MakeIcon(it, e.Take("icon") ?? "", FaceBelow(it)?.Ground ?? Ground.Indigo));
        Templates.Register("Image", static (it, e) => it.GetOrAdd<Image>());
        Templates.Register("Face", static (it, e) => MakeFace(it, e, "panel"));
        Templates.Register("HitArea", static (it, e) => it.GetOrAdd<HitArea>());
        Templates.Register("Button", MakeButton);
        Templates.Register("Row", static (it, e) => MakeLine(it.GetOrAdd<RowLayout>(), e));
        Templates.Register("Column", static (it, e) => MakeLine(it.GetOrAdd<ColumnLayout>(), e));
        Templates.Register("Scroll", MakeScroll);
        Templates.Register("Switch", MakeSwitch);
        Templates.Register("Tick", MakeTick);
        Templates.Register("Tab", MakeTab);
        Templates.Register("Slider", MakeSlider);
        Templates.Register("Bar", MakeBar);
        Templates.Register("Field", MakeField);
        Templates.Register("Dropdown", MakeDropdown);
    }

    /// <summary>
    /// The face passed as "on" only matters for the colour, and only when the text role has none of
    /// its own.
    /// </summary>
    public static Label MakeLabel(SceneObject it, string style, FaceStyle? on = null)
    {
        var label = it.GetOrAdd<Label>();
        Apply(label, Theme.Current.Text(style), on);
        return label;
    }

    private static void Apply(Label label, TextRole role, FaceStyle? on)
    {
        label.FontSize = role.Size;
        // LineHeight is a multiple of the font size: a role with a line of 40 and a size of 20
        // gives 2.
        label.LineHeight = role.Line / role.Size;
        label.Style = role.Style;
        // The role's own colour wins, then the ink of the face below, then cream for a text that
        // lies on no face.
        label.Color = role.Color ?? on?.Ink ?? Theme.Current.Color("cream");
        label.TakesHits = false;
    }

    /// <summary>
    /// Starts at the parent, so a face on the object itself doesn't count. It needs the object to
    /// be in the tree already; without a parent the result is null. Inactive faces count too.
    /// </summary>
    private static FaceStyle? FaceBelow(SceneObject it) => it.Parent?.GetAbove<Face>(inactive: true)?.Style;

    private static void MakeText(SceneObject it, WidgetElement e) => MakeLabel(it, e.Take("style") ?? "text", FaceBelow(it));

    /// <summary>
    /// The style argument is only the default; the element's "style" attribute replaces it.
    /// </summary>
    private static Face MakeFace(SceneObject it, WidgetElement e, string style)
    {
        var face = it.GetOrAdd<Face>();
        face.Style = Theme.Current.Face(e.Take("style") ?? style);
        return face;
    }

    private static SceneObject Child(SceneObject parent, string name)
    {
        var child = SceneObject.Detached(name);
        child.Transform.SetParent(parent.Transform, keepWorldPlace: false);
        return child;
    }

    /// <summary>
    /// The child stretches with its parent, so its offsets and SizeDelta work as insets and not as
    /// a size of its own.
    /// </summary>
    private static SceneObject FillingChild(SceneObject parent, string name)
    {
        var child = Child(parent, name);
        child.Transform.FillParent();
        return child;
    }

    /// <summary>A face with an icon and a text, side by side in the middle.</summary>
    private static void MakeButton(SceneObject it, WidgetElement e)
    {
        // Default size for a button with text; an icon alone replaces it with a square of 48
        // below.
        it.Transform.SizeDelta = new(180, 52);
        var face = MakeFace(it, e, "second");
        it.GetOrAdd<Button>();
        var (icon, text, term) = (e.Take("icon"), e.Take("text"), e.Take("term"));
        // The label's style has its own attribute because "style" already names the button's face.
        string textStyle = e.Take("text-style") ?? "button";
        float iconSize = e.Take("icon-size", 26f);
        // There are four cases: an icon alone, a text or term alone, both side by side in a row,
        // or neither, which leaves a bare face without children.
        if (icon is not null && text is null && term is null)
        {
            it.Transform.SizeDelta = new(48, 48);
            MakeIcon(Child(it, "Icon"), icon, face.Style.Ground, iconSize);
            return;
        }
        if (icon is null)
        {
            if (text is not null || term is not null)
                SetText(MakeButtonLabel(FillingChild(it, "Text")), margin: 12);
            return;
        }
        var row = FillingChild(it, "Row").Add<RowLayout>();
        (row.ChildAlignment, row.Spacing, row.ControlWidth) = (Alignment.MiddleCenter, 8, true);
        var picture = MakeIcon(Child(row.Owner, "Icon"), icon, face.Style.Ground, iconSize);
        var element = picture.Owner.Add<LayoutElement>();
        // The row controls its children's widths, so the icon has to state its width or the layout
        // wouldn't know to keep it at iconSize.
        element.PreferredWidth = element.MinWidth = iconSize;
        var label = Child(row.Owner, "Text");
        label.Transform.SizeDelta = new(0, 30);
        SetText(MakeButtonLabel(label), margin: 0);

        Label MakeButtonLabel(SceneObject owner)
        {
            var made = MakeLabel(owner, textStyle, face.Style);
            made.Align = TextAlign.Center;
            return made;
        }

        void SetText(Label made, float margin)
        {
            // The text is set before the term is applied, so the term's handler has the last word.
            // When no "term" attribute is registered, the text stays.
            made.Text = text ?? "";
            if (term is not null && Templates.Attributes.TryGetValue("term", out var apply))
                apply(made.Owner, term);
            // Only the label that fills the button gets a margin: 12 on each side of a 180 wide
            // button leaves 156 for the text. In the row the layout places the label, and these
            // offsets would overwrite its size.
            if (margin > 0)
                (made.Transform.OffsetMin, made.Transform.OffsetMax) = (new(margin, 0), new(-margin, 0));
        }
    }

    private static Icon MakeIcon(SceneObject it, string name, Ground ground, float size = 28)
    {
        // An empty name is allowed, since the Icon widget passes one when the attribute is absent.
        // An unknown name stops the template with a suggestion.
        if (name.Length > 0 && Icons.Find(name) is null)
            throw new FormatException($"there is no icon \"{name}\".{TemplateNames.Suggest(name, Icons.Names)}");
        var icon = it.GetOrAdd<Icon>();
        (icon.Name, icon.Ground, icon.TakesHits) = (name, ground, false);
        icon.Transform.SizeDelta = new(size, size);
        return icon;
    }

    /// <summary>
    /// Serves Row and Column alike; the type of the line picks the defaults. One attribute sets
    /// both ControlWidth and ExpandWidth, true for a column and false for a row.
    /// </summary>
    private static void MakeLine(LineLayout line, WidgetElement e)
    {
        // What a template puts into a row usually follows its texts.
        line.ControlWidth = line.ExpandWidth = e.Take("control-width", line is ColumnLayout);
        line.ControlHeight = e.Take("control-height", false);
        line.ChildAlignment = e.Take("align", line is RowLayout ? Alignment.MiddleLeft : Alignment.UpperLeft);
        // Without "fit" no fitter is added. "width" and "height" fit one axis, "both" fits the
        // two, and any other word leaves both at None.
        if (e.Take("fit") is { } fit)
        {
            var fitter = line.Owner.Add<SizeFitter>();
            fitter.Width = fit is "width" or "both" ? FitMode.Preferred : FitMode.None;
            fitter.Height = fit is "height" or "both" ? FitMode.Preferred : FitMode.None;
        }
    }

    /// <summary>A view whose content grows with its children.</summary>
    private static void MakeScroll(SceneObject it, WidgetElement e)
    {
        bool across = e.Take("direction") == "horizontal";
        var content = ScrollWidget.Make(it, across).Content!.Owner;
        LayoutGroup group;
        // Given "columns" the children lie in a grid with a fixed cell size; otherwise they form
        // one line along the scroll direction. A count that isn't a number throws in int.Parse.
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
            // Children stretch across the scroll direction: in width when it scrolls down, in
            // height when it scrolls sideways.
            line.ControlWidth = line.ExpandWidth = !across;
            line.ExpandHeight = across;
            line.ControlHeight = e.Take("control-height", across);
            group = line;
        }
        group.Padding = e.Take("padding", default(Padding));
        // The content grows only along the scroll direction; the other axis is left to the view.
        var fitter = content.Add<SizeFitter>();
        (fitter.Width, fitter.Height) = across ? (FitMode.Preferred, FitMode.None) : (FitMode.None, FitMode.Preferred);
        // Points the element at the content, so that its children go there and not beside it in
        // the view.
        e.Holder = content;
    }

    private static void MakeSwitch(SceneObject it, WidgetElement e)
    {
        it.Transform.SizeDelta = new(54, 32);
        MakeFace(it, e, "track");
        var toggle = it.GetOrAdd<Toggle>();
        toggle.ShowsState = false;
        // Neither knob moves. This one belongs to the off state; the "On" face fills the switch
        // above it and brings a second knob on the right.
        MakeKnob(it, 0);
        var on = FillingChild(it, "On").Add<Face>();
        (on.Style, on.TakesHits) = (Theme.Current.Face("track-on"), false);
        toggle.Mark = on;
        MakeKnob(on.Owner, 1);

        static void MakeKnob(SceneObject parent, float side)
        {
            var knob = Child(parent, "Knob").Add<Face>();
            (knob.Style, knob.TakesHits) = (Theme.Current.Face("knob"), false);
            knob.Transform.SizeDelta = new(26, 26);
            knob.Transform.SetAnchors(new(side, .5f), new(side, .5f));
            // Measured inwards from the side's edge. With a centred pivot a 26 wide knob at 16
            // leaves a gap of 3, the same as above and below it in a height of 32.
            knob.Transform.AnchoredPosition = new(side == 0 ? 16 : -16, 0);
        }
    }

    private static void MakeTick(SceneObject it, WidgetElement e)
    {
        it.Transform.SizeDelta = new(30, 30);
        MakeFace(it, e, "tick");
        var toggle = it.GetOrAdd<Toggle>();
        toggle.ShowsState = false;
        var on = FillingChild(it, "On").Add<Face>();
        (on.Style, on.TakesHits) = (Theme.Current.Face("tick-on"), false);
        // The check takes its ground from the face it lies on, the "On" one, not from the box
        // below.
        MakeIcon(Child(on.Owner, "Icon"), "check", on.Style.Ground, 20);
        toggle.Mark = on;
    }

    /// <summary>A text on a strip that lies on cream paper while it is chosen.</summary>
    private static void MakeTab(SceneObject it, WidgetElement e)
    {
        it.Transform.SizeDelta = new(140, 48);
        // A tab has no face of its own while it isn't chosen, so the hit area is what receives the
        // pointer.
        it.GetOrAdd<HitArea>();
        var toggle = it.GetOrAdd<Toggle>();
        toggle.ShowsState = false;
        var on = FillingChild(it, "On").Add<Face>();
        (on.Style, on.TakesHits) = (Theme.Current.Face(e.Take("style") ?? "tab"), false);
        toggle.Mark = on;
        // Made after the "On" face so that the text comes later among the children than the paper
        // it lies on. It gets no face here because TabInk sets its colour.
        var label = MakeLabel(FillingChild(it, "Text"), "tab");
        label.Align = TextAlign.Center;
        label.Text = e.Take("text") ?? "";
        if (e.Take("term") is { } term && Templates.Attributes.TryGetValue("term", out var apply))
            apply(label.Owner, term);
        // Added last, when the toggle and the label that it looks for both exist.
        it.GetOrAdd<TabInk>();
    }

    private static void MakeSlider(SceneObject it, WidgetElement e)
    {
        it.Transform.SizeDelta = new(240, 28);
        it.GetOrAdd<HitArea>();
        var slider = it.GetOrAdd<Slider>();
        var track = FillingChild(it, "Track").Add<Face>();
        track.Style = Theme.Current.Face("track");
        (track.Transform.OffsetMin, track.Transform.OffsetMax) = (new(0, 9), new(0, -9));
        var fill = FillingChild(track.Owner, "Fill").Add<Face>();
        fill.Style = Theme.Current.Face("track-on");
        var knob = Child(it, "Knob").Add<Face>();
        knob.Style = Theme.Current.Face("slider-knob");
        knob.Transform.SetAnchors(new(0, .5f), new(0, .5f));
        knob.Transform.SizeDelta = new(28, 28);
        // The parts take no hits, so the pointer reaches the hit area of the slider itself.
        track.TakesHits = fill.TakesHits = knob.TakesHits = false;
        (slider.Fill, slider.Knob, slider.TargetGraphic) = (fill.Transform, knob.Transform, knob);
    }

    /// <summary>A slider that shows a value and can't be moved.</summary>
    private static void MakeBar(SceneObject it, WidgetElement e)
    {
        // Shares the Slider component but gets no knob and isn't interactable. "style" is for the
        // track and "fill-style" for the fill.
        it.Transform.SizeDelta = new(240, 12);
        var track = MakeFace(it, e, "track");
        var slider = it.GetOrAdd<Slider>();
        (slider.ShowsState, slider.Interactable, track.TakesHits) = (false, false, false);
        var fill = FillingChild(it, "Fill").Add<Face>();
        (fill.Style, fill.TakesHits) = (Theme.Current.Face(e.Take("fill-style") ?? "track-on"), false);
        slider.Fill = fill.Transform;
    }

    private static void MakeField(SceneObject it, WidgetElement e)
    {
        it.Transform.SizeDelta = new(320, 46);
        var face = MakeFace(it, e, "field");
        // Both labels are children that fill the field. The placeholder's style depends on the
        // ground of the face, so it suits cream as well as other grounds.
        var field = it.GetOrAdd<InputField>();
        (field.Label, field.Placeholder) = (MakeLine("Text", "text"), MakeLine("Placeholder", face.Style.Ground == Ground.Cream ? "placeholder-on-cream" : "placeholder"));
        field.CaretColor = face.Style.In(FaceState.Pressed).Rim;
        field.Placeholder.Text = e.Take("placeholder") ?? "";
        if (e.Take("placeholder-term") is { } term && Templates.Attributes.TryGetValue("term", out var apply))
            apply(field.Placeholder.Owner, term);

        Label MakeLine(string name, string style)
        {
            var label = MakeLabel(FillingChild(it, name), style, face.Style);
            // The label is stretched, so a negative SizeDelta shrinks it: twice the margins in
            // total, one on each side.
            label.Transform.SizeDelta = -2 * InputField.Margins;
            return label;
        }
    }
}

/// <summary>Gives a tab's text the ink of the paper below it.</summary>
internal sealed class TabInk : Component
{
    /// <summary>
    /// Looked up once in Created; while either one is missing, LateUpdate does nothing.
    /// </summary>
    private Toggle? toggle;
    private Label? label;

    protected override void Created() => (toggle, label) = (Get<Toggle>(), GetBelow<Label>(inactive: true));

    protected override void LateUpdate()
    {
        // Being chosen wins over being hovered, so a chosen tab keeps its ink under the pointer.
        if (toggle is not null && label is not null)
            label.Color = Theme.Current.Color(toggle.IsOn ? "ink" : toggle.State == FaceState.Hovered ? "cream" : "lilac");
    }
}
