/*
 * Dresses the rows of a Dropdown and follows its list from opening to closing. A click starts
 * WatchList, which looks for the list object, calls OnDropdownReady to size and scroll it, then
 * waits until it is gone and calls OnDropdownCanceled. The field dropdownListRect links the two:
 * while it is set, further clicks start no second watch.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>A drop-down with striped rows, whose list opens at the present choice.</summary>
public class StripeDropdown : Component, IPointerClick
{
    public Dropdown dropdown;
    public Sprite evenSprite;
    public Sprite oddSprite;
    public Transform dropdownRect;

    /// <summary>The open list; null while it is closed.</summary>
    [NotInTemplate] public Transform dropdownListRect;
    public Transform itemRect;

    /// <summary>More rows than these scroll.</summary>
    public int maxItemShow = 5;

    /// <summary>Index of the present choice.</summary>
    [NotInTemplate]
    public int value
    {
        get => dropdown.Value;
        set => dropdown.Value = value;
    }

    public int TotalOptions => dropdown.Options.Count;

    public void SetOptions(IEnumerable<string> options)
    {
        dropdown.Options = options.Select((text, i) => new DropdownOption { Text = text, Picture = i % 2 == 0 ? evenSprite : oddSprite }).ToList();
        dropdown.SetQuietly(dropdown.Value);
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (dropdown.IsInteractable && dropdownListRect.IsMissing())
        {
            Run(WatchList());
        }
    }

    /// <summary>The list is open.</summary>
    public virtual void OnDropdownReady()
    {
        var rows = Math.Min(TotalOptions, maxItemShow);
        dropdownListRect.SetHeight(itemRect.Size.Y * rows);
        if (dropdownListRect.Owner.GetBelow<ScrollRect>() is { } scroll)
        {
            // The new height has to be worked out before the scroll position, which depends on it.
            Layout.Rebuild(dropdownListRect);
            // 1 is the top and 0 the bottom: index 1 of 5 options gives 1 - 1/4 = .75. Fewer than
            // two options would give no usable divisor.
            scroll.VerticalPosition = TotalOptions < 2 ? 1 : 1 - value / (TotalOptions - 1f);
        }
    }

    /// <summary>The list has closed, whatever closed it.</summary>
    public virtual void OnDropdownCanceled()
    {
    }

    protected override void Created()
    {
        dropdown ??= Get<Dropdown>();
        dropdownRect ??= Transform;
        itemRect ??= dropdown.Template?.Owner.GetBelow<DropdownRow>(inactive: true)?.Transform;
    }

    private IEnumerator WatchList()
    {
        // The list is made in answer to the same click, so it is looked for only at the end of the
        // frame.
        yield return EndOfFrame.Wait;
        dropdownListRect = dropdownRect.FindChildByRecursion(Dropdown.ListName);
        if (dropdownListRect == null)
        {
            yield break;
        }
        OnDropdownReady();
        while (!dropdownListRect.IsMissing())
        {
            yield return null;
        }
        // Cleared before the hook runs, so that the hook already finds the list closed.
        dropdownListRect = null;
        OnDropdownCanceled();
    }
}
