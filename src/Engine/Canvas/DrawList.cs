/*
 * Flattens the active object trees into a list of graphics, each with its map to pixels, opacity
 * and clip, and answers pointer and key queries from that list. FitCanvases gathers the topmost
 * canvases and has to run before Collect, which starts from them. Collect adds the canvases nested
 * below, sorts all by one key, then walks each canvas depth first to fill items and clips. Find
 * reads the items from the end, FindControls from the start, so both answer for the last Collect
 * and the view size it left.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A graphic as it is drawn in this frame.</summary>
/// <param name="Map">From the graphic's space, y down, to pixels.</param>
/// <param name="Clip">Index of the innermost clip, or -1.</param>
/// <param name="Box">The pixels that it may draw into.</param>
internal readonly record struct DrawItem(Graphic Graphic, Canvas Canvas, Matrix3x2 Map, float Alpha, int Clip, SKRect Box, bool TakesHits);

/// <param name="Outer">Index of the clip around this one, or -1.</param>
/// <param name="Seen">The pixels that it leaves at most.</param>
internal readonly record struct Clip(RectMask Mask, SKRect Area, Matrix3x2 Map, int Outer, SKRect Seen);

/// <summary>Everything on all canvases, from the lowest to the highest: drawn in this order, found by the pointer in the reverse.</summary>
internal sealed partial class DrawList
{
    /// <summary>Keys also go to the next row, which is not seen yet.</summary>
    private const float Near = 64;

    /// <summary>
    /// Transforms count y up, graphics and clips y down. Standing first in a product, it is applied
    /// first, before the object's own place.
    /// </summary>
    private static readonly Matrix3x2 FlipY = Matrix3x2.CreateScale(1, -1);

    private readonly List<(long Order, Canvas Canvas, float Alpha, bool TakesHits)> canvases = [];
    private readonly List<Canvas> roots = [];
    private readonly List<DrawItem> items = [];
    private readonly List<Clip> clips = [];
    /// <summary>
    /// Size in pixels of what is being collected for; it bounds everything that has no clip.
    /// </summary>
    private Vector2 view;

    public IReadOnlyList<DrawItem> Items => items;

    public IReadOnlyList<Clip> Clips => clips;

    /// <summary>Gives the topmost canvases the size of the screen.</summary>
    public void FitCanvases()
    {
        roots.Clear();
        // The order of these two calls matters: among canvases with equal sorting, the one added
        // later is drawn above.
        FindRoots(Scenes.Current);
        FindRoots(Scenes.Kept);
        foreach (var canvas in roots)
        {
            canvas.Fit();
        }
    }

    private void FindRoots(Scene scene)
    {
        for (int i = 0; i < scene.Roots.Count; i++)
        {
            FindRoots(scene.Roots[i]);
        }
    }

    private void FindRoots(SceneObject at)
    {
        if (!at.ActiveInHierarchy)
        {
            return;
        }
        if (at.Get<Canvas>() is { IsEnabled: true } canvas)
        {
            roots.Add(canvas);
            // The search ends at the first enabled canvas of a branch; those below it are left to
            // FindNested. A disabled canvas is passed through.
            return;
        }
        var children = at.Transform.Children;
        for (int i = 0; i < children.Count; i++)
        {
            FindRoots(children[i].Owner);
        }
    }

    /// <summary>Gathers what the screen shows, or what a camera sees that draws into a texture.</summary>
    public void Collect(Camera? into = null)
    {
        canvases.Clear();
        items.Clear();
        clips.Clear();
        view = into?.Target?.Size ?? new(Screen.Width, Screen.Height);
        foreach (var root in roots)
        {
            if (root.IsRunning && (into is null ? root.IsOnScreen : root.SeenBy == into))
            {
                AddCanvas(root, 1, true);
            }
        }
        // Canvases found below others are added while this runs; each is put in its place first.
        for (int i = 0; i < canvases.Count; i++)
        {
            // With top set, the canvas doesn't take itself for a nested one, which would add it
            // again without end.
            FindNested(canvases[i].Canvas.Owner, canvases[i].Alpha, canvases[i].TakesHits, top: true);
        }
        canvases.Sort(static (a, b) => a.Order.CompareTo(b.Order));
        foreach (var (_, canvas, alpha, takesHits) in canvases)
        {
            var toPixels = canvas.WorldToPixelsOf(view);
            Collect(canvas.Owner, canvas, toPixels, alpha, takesHits, ClipAbove(canvas.Owner, toPixels), top: true);
        }
        FindLowest();
    }

    /// <summary>A canvas in a list is cut with the list, though it is drawn at another time.</summary>
    private int ClipAbove(SceneObject at, in Matrix3x2 toPixels)
    {
        // Ends at the root of the tree or at a canvas that ignores masks. A mask on the object
        // itself isn't counted here, as Collect adds it on reaching the component.
        if (at.Parent is not { } above || at.Get<Canvas>() is { IsEnabled: true, IgnoresMasks: true })
        {
            return -1;
        }
        // The outer masks are added first, so Outer points to a lower index than the clip's own.
        int clip = ClipAbove(above, toPixels);
        return above.Get<RectMask>() is { IsEnabled: true } mask ? AddClip(mask, toPixels, clip) : clip;
    }

    private int AddClip(RectMask mask, in Matrix3x2 toPixels, int outer)
    {
        var map = FlipY * mask.Transform.FlatToWorld * toPixels;
        // Seen is already cut by the outer clip, so one box bounds the whole chain. It is only a
        // bound for turned masks; IsInside tests exactly.
        clips.Add(new(mask, mask.Area, map, outer, SKRect.Intersect(BoxOf(mask.Area, map), SeenIn(outer))));
        return clips.Count - 1;
    }

    private void AddCanvas(Canvas canvas, float alpha, bool takesHits)
    {
        int depth = canvas.SeenBy?.Depth ?? 1000;
        // Camera depth weighs most, then the layer, then the canvas's order. Without a camera, on
        // layer index 2 with order 5, this gives 16002 * 2^32 + 5. Layer indexes have to stay
        // below 16, or they run into the next depth.
        long order = (depth * 16L + SortingLayers.IndexOf(canvas.SortingLayer)) * (1L << 32) + canvas.Order;
        // The sort isn't stable, so the low 12 bits hold the place in the list and settle ties.
        // That has room for 4096 canvases before the count spills into the order.
        canvases.Add(((order << 12) + canvases.Count, canvas, alpha, takesHits && canvas.TakesHits));
    }

    private void FindNested(SceneObject at, float alpha, bool takesHits, bool top)
    {
        if (!at.ActiveInHierarchy)
        {
            return;
        }
        Apply(at, ref alpha, ref takesHits);
        if (!top && at.Get<Canvas>() is { IsEnabled: true, OverrideSorting: true } nested)
        {
            AddCanvas(nested, alpha, takesHits);
            return;
        }
        var children = at.Transform.Children;
        for (int i = 0; i < children.Count; i++)
        {
            FindNested(children[i].Owner, alpha, takesHits, top: false);
        }
    }

    private void Collect(SceneObject at, Canvas canvas, in Matrix3x2 toPixels, float alpha, bool takesHits, int clip, bool top)
    {
        // A nested canvas with its own sorting is left out here, since it has its own entry and
        // turn in the sorted list.
        if (!at.ActiveInHierarchy || !top && at.Get<Canvas>() is { IsEnabled: true, OverrideSorting: true })
        {
            return;
        }
        // FindNested has already worked a nested canvas's own groups into its alpha; applying them
        // again would turn .5 into .25. A root arrives with a plain 1.
        if (!top || canvas.IsRoot)
        {
            Apply(at, ref alpha, ref takesHits);
        }
        // Something fully faded is still walked while it takes hits, so that the pointer finds it.
        if (alpha <= 0 && !takesHits)
        {
            return;
        }
        var components = at.Components;
        // Read after Apply, which removes an arrival that is over.
        var seenAt = at.Transform.Arrival is { } arrival ? arrival.MapOf(at.Transform) * toPixels : toPixels;
        if (at.Transform.IsSeenOnPixels)
        {
            seenAt *= ToPixels(at.Transform, seenAt);
        }
        // What the children are drawn with. A lift changes this alone, so the graphic itself stays
        // where it is.
        var carried = seenAt;
        for (int i = 0; i < components.Count; i++)
        {
            if (!components[i].IsEnabled)
            {
                continue;
            }
            if (components[i] is Graphic graphic)
            {
                var map = FlipY * at.Transform.FlatToWorld * seenAt;
                // Most of a long list lies outside its mask and costs nothing more than this question.
                var (box, inSight) = (BoxOf(graphic.Extent, map), SeenIn(clip));
                if (SKRect.Inflate(box, Near, Near).IntersectsWith(inSight))
                {
                    // An item that is listed only for the margin of Near gets an empty box: keys
                    // reach it, but it has no pixels to draw into.
                    items.Add(new(graphic, canvas, map, alpha, clip, SKRect.Intersect(box, inSight), takesHits && graphic.TakesHits));
                }
                if (graphic.Lift is var lift and not 0)
                {
                    // Transforming as a normal leaves out the translation, so the lift is scaled
                    // and turned with the object but not moved by its position.
                    carried = Matrix3x2.CreateTranslation(Vector2.TransformNormal(new(0, lift), at.Transform.FlatToWorld)) * seenAt;
                }
            }
            else if (components[i] is RectMask mask)
            {
                // Cuts the components after the mask and all children, but not a graphic that
                // comes before it on the same object.
                clip = AddClip(mask, seenAt, clip);
            }
        }
        var children = at.Transform.Children;
        for (int i = 0; i < children.Count; i++)
        {
            Collect(children[i].Owner, canvas, carried, alpha, takesHits, clip, top: false);
        }
    }

    private static Matrix3x2 ToPixels(Transform thing, in Matrix3x2 toPixels)
    {
        // With y up, XMin and YMax are the upper left corner. If it lands on (10.4, 20.7),
        // everything moves by (-.4, .3) to whole pixels.
        var corner = Vector2.Transform(new(thing.Rect.XMin, thing.Rect.YMax), thing.FlatToWorld * toPixels);
        return Matrix3x2.CreateTranslation(Vector2.Round(corner) - corner);
    }

    private SKRect SeenIn(int clip) => clip >= 0 ? clips[clip].Seen : new(0, 0, view.X, view.Y);

    private static SKRect BoxOf(SKRect area, in Matrix3x2 map)
    {
        var center = Vector2.Transform(new(area.MidX, area.MidY), map);
        // Half the size of the upright box around the mapped area, from the absolute parts of the
        // matrix. An area of 100 by 50 turned by 90 degrees gives 25 and 50, a box 50 wide and 100
        // high.
        float x = (MathF.Abs(map.M11) * area.Width + MathF.Abs(map.M21) * area.Height) / 2;
        float y = (MathF.Abs(map.M12) * area.Width + MathF.Abs(map.M22) * area.Height) / 2;
        return new(center.X - x, center.Y - y, center.X + x, center.Y + y);
    }

    private static void Apply(SceneObject at, ref float alpha, ref bool takesHits)
    {
        if (at.Transform.Arrival is { } arrival)
        {
            // FindNested and Collect both come through here, so this can run more than once for an
            // object in one collection.
            arrival.Update();
            alpha *= arrival.Alpha;
            if (arrival.IsOver)
            {
                at.Transform.Arrival = null;
            }
        }
        var components = at.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is Canvas { IsEnabled: true, TakesHits: false })
            {
                takesHits = false;
            }
            if (components[i] is not OpacityGroup { IsEnabled: true } group)
            {
                continue;
            }
            // Drops all that was gathered so far, also from earlier components of this object.
            // With .5 from above, a group of .8 gives .8 here, and .4 otherwise.
            if (group.IgnoreParents)
            {
                (alpha, takesHits) = (1, true);
            }
            alpha *= Math.Clamp(group.Alpha, 0, 1);
            takesHits &= group.BlocksHits;
        }
    }

    /// <summary>The topmost graphic at a pixel, counted from the lower left, that takes hits.</summary>
    public (SceneObject? Target, Canvas? Canvas) Find(Vector2 pixel)
    {
        if (AfterImage.CoversAll)
        {
            return default;
        }
        // Items are mapped with y down from the top.
        var point = new Vector2(pixel.X, Screen.Height - pixel.Y);
        for (int i = items.Count - 1; i >= 0; i--)
        {
            var item = items[i];
            // IsHit wants y up, hence the negated Y. The clips are asked last, only for a graphic
            // that is hit, and exactly, as the item's box is just a bound.
            if (item.TakesHits && item.Graphic.IsRunning && Transform.TryMapBack(item.Map, point, out var local)
                && item.Graphic.IsHit(local with { Y = -local.Y }) && IsInside(item.Clip, point))
            {
                return (item.Graphic.Owner, item.Canvas);
            }
        }
        return default;
    }

    /// <summary>
    /// The controls that keys can go to, in reading order: what the player sees, and what no sheet over the whole screen
    /// keeps the pointer from, as the one behind a popup does.
    /// </summary>
    public List<Selectable> FindControls()
    {
        var found = new List<Selectable>();
        if (AfterImage.CoversAll)
        {
            return found;
        }
        // Starts above the last sheet that catches everything. Without one the index is -1, and
        // the search begins at 0.
        for (int i = items.FindLastIndex(CatchesAll) + 1; i < items.Count; i++)
        {
            var graphic = items[i].Graphic;
            // Several graphics can belong to one control; it keeps the place of the first that it
            // is seen as.
            if (items[i].TakesHits && graphic.IsRunning && graphic.Owner.GetAbove<Selectable>() is { TakesFocus: true, IsInteractable: true } control
                && control.IsSeenAs(graphic) && !found.Contains(control))
            {
                found.Add(control);
            }
        }
        return found;
    }

    private bool CatchesAll(DrawItem item)
    {
        if (!item.TakesHits || !item.Graphic.IsRunning)
        {
            return false;
        }
        // Four points, 5 % in from the edges, stand for the whole view: in 1920 by 1080 the first
        // is (96, 54). A sheet that misses a narrow border still counts.
        foreach (var part in (ReadOnlySpan<Vector2>)[new(.05f, .05f), new(.95f, .05f), new(.05f, .95f), new(.95f, .95f)])
        {
            var point = part * view;
            if (!Transform.TryMapBack(item.Map, point, out var local) || !item.Graphic.IsHit(local with { Y = -local.Y }) || !IsInside(item.Clip, point))
            {
                return false;
            }
        }
        return true;
    }

    private bool IsInside(int clip, Vector2 point)
    {
        for (; clip >= 0; clip = clips[clip].Outer)
        {
            // Area is y down like the clip's map, so the point is not flipped here as it is for
            // IsHit. Each clip outward has to contain it; with index -1 nothing cuts and the
            // answer is true.
            if (!Transform.TryMapBack(clips[clip].Map, point, out var local) || !clips[clip].Area.Contains(local.X, local.Y))
            {
                return false;
            }
        }
        return true;
    }
}
