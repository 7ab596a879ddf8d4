/*
 * Works out which pixels must be painted again by comparing each seen graphic with the Trace it
 * got in the frame before. FindChanges counts the frame, lets Compare walk the items from bottom
 * to top, and returns the boxes that AddChange has merged. Compare also replaces the traces and
 * marks backdrops stale, so a second call in the same frame would no longer see the differences.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Engine;

/// <summary>How a graphic was seen in the last frame.</summary>
/// <param name="Order">Its place among all that were drawn.</param>
internal readonly record struct Trace(int Drawn, int Order, int Look, SKRect Box);

/// <summary>Finds the parts of the screen that no longer look as they did, so that a picture that was kept needs nothing else.</summary>
internal sealed partial class DrawList
{
    private readonly List<SKRectI> changes = [];
    private List<Graphic> seen = [], seenBefore = [];
    /// <summary>
    /// Left at its default, it differs from any view with a size, so the next FindChanges returns
    /// the whole screen.
    /// </summary>
    private Vector2 viewBefore;
    private int drawn, afterImageBefore;

    /// <summary>Parts that don't overlap, in pixels. Ask once for each frame that is drawn.</summary>
    public List<SKRectI> FindChanges()
    {
        changes.Clear();
        // Counts on even while Compare is left out, so that traces from before the after-image
        // covered all don't pass for those of the last frame.
        drawn++;
        if (!AfterImage.CoversAll)
        {
            Compare();
        }
        if (view != viewBefore || AfterImage.Look != afterImageBefore)
        {
            changes.Clear();
            changes.Add(new(0, 0, (int)view.X, (int)view.Y));
        }
        // When the window rests, pictures come in their new size.
        (viewBefore, afterImageBefore) = (Screen.IsResizing ? default : view, AfterImage.Look);
        return changes;
    }

    /// <summary>The kept picture is lost, or somebody else has painted over it.</summary>
    public void ForgetSeen()
    {
        viewBefore = default;
        Dispose();
    }

    private void Compare()
    {
        (seen, seenBefore) = (seenBefore, seen);
        seen.Clear();
        int highest = -1;
        for (int i = first; i < items.Count; i++)
        {
            var item = items[i];
            if (!IsSeen(item))
            {
                continue;
            }
            var graphic = item.Graphic;
            var before = graphic.Trace;
            bool wasSeen = before.Drawn == drawn - 1;
            var now = new Trace(drawn, seen.Count, LookOf(item), item.Box);
            // A graphic that now comes after one it used to lie below has changed too. If A, B
            // become B, A, then B passes with 1 > -1 and sets highest to 1, and A fails with 0. A
            // null Look counts as changed in each frame.
            bool isSame = wasSeen && before.Order > highest && graphic.Look is not null && before.Look == now.Look && before.Box == now.Box;
            if (Blurs(graphic))
            {
                var backdrop = BackdropOf(graphic);
                // So far changes holds only boxes of what lies below this graphic. A stale
                // backdrop that isn't due yet keeps its old picture, and the mark stays for a
                // later frame.
                backdrop.IsStale |= IsChanged(item.Box);
                isSame &= !backdrop.IsDue;
                // Items before lowest are hidden and matter only to a backdrop, so their boxes are
                // dropped once it has been checked.
                if (i <= lowest)
                {
                    changes.Clear();
                }
            }
            if (!isSame)
            {
                if (wasSeen)
                {
                    AddChange(before.Box);
                }
                AddChange(now.Box);
            }
            if (wasSeen)
            {
                highest = Math.Max(highest, before.Order);
            }
            graphic.Trace = now;
            seen.Add(graphic);
        }
        foreach (var graphic in seenBefore)
        {
            // Only the walk above renews a trace; one with an older number belongs to a graphic
            // that is gone from sight, and its old place must be repainted.
            if (graphic.Trace.Drawn == drawn)
            {
                continue;
            }
            AddChange(graphic.Trace.Box);
            foreach (var backdrop in backdrops.Values)
            {
                backdrop.IsStale = true;
            }
        }
    }

    private int LookOf(in DrawItem item)
    {
        var hash = new HashCode();
        hash.Add(item.Map);
        hash.Add(item.Alpha);
        hash.Add(item.Graphic.Transform.Rect);
        hash.Add(item.Graphic.Color);
        hash.Add(item.Graphic.Look);
        if (item.Graphic.Material is { } material)
        {
            hash.Add(RuntimeHelpers.GetHashCode(material));
            hash.Add(material.Version);
        }
        // A mask that moves changes the look of a graphic that itself stays as it was.
        for (int clip = item.Clip; clip >= 0; clip = clips[clip].Outer)
        {
            hash.Add(clips[clip].Map);
            hash.Add(clips[clip].Area);
            hash.Add(clips[clip].Mask.Corner);
        }
        return hash.ToHashCode();
    }

    private bool IsChanged(SKRect box)
    {
        foreach (var change in changes)
        {
            if (box.IntersectsWith(change))
            {
                return true;
            }
        }
        return false;
    }

    private void AddChange(SKRect box)
    {
        // Rounds outwards and adds a pixel on each side, so edges from 10.2 to 20.5 become 9 to
        // 22, then cuts the part to the view.
        var part = SKRectI.Intersect(new((int)MathF.Floor(box.Left) - 1, (int)MathF.Floor(box.Top) - 1, (int)MathF.Ceiling(box.Right) + 1, (int)MathF.Ceiling(box.Bottom) + 1),
            new(0, 0, (int)view.X, (int)view.Y));
        if (part.Width <= 0 || part.Height <= 0)
        {
            return;
        }
        for (int i = changes.Count - 1; i >= 0; i--)
        {
            if (!changes[i].IntersectsWith(part))
            {
                continue;
            }
            if (changes[i].Contains(part))
            {
                return;
            }
            // The union may reach others that were passed already.
            part = SKRectI.Union(part, changes[i]);
            changes.RemoveAt(i);
            // The loop's i-- turns this into the last index, so the grown part is checked against
            // all that are left. Each restart has removed one, so it ends.
            i = changes.Count;
        }
        changes.Add(part);
    }
}
