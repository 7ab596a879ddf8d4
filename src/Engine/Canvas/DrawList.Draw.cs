using System;
using System.Collections.Generic;
using System.Numerics;
using SkiaSharp;

namespace Engine;

internal sealed partial class DrawList : IDisposable
{
    private readonly Painter painter = new();
    private readonly List<Backdrop> backdrops = [];

    /// <summary>The first item that is seen as it is, and not only out of focus behind another one.</summary>
    private int firstClear;

    /// <summary>Draws what others show out of focus. It comes before the rest.</summary>
    public void DrawBackdrops()
    {
        int first = 0, used = 0;
        for (int i = 0; i < items.Count; i++)
        {
            var item = items[i];
            if (item.Graphic.Material is not { Blurs: true } || !IsSeen(item))
                continue;
            if (used == backdrops.Count)
                backdrops.Add(new());
            var backdrop = backdrops[used++];
            backdrop.Item = i;
            var small = backdrop.Begin(view);
            Draw(small, first, i, backdrop.ToDrawing, new(0, 0, view.X, view.Y));
            backdrop.End();
            // What it hides is drawn small only, so a popup makes the frame cheaper.
            if (Covers(item))
                first = i;
        }
        firstClear = first;
    }

    /// <summary>Draws a part of the screen, given in pixels.</summary>
    public void Draw(SKCanvas target, SKRect part) => Draw(target, firstClear, items.Count, Matrix3x2.Identity, part);

    private void Draw(SKCanvas target, int from, int to, Matrix3x2 toTarget, SKRect part)
    {
        painter.Canvas = target;
        int unclipped = target.Save();
        int clip = -1;
        for (int i = from; i < to; i++)
        {
            var item = items[i];
            if (!IsSeen(item) || !item.Box.IntersectsWith(part))
                continue;
            if (item.Clip != clip)
            {
                target.RestoreToCount(unclipped);
                target.Save();
                clip = item.Clip;
                SetClip(target, clip, toTarget);
            }
            painter.Begin(item, toTarget, item.Graphic.Material is { Blurs: true } ? BackdropOf(i) : null);
            try
            {
                item.Graphic.Draw(painter);
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, $"\"{item.Graphic.Owner.Path}\" can't be drawn and is switched off");
                item.Graphic.IsEnabled = false;
            }
            painter.End();
        }
        target.RestoreToCount(unclipped);
        target.ResetMatrix();
    }

    private Backdrop? BackdropOf(int item)
    {
        foreach (var backdrop in backdrops)
            if (backdrop.Item == item)
                return backdrop;
        return null;
    }

    private void SetClip(SKCanvas target, int clip, in Matrix3x2 toTarget)
    {
        for (; clip >= 0; clip = clips[clip].Outer)
        {
            target.SetMatrix(Painter.ToSkia(clips[clip].Map * toTarget));
            if (clips[clip].Mask.Corner > 0)
                target.ClipRoundRect(clips[clip].Mask.Outline(clips[clip].Area), antialias: true);
            else
                target.ClipRect(clips[clip].Area, antialias: true);
        }
    }

    private static bool IsSeen(in DrawItem item) => item.Alpha > 0 && item.Graphic.Color.A > 0 && item.Box.Width > 0 && item.Box.Height > 0;

    private bool Covers(in DrawItem item)
    {
        if (item.Alpha < 1 || item.Graphic.Color.A < 1 || item.Clip >= 0 || item.Map.M12 != 0 || item.Map.M21 != 0)
            return false;
        var rect = item.Graphic.Transform.Rect;
        var (a, b) = (Vector2.Transform(new(rect.XMin, -rect.YMin), item.Map), Vector2.Transform(new(rect.XMax, -rect.YMax), item.Map));
        var (min, max) = (Vector2.Min(a, b), Vector2.Max(a, b));
        return min.X <= .5f && min.Y <= .5f && max.X >= view.X - .5f && max.Y >= view.Y - .5f;
    }

    public void Dispose()
    {
        foreach (var backdrop in backdrops)
            backdrop.Dispose();
        backdrops.Clear();
    }
}
