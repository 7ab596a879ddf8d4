namespace Engine;

internal static partial class EngineWidgets
{
    /// <summary>A toggle whose face changes its style. One below a group belongs to it.</summary>
    private static Toggle MakeToggle(SceneObject it, string off, string on)
    {
        MakeFace(it, off);
        var toggle = it.GetOrAdd<Toggle>();
        (toggle.OffStyle, toggle.OnStyle) = (Theme.Current.Face(off), Theme.Current.Face(on));
        toggle.Group = it.GetAbove<ToggleGroup>(inactive: true);
        return toggle;
    }

    private static void MakeSwitch(SceneObject it, WidgetElement e)
    {
        it.Transform.SizeDelta = new(54, 32);
        string style = e.Take("style") ?? "switch";
        MakeToggle(it, style, style + "-on");
        var knob = MakePart(it, "Knob", "knob");
        knob.Transform.SizeDelta = new(26, 26);
        knob.Add<SwitchKnob>();
    }

    /// <summary>A box with a tick, or a round one with a dot for one choice of several.</summary>
    private static void MakeTick(SceneObject it, WidgetElement e, bool isRound)
    {
        it.Transform.SizeDelta = new(30, 30);
        string style = e.Take("style") ?? (isRound ? "choice" : "tick-box");
        var toggle = MakeToggle(it, style, style + "-on");
        if (!isRound)
        {
            toggle.Mark = MakeIcon(Child(it, "Mark"), "check", 20);
        }
        else
        {
            toggle.Mark = MakePart(it, "Mark", "choice-dot");
            toggle.Mark.Transform.SizeDelta = new(-18, -18);
        }
    }

    /// <summary>A strip of tabs, as wide as they are; one of them is chosen.</summary>
    private static void MakeTabs(SceneObject it, WidgetElement e)
    {
        it.Transform.SizeDelta = new(0, 56);
        MakeFace(it, e.Take("style") ?? "tabs");
        it.GetOrAdd<ToggleGroup>();
        var row = it.GetOrAdd<RowLayout>();
        row.Padding = new(4, 4, 4, 5);
        row.ControlWidth = row.ControlHeight = row.ExpandHeight = true;
        it.GetOrAdd<SizeFitter>().Width = FitMode.Preferred;
        KeepSize(it, width: false, height: true);
    }

    /// <summary>A text on a strip that lies on cream paper while it is chosen.</summary>
    private static void MakeTab(SceneObject it, WidgetElement e)
    {
        it.Transform.SizeDelta = new(0, 45);
        MakeToggle(it, "tab-off", e.Take("style") ?? "tab");
        MakeMiddle(it, edge: 22);
        it.GetOrAdd<SizeFitter>().Width = FitMode.Preferred;
        KeepSize(it, width: false, height: true);
        Write(MakeCentered(Child(it, "Text"), "tab"), e);
    }

    /// <summary>A small choice of a filter: a class, a rarity or a word.</summary>
    private static void MakeChip(SceneObject it, WidgetElement e)
    {
        it.Transform.SizeDelta = new(HasText(e) ? 0 : 46, 46);
        string style = e.Take("style") ?? "chip";
        MakeToggle(it, style, style + "-on");
        if (e.Take("icon") is { } icon)
        {
            MakeIcon(Child(it, "Icon"), icon);
        }
        if (!HasText(e))
        {
            return;
        }
        MakeMiddle(it, edge: 18);
        it.GetOrAdd<SizeFitter>().Width = FitMode.Preferred;
        KeepSize(it, width: false, height: true);
        Write(MakeCentered(Child(it, "Text"), "text"), e);
    }
}
