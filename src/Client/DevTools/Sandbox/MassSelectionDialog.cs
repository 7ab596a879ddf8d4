/*
 * Lets one or several options be picked from a list that a search narrows down. OnBeforeShow takes
 * the view data and copies the selection into chosen, then OnShown sizes the list and fills it
 * through ApplyFilter. The toggles only mirror chosen: each change is written there, and OnSubmit
 * hands over its content, so a search doesn't lose what it hides. With a single choice, ticking an
 * option submits at once.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu.Sandbox;

/// <summary>A list with a search, from which one or several options are chosen.</summary>
public class MassSelectionDialog : ToolWindow
{
    private const int MostRows = 12;
    private const float RowHeight = 36;
    private const float Edges = 16;

    public Label title;
    public Engine.InputField searchField;

    /// <summary>For one option of all.</summary>
    public Toggle choiceTemplate;

    /// <summary>For any number of them.</summary>
    public Toggle tickTemplate;

    public ScrollRect list;

    private readonly List<Toggle> choices = [];
    private readonly List<Toggle> ticks = [];

    /// <summary>Also what the search hides at the moment.</summary>
    private readonly List<string> chosen = [];

    private ViewData viewData;

    public sealed class ViewData
    {
        public string title;
        public bool multiple;
        public List<string> options = [];
        public List<string> selectedOptions = [];
        public Action<List<string>> onSubmit;
        public Action onCancel;
    }

    /// <summary>
    /// Each template has its own pool, since the same window can be shown for a single choice at
    /// one time and for several at another.
    /// </summary>
    private List<Toggle> toggles => viewData.multiple ? ticks : choices;

    public void ApplyFilter()
    {
        if (viewData == null)
        {
            return;
        }
        var keyword = searchField.Text.Trim().ToLowerInvariant();
        // Both sides are put in lower case because IsMeant compares ordinally: "Buffs" finds
        // "Buff", as "buffs" contains "buff".
        var shown = viewData.options.Order().Where(option => keyword.Length == 0 || IsMeant(option.ToLowerInvariant(), keyword)).ToList();
        // Both pools are reset, as the last show may have used the other one. Without removing the
        // old handlers, each filtering would add one more, and a single tick would enter its
        // option several times.
        foreach (var toggle in choices.Concat(ticks))
        {
            toggle.Changed.RemoveAll();
            toggle.SetQuietly(false);
            toggle.SafeActive(false);
        }
        Utils.ShowCachedViews(viewData.multiple ? tickTemplate : choiceTemplate, shown, toggles, (toggle, option) =>
        {
            LabelOf(toggle).SafeText(option);
            // The tick comes from chosen and is set before the handler is added, so restoring it
            // doesn't count as a new choice.
            toggle.SetQuietly(chosen.Contains(option));
            toggle.Changed.Add(isOn => OnToggleValueChange(toggle, isOn));
        });
    }

    public void OnToggleValueChange(Toggle toggle, bool isOn)
    {
        // Read from the label at the time of the change, because a pooled toggle stands for
        // another option after each filtering.
        var option = LabelOf(toggle).Text;
        if (!isOn)
        {
            chosen.Remove(option);
            return;
        }
        // The earlier choice may be hidden by the search and so can't be unticked by hand.
        // Clearing it here keeps the submitted list at one entry.
        if (!viewData.multiple)
        {
            chosen.Clear();
        }
        chosen.Add(option);
        if (!viewData.multiple)
        {
            OnSubmit();
        }
    }

    public void OnSubmit()
    {
        // Hands over a copy, because chosen is cleared and refilled at the next show while the
        // receiver may still hold its list.
        viewData?.onSubmit?.Invoke([.. chosen]);
        Hide();
    }

    public void OnCancel()
    {
        viewData?.onCancel?.Invoke();
        Hide();
    }

    /// <summary>The list is as wide as the window, which the bar must not leave.</summary>
    protected override void Created()
    {
        base.Created();
        list.VerticalScrollbar.Transform.AnchoredPosition = new(-9, 0);
    }

    protected override void OnBeforeShow(object initData)
    {
        base.OnBeforeShow(initData);
        viewData = initData as ViewData;
        chosen.Clear();
        // Copied, so that ticking and then cancelling leaves the caller's list as it was.
        chosen.AddRange(viewData?.selectedOptions ?? []);
        title.SafeText(viewData?.title);
        searchField.SetQuietly("");
    }

    protected override void OnShown()
    {
        // The height goes by all options, not by those found, so it stays the same during a
        // search: 5 options give 5 * 36 + 16 = 196, and 12 or more give 448.
        list.Transform.SetHeight(Math.Min(viewData?.options.Count ?? 0, MostRows) * RowHeight + Edges);
        ApplyFilter();
        Selection.Set(searchField.Owner);
    }

    /// <summary>A plural finds the word, too.</summary>
    private static bool IsMeant(string option, string keyword) => option.Contains(keyword, StringComparison.Ordinal) || keyword.Contains(option, StringComparison.Ordinal);

    private static Label LabelOf(Toggle toggle) => toggle.GetBelow<Label>(inactive: true);
}
