/*
 * Builds the widgets that hold a value: a slider, a bar that only shows one, and a text field.
 * Slider and bar both rest on the Slider component and hand it the parts it works with. The field
 * first works out the room to leave at both ends, then places its text and its placeholder in the
 * same space.
 */
namespace Engine;

internal static partial class EngineWidgets
{
    private static void MakeSlider(SceneObject it, WidgetElement e)
    {
        it.Transform.SizeDelta = new(240, 28);
        // The track, fill and knob take no hits, so this gives the pointer something to meet.
        it.GetOrAdd<HitArea>();
        var slider = it.GetOrAdd<Slider>();
        var track = MakePart(it, "Track", "track");
        (track.Transform.OffsetMin, track.Transform.OffsetMax) = (new(0, 9), new(0, -9));
        // Lies inside the track, whose offsets leave it 10 of the slider's 28 units in height.
        var fill = MakePart(track.Owner, "Fill", "track-on");
        var knob = MakePart(it, "Knob", "slider-knob");
        knob.Transform.SetAnchors(new(0, .5f), new(0, .5f));
        knob.Transform.SizeDelta = new(28, 28);
        knob.Add<GrownWhilePressed>();
        (slider.Fill, slider.Knob, slider.TargetGraphic) = (fill.Transform, knob.Transform, knob);
    }

    /// <summary>A slider that shows a value and can't be moved.</summary>
    private static void MakeBar(SceneObject it, WidgetElement e)
    {
        it.Transform.SizeDelta = new(240, 12);
        MakeFace(it, e, "track").TakesHits = false;
        var slider = it.GetOrAdd<Slider>();
        (slider.ShowsState, slider.Interactable) = (false, false);
        slider.Fill = MakePart(it, "Fill", e.Take("fill-style") ?? "track-on").Transform;
    }

    private static void MakeField(SceneObject it, WidgetElement e)
    {
        it.Transform.SizeDelta = new(320, 46);
        // Comes first because both labels look for their colour on this face, and the caret takes
        // the rim of its pressed state.
        var face = MakeFace(it, e, "field");
        var field = it.GetOrAdd<InputField>();
        // The room before and after the text. With room-beside="12", a "search" icon and
        // room-behind="30", before.X becomes 12 + 28 = 40 and after.X 12 + 30 = 42.
        var before = InputField.Margins with { X = e.Take("room-beside", InputField.Margins.X) };
        var after = before;
        if (e.Take("icon") is { } name)
        {
            // An icon that says what belongs into the field stands before it, one that tells of its text behind it.
            bool first = e.Take("icon-first", name == "search");
            var icon = MakeIcon(Child(it, "Icon"), name, 20);
            icon.Tone = e.Take<Color?>("icon-tone", null);
            icon.Transform.SetAnchors(new(first ? 0 : 1, .5f), new(first ? 0 : 1, .5f));
            icon.Transform.AnchoredPosition = new(first ? 24 : -24, 0);
            (first ? ref before : ref after).X += 28;
        }
        // For what the template lays over its end.
        after.X += e.Take("room-behind", 0f);
        var align = e.Take("align", TextAlign.Left);
        (field.Label, field.Placeholder) = (MakeLine("Text", e.Take("text-style") ?? "text"), Write(MakeLine("Placeholder", "placeholder"), e, "placeholder", "placeholder-term"));
        field.CaretColor = face.Worn.In(FaceState.Pressed).Rim;

        // Uses before, after and align as they stand at the call, so they must be final by then.
        Label MakeLine(string name, string style)
        {
            var label = MakeLabel(FillingChild(it, name), style);
            (label.Transform.OffsetMin, label.Transform.OffsetMax) = (before, -after);
            label.Align = align;
            return label;
        }
    }
}
