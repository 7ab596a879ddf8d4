using System;
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>
/// Rows of equal views. A screen keeps one list for each row: its views are used again, what is missing is copied from a
/// hidden template, what is too much is hidden and waits.
/// </summary>
public static partial class Utils
{
    private const string NumberMark = "__(";

    /// <param name="template">A view or object that stands in the row and only serves to be copied.</param>
    public static void ShowCachedViews<TData, TView>(TView template, IReadOnlyList<TData> datas, List<TView> cacheViews, Action<TView, TData> setupFunc)
        where TView : Destroyable =>
        Show(template, datas, cacheViews ?? [], 0, setupFunc);

    /// <summary>Shows further items behind those that are shown.</summary>
    public static void ShowCachedViewsAppend<TData, TView>(TView template, IReadOnlyList<TData> datas, List<TView> cacheViews, Action<TView, TData> setupFunc)
        where TView : Destroyable
    {
        cacheViews ??= [];
        var firstHidden = cacheViews.FindIndex(view => !view.ObjectOf().Active);
        Show(template, datas, cacheViews, firstHidden < 0 ? cacheViews.Count : firstHidden, setupFunc);
    }

    /// <summary>"Cell(Clone)__(3)": tutorials find a view by its place in the row.</summary>
    public static void AddNumberToName(Destroyable view, int number)
    {
        var target = view.ObjectOf();
        var end = target.Name.IndexOf(NumberMark, StringComparison.Ordinal);
        target.Name = $"{(end < 0 ? target.Name : target.Name[..end])}{NumberMark}{number})";
    }

    private static void Show<TData, TView>(TView template, IReadOnlyList<TData> datas, List<TView> views, int start, Action<TView, TData> setup)
        where TView : Destroyable
    {
        template.SafeActive(false);
        var count = datas?.Count ?? 0;
        for (var i = 0; i < count; i++)
        {
            if (start + i == views.Count)
            {
                views.Add(Copy(template));
            }
            var view = views[start + i];
            AddNumberToName(view, i);
            view.SafeActive(true);
            setup?.Invoke(view, datas[i]);
        }
        for (var i = start + count; i < views.Count; i++)
        {
            views[i].SafeActive(false);
        }
    }

    private static TView Copy<TView>(TView template)
        where TView : Destroyable
    {
        var source = template.ObjectOf();
        var copy = source.Copy(source.Parent);
        return copy as TView ?? copy.Get<TView>();
    }
}
