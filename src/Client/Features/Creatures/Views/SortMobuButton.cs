/*
 * Drives a dropdown with one entry for each value of MobuSortMode. Enabling the component restores
 * the saved mode and direction through Initialize and Setup, which also fills the entries. A click
 * on an entry reaches OnClickItem, which applies and saves the choice through the two property
 * setters, closes the list and then tells the listeners. Update closes the list when the mouse is
 * released outside of it.
 */
using System;
using System.Collections.Generic;
using Core;
using Engine;

namespace Mobu;

/// <summary>What the player chose to sort his creatures by.</summary>
public readonly record struct MobuSortModeEvent(MobuSortMode Mode, bool IsDown);

/// <summary>Sorts creatures by what the player chooses, and remembers it. Choosing the same again turns the order around.</summary>
public class SortMobuButton : Component
{
    public Label text;
    public Transform arrowDown;
    public SortMobuItem template;
    public Transform dropdownRect;

    /// <summary>Holds the choices. A press outside of it closes them.</summary>
    public Transform contentRect;
    public FaceStyle dropdownEvenSprite;
    public FaceStyle dropdownOddSprite;

    private readonly List<SortMobuItem> caches = [];
    private MobuSortMode _sortMode;
    /// <summary>
    /// Set by OnClick and cleared at the end of the next Update, so the release that opened the
    /// list isn't taken for a press outside of it.
    /// </summary>
    private bool recentClicked;

    public Listeners<MobuSortModeEvent> OnSortModeChange { get; } = new();

    [NotInTemplate]
    public MobuSortMode sortMode
    {
        get => _sortMode;
        set
        {
            _sortMode = value;
            text.SafeText(I2L.SafeGet($"{nameof(MobuSortMode)}_{value}".ToLowerInvariant()));
            if (Saved is { } saved)
            {
                saved.sortMode = value;
            }
        }
    }

    [NotInTemplate]
    public bool sortDown
    {
        // The direction has no field of its own: it is read from the arrow's X scale, 1 for down
        // and -1 for up.
        get => arrowDown.LocalScale.X > 0;
        set
        {
            arrowDown.LocalScale = SortMobuItem.ArrowScale(value);
            if (Saved is { } saved)
            {
                saved.sortDown = value;
            }
        }
    }

    private static SortParams Saved => ClientData.CommonData?.mobuSortParam;

    /// <summary>
    /// Without saved parameters the default mode is used, with the order going up.
    /// </summary>
    public void Initialize() => Setup(Saved?.sortMode ?? default, Saved?.sortDown ?? false);

    /// <summary>Each choice shows the order that it will bring.</summary>
    public void Setup(MobuSortMode mode, bool down)
    {
        (sortMode, sortDown) = (mode, down);
        var modes = Enum.GetValues<MobuSortMode>();
        UIHelper.ResizeListEntries(caches, template, contentRect, modes.Length);
        for (var i = 0; i < modes.Length; i++)
        {
            var item = caches[i];
            // Down for the modes not in use, and the reverse of the current direction for the one
            // in use. If the current mode goes down, its own entry gets false, so a click turns it
            // up.
            item.Setup(modes[i], modes[i] != mode || !down, i % 2 == 0 ? dropdownEvenSprite : dropdownOddSprite);
            item.button.SetClickListener(() => OnClickItem(item));
        }
    }

    public void OnClick()
    {
        recentClicked = true;
        dropdownRect.SafeActive(!dropdownRect.Owner.Active);
    }

    public void OnClickItem(SortMobuItem item)
    {
        var chosen = new MobuSortModeEvent(item.sortMode, item.sortDown);
        (sortMode, sortDown) = (chosen.Mode, chosen.IsDown);
        dropdownRect.SafeActive(false);
        OnSortModeChange.Invoke(chosen);
        // Flipped after the choice is applied, so the next click on this entry reverses the order.
        item.sortDown = !chosen.IsDown;
        SignalHub.Emit(new MobuSortSignal { sortMode = chosen.Mode });
    }

    protected override void Created()
    {
        template.SafeActive(false);
        dropdownRect.SafeActive(false);
    }

    protected override void Enabled() => Initialize();

    protected override void Update()
    {
        if (!recentClicked && Input.IsReleased(MouseButton.Left) && dropdownRect.Owner.Active && !IsPointerIn(contentRect))
        {
            dropdownRect.SafeActive(false);
        }
        recentClicked = false;
    }

    /// <summary>
    /// Without a canvas above the area the pointer counts as outside.
    /// </summary>
    private static bool IsPointerIn(Transform area) =>
        area.Owner.GetAbove<Canvas>() is { } canvas && area.TryPointToLocal(canvas.ScreenToWorld(Input.MousePosition), out var place) && area.Rect.Contains(place);
}
