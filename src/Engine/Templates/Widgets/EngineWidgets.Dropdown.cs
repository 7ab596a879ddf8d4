/*
 * Builds the dropdown widget: a face with a caption and an arrow, and below it a hidden list with
 * one row in a scroll view. MakeDropdown fills the options and passes the number of rows to
 * MakeDropdownList, which ends with MakeDropdownRow. A paper is made before the text on it,
 * because a label looks for its colour on the face above it at the moment it is made.
 */
using System;

namespace Engine;

internal static partial class EngineWidgets
{
    /// <summary>
    /// Shared by the row and the list's height, so that the list shows whole rows: 5 rows make 220.
    /// </summary>
    private const float RowHeight = 44;

    /// <summary>The choice with a "down" icon, and below it the list that opens.</summary>
    private static void MakeDropdown(SceneObject it, WidgetElement e)
    {
        it.Transform.SizeDelta = new(240, 48);
        MakeFace(it, e.Take("style") ?? "second");
        var dropdown = it.GetOrAdd<Dropdown>();
        // Empty entries are dropped, so "a||b" gives two options.
        foreach (string text in (e.Take("options") ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries))
        {
            dropdown.Options.Add(new() { Text = text });
        }

        dropdown.Caption = MakeLabel(FillingChild(it, "Text"), "text");
        dropdown.Caption.Wrap = false;
        (dropdown.Caption.Transform.OffsetMin, dropdown.Caption.Transform.OffsetMax) = (new(16, 0), new(-44, 0));
        var arrow = MakeIcon(Child(it, "Icon"), "down", 22).Transform;
        arrow.SetAnchors(new(1, .5f), new(1, .5f));
        arrow.AnchoredPosition = new(-26, 0);
        dropdown.Template = MakeDropdownList(it, e.Take("rows-shown", 5));
    }

    private static Transform MakeDropdownList(SceneObject parent, int rows)
    {
        var list = Child(parent, "Template");
        // Hidden from the start; FaceOf searches inactive objects too, so the labels inside still
        // find their paper.
        list.Active = false;
        list.Transform.SetAnchors(new(0, 0), new(1, 0));
        list.Transform.Pivot = new(.5f, 1);
        // The anchors span the control's width, so -12 makes the list narrower by 12: 228 below a
        // control of 240. The paper adds the 12 again.
        list.Transform.SizeDelta = new(-12, rows * RowHeight);
        list.Transform.AnchoredPosition = new(0, -14);

        // The rows fill the list's rectangle, so its height counts rows; the paper is a little larger.
        MakeFace(FillingChild(list, "Paper"), "list").Transform.SizeDelta = new(12, 12);

        var scroll = ScrollWidget.Make(list, across: false);
        scroll.Movement = ScrollMovement.Clamped;
        var mask = scroll.Viewport!.Owner.Get<RectMask>()!;
        (mask.Corner, mask.Margin) = (16, new(6, 6, 5, 5));
        scroll.VerticalScrollbar!.Transform.AnchoredPosition = new(-5, 0);
        (scroll.ScrollbarVisibility, scroll.ScrollbarSpacing) = (ScrollbarVisibility.AutoHideAndExpand, 6);
        var content = scroll.Content!.Owner;
        var column = content.Add<ColumnLayout>();
        column.ControlWidth = column.ExpandWidth = true;
        // Lets the content grow with its rows; what goes beyond the list's height is reached by
        // scrolling.
        content.Add<SizeFitter>().Height = FitMode.Preferred;
        MakeDropdownRow(Child(content, "Item"));
        return list.Transform;
    }

    private static void MakeDropdownRow(SceneObject it)
    {
        it.Transform.SizeDelta = new(0, RowHeight);
        var row = it.Add<DropdownRow>();
        row.Picture = FillingChild(it, "Picture").Add<Image>();
        row.Picture.TakesHits = false;
        var paper = MakeFace(FillingChild(it, "Paper"), "option");
        (row.OffStyle, row.OnStyle, row.TargetGraphic) = (paper.Style, Theme.Current.Face("option-on"), paper);
        row.Caption = MakeLabel(FillingChild(paper.Owner, "Text"), "tab");
        row.Caption.Wrap = false;
        (row.Caption.Transform.OffsetMin, row.Caption.Transform.OffsetMax) = (new(14, 0), new(-18, 0));
    }
}
