/*
 * Draws the collected items from bottom to top, leaving out what a covering item hides. FindLowest
 * sets the index where drawing starts, and a deeper one where backdrops still need items.
 * DrawBackdrops must come before the public Draw, because a blurring graphic is painted with the
 * picture kept for it in backdrops. Both use the private Draw, which sets clips and hands each
 * item to the shared painter.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using SkiaSharp;

namespace Engine;

internal sealed partial class DrawList : IDisposable
{
    private readonly Painter painter = new();
    private readonly Dictionary<Graphic, Backdrop> backdrops = [];

    /// <summary>The topmost item that hides all below it, and the one from which on items count at all, if only out of focus.</summary>
    private int lowest, first;

    /// <summary>Draws what others show out of focus. It comes before the rest.</summary>
    public void DrawBackdrops()
    {
        // Removing an entry doesn't break the enumeration of a Dictionary on modern .NET, so this
        // needs no second list.
        foreach (var (graphic, backdrop) in backdrops)
        {
            if (graphic.IsRunning && Blurs(graphic))
            {
                continue;
            }
            backdrop.Dispose();
            backdrops.Remove(graphic);
        }
        // Goes upwards, so that a blurring graphic below another has its own backdrop ready when
        // it is drawn into the upper one's.
        for (int i = first; i < items.Count; i++)
        {
            if (!Blurs(items[i].Graphic) || !IsSeen(items[i]) || BackdropOf(items[i].Graphic) is not { IsDue: true } backdrop)
            {
                continue;
            }
            var small = backdrop.Begin(view);
            Draw(small, LowestBelow(i), i, backdrop.ToDrawing, new(0, 0, view.X, view.Y));
            backdrop.End();
        }
    }

    private void FindLowest()
    {
        // A covering item that blurs still shows what is below it, so first goes on down. With
        // seven items, of which 5 covers and blurs and only 0 covers below it, lowest is 5 and
        // first is 0. An empty list gives 0 for both, and first > 0 keeps the loop from reading
        // it.
        lowest = first = LowestBelow(items.Count);
        while (first > 0 && Blurs(items[first].Graphic))
        {
            first = LowestBelow(first);
        }
    }

    private int LowestBelow(int item)
    {
        do
        {
            item--;
        }
        while (item > 0 && !Covers(items[item]));
        return Math.Max(item, 0);
    }

    /// <summary>Draws a part of the screen, given in pixels.</summary>
    public void Draw(SKCanvas target, SKRect part) => Draw(target, lowest, items.Count, Matrix3x2.Identity, part);

    private void Draw(SKCanvas target, int from, int to, Matrix3x2 toTarget, SKRect part)
    {
        painter.Canvas = target;
        int unclipped = target.Save();
        int clip = -1;
        for (int i = from; i < to; i++)
        {
            var item = items[i];
            if (!IsSeen(item) || !item.Box.IntersectsWith(part))
            {
                continue;
            }
            if (item.Clip != clip)
            {
                // Clips only ever narrow, so the old one must be taken back before another is set.
                // Neighbours with the same clip share it.
                target.RestoreToCount(unclipped);
                target.Save();
                clip = item.Clip;
                SetClip(target, clip, toTarget);
            }
            painter.Begin(item, toTarget, Blurs(item.Graphic) ? BackdropOf(item.Graphic) : null);
            try
            {
                item.Graphic.Draw(painter);
            }
            catch (Exception e)
            {
                // One graphic that fails is switched off, and the rest of the frame is still
                // drawn.
                EngineLog.Exception(e, $"\"{item.Graphic.Owner.Path}\" can't be drawn and is switched off");
                item.Graphic.IsEnabled = false;
            }
            painter.End();
        }
        target.RestoreToCount(unclipped);
        target.ResetMatrix();
    }

    private static bool Blurs(Graphic graphic) => graphic.Material is { Blurs: true };

    private Backdrop BackdropOf(Graphic graphic) => backdrops.TryGetValue(graphic, out var known) ? known : backdrops[graphic] = new();

    private void SetClip(SKCanvas target, int clip, in Matrix3x2 toTarget)
    {
        // Each mask cuts what the ones before it left, in its own coordinates; a negative index
        // ends the chain.
        for (; clip >= 0; clip = clips[clip].Outer)
        {
            target.SetMatrix(Painter.ToSkia(clips[clip].Map * toTarget));
            if (clips[clip].Mask.Corner > 0)
            {
                target.ClipRoundRect(clips[clip].Mask.Outline(clips[clip].Area), antialias: true);
            }
            else
            {
                target.ClipRect(clips[clip].Area, antialias: true);
            }
        }
    }

    private static bool IsSeen(in DrawItem item) => item.Alpha > 0 && item.Graphic.Color.A > 0 && item.Box.Width > 0 && item.Box.Height > 0;

    /// <summary>
    /// A wrong yes would make all items below vanish, so anything turned, clipped, translucent or
    /// specially blended is refused. Half a pixel may be missing at each edge: in a view 1280 wide,
    /// 0.4 to 1279.6 still covers.
    /// </summary>
    private bool Covers(in DrawItem item)
    {
        if (item.Alpha < 1 || item.Graphic.Color.A < 1 || item.Clip >= 0 || item.Map.M12 != 0 || item.Map.M21 != 0
            || item.Graphic.Material is { Blend: not SKBlendMode.SrcOver })
        {
            return false;
        }
        var rect = item.Graphic.Transform.Rect;
        var (a, b) = (Vector2.Transform(new(rect.XMin, -rect.YMin), item.Map), Vector2.Transform(new(rect.XMax, -rect.YMax), item.Map));
        var (min, max) = (Vector2.Min(a, b), Vector2.Max(a, b));
        return min.X <= .5f && min.Y <= .5f && max.X >= view.X - .5f && max.Y >= view.Y - .5f && item.Graphic.IsOpaque;
    }

    public void Dispose()
    {
        foreach (var backdrop in backdrops.Values)
        {
            backdrop.Dispose();
        }
        // Emptied so that the list can be used again after ForgetSeen; BackdropOf then makes new
        // ones.
        backdrops.Clear();
    }
}
