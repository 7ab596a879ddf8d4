using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>One of the choices of a <see cref="Dropdown"/>.</summary>
public class DropdownOption
{
    public string Text { get; set; } = "";

    /// <summary>Lies behind the text.</summary>
    public Sprite? Picture { get; set; }
}

/// <summary>The row of a choice in the open list; it is on for the present one.</summary>
public class DropdownRow : Toggle
{
    public Label? Caption { get; set; }

    public Image? Picture { get; set; }
}

/// <summary>Shows one of several choices, and all of them in a list while it is open.</summary>
public class Dropdown : Selectable, IPointerClick, IKeyUser
{
    /// <summary>The open list has this name; it is there from the click on and destroyed on closing.</summary>
    public const string ListName = "Dropdown List";

    /// <summary>Above all views; the sheet that catches clicks elsewhere lies right below it.</summary>
    private const int ListOrder = 30_000;

    private const double OpeningTime = .12;

    private int value;
    private SceneObject? list, blocker;
    private OpacityGroup? fade;
    private double openedAt;

    /// <summary>Call <see cref="Refresh"/> after changing them.</summary>
    public List<DropdownOption> Options { get; set; } = [];

    /// <summary>Shows the text of the present choice.</summary>
    public Label? Caption { get; set; }

    /// <summary>A list, switched off, with a scroll rect and a single row that is copied for every choice.</summary>
    public Transform? Template { get; set; }

    public Listeners<int> Changed { get; } = new();

    /// <summary>Index of the present choice.</summary>
    public int Value
    {
        get => value;
        set
        {
            if (SetQuietly(value))
            {
                Changed.Invoke(this.value);
            }
        }
    }

    public bool IsOpen => !list.IsMissing();

    /// <summary>Chooses without telling anybody. Gives whether it was another choice.</summary>
    public bool SetQuietly(int to)
    {
        // A template may set it before the options.
        to = Math.Clamp(to, 0, Options.Count == 0 ? int.MaxValue : Options.Count - 1);
        bool changed = to != value;
        value = to;
        Refresh();
        return changed;
    }

