using System;
using System.Collections.Generic;
using Core;
using Core.UIScrollView;
using Engine;

namespace Mobu;

/// <summary>
/// Lets templates write a long list as &lt;List layout="grid" item-size="178 218"&gt;, with its cells inside, each marked by
/// item="id". What the list doesn't take of the attributes is set on its layout.
/// </summary>
internal static class ListWidget
{
    private static readonly Dictionary<string, Type> _layouts = new()
    {
        ["rows"] = typeof(VerticalLayout),
        ["grid"] = typeof(VerticalGridLayout),
        ["wide-grid"] = typeof(FlexWidthVerticalGridLayout),
        ["flow"] = typeof(VerticalGridLayout_MultiSize),
        ["few"] = typeof(VerticalGridLayout_UpgradeRuneFrom),
    };

    public static void Register()
    {
        Templates.Register("List", Make);
        Templates.RegisterAttribute("item", AddItem);
    }

    private static void Make(SceneObject it, WidgetElement element)
    {
        if (it.Get<ScrollRect>() == null)
        {
            it.Add<SmoothScrollRect>();
        }
        var scroll = ScrollWidget.Make(it, across: false);
        var name = element.Take("layout") ?? "rows";
        if (!_layouts.TryGetValue(name, out var layout))
        {
            throw new FormatException($"A list has no layout \"{name}\", only {string.Join(", ", _layouts.Keys)}.");
        }
        it.Add<ScrollView>().SetLayout((IContentLayout)it.Add(layout));
        element.Holder = scroll.Content.Owner;
    }

    /// <summary>Cells are placed from the upper left of the content; those of rows may fill its width.</summary>
    private static void AddItem(SceneObject it, string id)
    {
        var list = it.Parent?.GetAbove<ScrollView>(inactive: true) ?? throw new FormatException("An item stands in a list.");
        var rect = it.Transform;
        if (rect.AnchorMin.X == rect.AnchorMax.X)
        {
            rect.SetAnchors(new(0, 1), new(0, 1));
            rect.AnchoredPosition = rect.AnchoredPosition with { X = Math.Max(rect.AnchoredPosition.X, rect.Pivot.X * rect.Size.X) };
        }
        else
        {
            rect.SetAnchors(rect.AnchorMin with { Y = 1 }, rect.AnchorMax with { Y = 1 });
        }
        it.Active = false;
        list.AddTemplate(Templates.Own(new ItemTemplate { id = id, view = it.GetOrAdd<ScrollViewItem>() }));
    }
}