    /// <summary>Shows the choice again, after its text or the options changed.</summary>
    public void Refresh()
    {
        if (Caption.OrNull() is { } caption)
        {
            caption.Text = Options.Count == 0 ? "" : Options[Math.Min(value, Options.Count - 1)].Text;
        }
    }

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (pointer.Button == MouseButton.Left && IsInteractable)
        {
            Open();
        }
    }

    public virtual void Open()
    {
        if (IsOpen || Options.Count == 0 || Template.OrNull() is not { } template || !IsRunning)
        {
            return;
        }
        list = template.Owner.Copy(Owner);
        list.Name = ListName;
        var chosen = AddRows(list);
        PutAbove(list, ListOrder).IgnoresMasks = true;
        fade = list.Add<OpacityGroup>();
        openedAt = Time.RealNow;

        blocker = new SceneObject("Blocker", Owner.GetAbove<Canvas>()?.Root.Owner);
        blocker.Transform.FillParent();
        PutAbove(blocker, ListOrder - 1);
        blocker.Add<HitArea>();
        blocker.Add<Blocker>().Pressed = Close;

        list.Active = true;
        Layout.Rebuild(list.Transform);
        ShowChosen(list);
        Settle();
        Selection.Set(chosen?.Owner);
    }

    public virtual void Close()
    {
        if (list.OrNull() is not { } open)
        {
            return;
        }
        bool hadKeys = Selection.Current?.GetAbove<Dropdown>() == this;
        list = null;
        open.Destroy();
        blocker.OrNull()?.Destroy();
        if (hadKeys && IsRunning)
        {
            Selection.Set(Owner);
        }
    }

    bool IKeyUser.Uses(Key key)
    {
        if (!IsOpen || key is not (Key.Escape or Key.Up or Key.Down))
        {
            return false;
        }
        if (key == Key.Escape)
        {
            Close();
        }
        else if (Selection.Current is { } row)
        {
            Selection.Move(row, key == Key.Up ? Vector2.UnitY : -Vector2.UnitY);
        }
        return true;
    }

    protected override void Created()
    {
        base.Created();
        Refresh();
    }

    protected override void Disabled()
    {
        base.Disabled();
        Close();
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (IsOpen)
        {
            Settle();
        }
    }

    /// <summary>Gives the row of the present choice.</summary>
    private DropdownRow? AddRows(SceneObject list)
    {
        if (list.GetBelow<DropdownRow>(inactive: true) is not { Owner: var pattern })
        {
            throw new InvalidOperationException($"The list of \"{Owner.Path}\" has no row to copy.");
        }
        DropdownRow? chosen = null;
        for (int i = 0; i < Options.Count; i++)
        {
            int index = i;
            var row = pattern.Copy(pattern.Parent).Get<DropdownRow>()!;
            row.Owner.Name = "Item " + i;
            row.Owner.Active = true;
            if (row.Caption is { } caption)
            {
                caption.Text = Options[i].Text;
            }
            if (row.Picture is { } picture)
            {
                (picture.Sprite, picture.Owner.Active) = (Options[i].Picture, Options[i].Picture is not null);
            }
            row.SetQuietly(i == value);
            row.Changed.Add(_ => Choose(row, index));
            if (i == value)
            {
                chosen = row;
            }
        }
        pattern.DestroyNow();
        return chosen;
    }

    private void Choose(DropdownRow row, int index)
    {
        // A click on the present choice leaves it on.
        row.SetQuietly(true);
        if (!IsOpen)
        {
            return;
        }
        Value = index;
        Close();
    }

    private static Canvas PutAbove(SceneObject it, int order)
    {
        var canvas = it.GetOrAdd<Canvas>();
        (canvas.OverrideSorting, canvas.Order, canvas.SortingLayer) = (true, order, SortingLayers.Top);
        return canvas;
    }

    /// <summary>The list is no longer than its rows, and the present choice is in sight.</summary>
    private void ShowChosen(SceneObject list)
    {
        if (list.GetBelow<ScrollRect>() is not { Content: { } content } scroll)
        {
            return;
        }
        float unseen = scroll.ViewSize.Y - content.Size.Y;
        if (unseen > 0)
        {
            list.Transform.SetHeight(list.Transform.Size.Y - unseen);
        }
        scroll.VerticalPosition = Options.Count < 2 ? 1 : 1 - value / (Options.Count - 1f);
    }

    /// <summary>Fades the list in, and hangs it below the control, or above it where there is more room.</summary>
    private void Settle()
    {
        // Popups also work while game time stands still.
        float shown = (float)Math.Min(1, (Time.RealNow - openedAt) / OpeningTime);
        fade!.Alpha = shown;

        var (place, pattern) = (list!.Transform, Template!);
        float gap = MathF.Abs(pattern.AnchoredPosition.Y);
        bool above = false;
        if (blocker.OrNull() is { } sheet)
        {
            var (own, all) = (Transform.Rect, sheet.Transform.Rect);
            float below = sheet.Transform.PointToLocal(Transform.PointToWorld(new Vector3(0, own.YMin, 0))).Y - all.YMin;
            float over = all.YMax - sheet.Transform.PointToLocal(Transform.PointToWorld(new Vector3(0, own.YMax, 0))).Y;
            above = below < place.Size.Y + gap && over > below;
        }
        float side = above ? 1 : 0;
        place.SetAnchors(pattern.AnchorMin with { Y = side }, pattern.AnchorMax with { Y = side });
        place.Pivot = pattern.Pivot with { Y = 1 - side };
        // It comes out from under the control.
        place.AnchoredPosition = pattern.AnchoredPosition with { Y = (above ? 1 : -1) * (gap - 8 * (1 - shown) * (1 - shown)) };
    }

    private sealed class Blocker : Component, IPointerDown
    {
        public Action? Pressed;

        public void OnPointerDown(PointerEvent pointer) => Pressed?.Invoke();
    }
}
