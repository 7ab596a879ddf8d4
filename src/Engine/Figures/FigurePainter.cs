/*
 * Turns a posed skeleton into lists of triangles for Skia and draws them. Take walks the draw
 * order, gathers neighbouring pictures in shared arrays and copies them into stretches; Paint
 * replays those on a canvas; Release disposes of them. Draw runs the three in a row, while a
 * caller who paints one pose several times calls them itself. The arrays are reused from list to
 * list, so one painter must not work for two threads at once. The figure's y runs up and the
 * canvas's down, so y is negated on the way into Skia.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using SkiaSharp;

namespace Engine.Figures;

/// <summary>Draws a figure as few lists of triangles: one for each change of texture, blending or clipping,
/// and one for what is tinted, which takes a processor several times as long.</summary>
internal sealed class FigurePainter
{
    private readonly SKPaint paint = new() { IsAntialias = true };
    private readonly SKPaint veil = new();
    /// <summary>
    /// Scratch for PlacesOf, overwritten for each picture.
    /// </summary>
    private Vector2[] places = new Vector2[64];

    /// <summary>
    /// Entry i of points, textures and colors belongs to the same vertex. They grow by the same
    /// counts, so their lengths stay equal, as CreateCopy demands.
    /// </summary>
    private SKPoint[] points = [], textures = [];
    private SKColor[] colors = [];
    private ushort[] triangles = [];
    /// <summary>
    /// How much of the arrays the current list uses. triangleCount counts indices: a flat picture
    /// adds 4 vertices and 6 indices.
    /// </summary>
    private int vertexCount, triangleCount;
    private readonly List<Stretch> stretches = [];
    private Skeleton? taken;

    /// <summary>Triangles that are drawn in one go; else the shape that cuts what follows, or with neither the end of the cut.</summary>
    private readonly record struct Stretch(SKVertices? Triangles, FigureTexture? Texture, BlendMode Blend, SKPath? Clip);

    /// <summary>
    /// Clipping and alpha are left out of account: pictures that are cut or fully transparent widen
    /// the bounds too.
    /// </summary>
    public Rect GetBounds(Skeleton skeleton)
    {
        // Starts inside out, so the first vertex sets both corners. If there is none, min stays
        // above max and the result is the default.
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (int index in skeleton.DrawOrder)
        {
            if (skeleton.Slots[index].Attachment is not TexturedAttachment worn)
            {
                continue;
            }
            foreach (var place in PlacesOf(skeleton, skeleton.Slots[index], worn))
            {
                (min, max) = (Vector2.Min(min, place), Vector2.Max(max, place));
            }
        }
        return min.X > max.X ? default : Rect.Between(min, max);
    }

    /// <param name="pixelsPerUnit">Pixels of one unit of the figure.</param>
    /// <param name="filter">Changes the colours of its pictures.</param>
    public void Draw(SKCanvas canvas, Skeleton skeleton, float pixelsPerUnit, float alpha, SKColorFilter? filter)
    {
        Take(skeleton);
        Paint(canvas, pixelsPerUnit, alpha, filter);
        Release();
    }

    /// <summary>Works out the figure's triangles. Until they are released, it can be painted as often as needed.</summary>
    public void Take(Skeleton skeleton)
    {
        // A drawing that failed has left its own behind.
        Release();
        taken = skeleton;
        // Null when no cut is open, but also when the open one has no end slot and runs on.
        SlotData? clipEnd = null;
        (FigureTexture Texture, BlendMode Blend)? batch = null;
        bool isTinted = false;

        foreach (int index in skeleton.DrawOrder)
        {
            var slot = skeleton.Slots[index];
            if (slot.Attachment is ClippingAttachment clip)
            {
                // What was gathered so far lies before the cut and must become a stretch first, or
                // it would be cut as well.
                Flush();
                EndClip();
                stretches.Add(new(null, null, default, PathOf(skeleton, slot, clip)));
                clipEnd = clip.EndSlot;
            }
            else if (slot.Attachment is TexturedAttachment worn && slot.ShownColor.A > 0)
            {
                var wanted = (worn.Region.Texture, slot.Data.BlendMode);
                if (batch != wanted)
                {
                    Flush();
                }
                batch = wanted;
                isTinted |= slot.ShownColor != Color.White;
                Add(skeleton, slot, worn);
            }
            // Tested after the slot was added, so the end slot itself is still cut. It counts even
            // if it shows nothing.
            if (clipEnd is not null && slot.Data == clipEnd)
            {
                Flush();
                EndClip();
            }
        }
        Flush();
        EndClip();

        void EndClip()
        {
            if (clipEnd is not null)
            {
                // The default stretch has neither triangles nor shape, which Paint reads as the
                // end of the cut. A cut without an end slot gets none; the next shape or the end
                // of Paint lifts it.
                stretches.Add(default);
            }
            clipEnd = null;
        }

        void Flush()
        {
            if (vertexCount > 0 && batch is { } list)
            {
                // Skia takes whole arrays: triangles without an area fill up the rest.
                Array.Clear(triangles, triangleCount, triangles.Length - triangleCount);
                // Entries of points past vertexCount may be left from an earlier list; they are
                // copied too, but no index reaches them. The copy frees the arrays for the next
                // list.
                stretches.Add(new(SKVertices.CreateCopy(SKVertexMode.Triangles, points, textures, isTinted ? colors : null, triangles), list.Texture, list.Blend, null));
            }
            vertexCount = triangleCount = 0;
            isTinted = false;
        }
    }

    /// <summary>
    /// Needs Take first and does nothing without it. The skeleton should not move in between: the
    /// triangles are from Take, but the bounds for the layer are worked out here.
    /// </summary>
    public void Paint(SKCanvas canvas, float pixelsPerUnit, float alpha, SKColorFilter? filter)
    {
        if (taken is not { } skeleton)
        {
            return;
        }
        paint.ColorFilter = filter;
        int before = canvas.SaveCount;
        if (alpha < 1)
        {
            // Drawn one by one, half-transparent pictures would let those below them show.
            var bounds = GetBounds(skeleton);
            // An alpha of 0.5 gives 127.5, which rounds to 128.
            veil.ColorF = SKColors.White.WithAlpha((byte)MathF.Round(alpha * byte.MaxValue));
            canvas.SaveLayer(new SKRect(bounds.XMin, -bounds.YMax, bounds.XMax, -bounds.YMin), veil);
        }
        // The depth with the layer open but no cut. Going back to "before" in the loop would close
        // the layer too early.
        int unclipped = canvas.SaveCount;
        foreach (var (list, texture, blend, clip) in stretches)
        {
            // A new shape also lifts the one before it, so cuts replace each other and do not
            // nest.
            if (list is null)
            {
                canvas.RestoreToCount(unclipped);
            }
            if (clip is not null)
            {
                canvas.Save();
                canvas.ClipPath(clip, antialias: true);
            }
            if (list is not null)
            {
                // The shader is asked for at each painting, not kept in the stretch, because the
                // texture may dispose of it after a while. At 0.8 pixels per unit and a scale of
                // 0.5, one picture pixel covers 0.4 screen pixels, so a painted texture comes at
                // half size.
                Paint(canvas, list, texture!.ShaderFor(pixelsPerUnit * skeleton.Data.Scale), blend);
            }
        }
        canvas.RestoreToCount(before);
    }

    /// <summary>
    /// May be called with nothing taken. The arrays stay for the next figure.
    /// </summary>
    public void Release()
    {
        foreach (var stretch in stretches)
        {
            stretch.Triangles?.Dispose();
            stretch.Clip?.Dispose();
        }
        stretches.Clear();
        taken = null;
    }

    /// <summary>
    /// The number of vertices comes from TexturePoints, so those must be up to date. The span looks
    /// into the shared scratch array and holds only until the next call.
    /// </summary>
    private ReadOnlySpan<Vector2> PlacesOf(Skeleton skeleton, Slot slot, TexturedAttachment worn)
    {
        int count = worn.TexturePoints.Length;
        if (places.Length < count)
        {
            places = new Vector2[count * 2];
        }
        var found = places.AsSpan(0, count);
        worn.GetVertices(skeleton, slot.Bone, found);
        return found;
    }

    private void Add(Skeleton skeleton, Slot slot, TexturedAttachment worn)
    {
        var found = PlacesOf(skeleton, slot, worn);
        var indices = worn.Triangles;
        Grow(ref points, vertexCount + found.Length);
        Grow(ref textures, vertexCount + found.Length);
        Grow(ref colors, vertexCount + found.Length);
        Grow(ref triangles, triangleCount + indices.Length);
        SKColor color = slot.ShownColor;
        for (int i = 0; i < found.Length; i++)
        {
            points[vertexCount + i] = new(found[i].X, -found[i].Y);
            textures[vertexCount + i] = new(worn.TexturePoints[i].X, worn.TexturePoints[i].Y);
            // Filled for white pictures too, since a later one in the same list may be tinted and
            // then the whole list needs colours.
            colors[vertexCount + i] = color;
        }
        for (int i = 0; i < indices.Length; i++)
        {
            // Indices count from the picture's own first vertex. After 4 gathered vertices, 0, 1,
            // 2, 0, 2, 3 becomes 4, 5, 6, 4, 6, 7.
            triangles[triangleCount + i] = (ushort)(indices[i] + vertexCount);
        }
        vertexCount += found.Length;
        triangleCount += indices.Length;
    }

    private void Paint(SKCanvas canvas, SKVertices list, SKShader shader, BlendMode blend)
    {
        // The shader belongs to the texture and must not be disposed of here.
        paint.Shader = shader;
        paint.BlendMode = blend switch
        {
            BlendMode.Additive => SKBlendMode.Plus,
            BlendMode.Multiply => SKBlendMode.Multiply,
            BlendMode.Screen => SKBlendMode.Screen,
            _ => SKBlendMode.SrcOver,
        };
        // Modulate multiplies the texture by the vertex colours; the paint's own blend mode then
        // joins the result with the canvas.
        canvas.DrawVertices(list, SKBlendMode.Modulate, paint);
    }

    /// <summary>
    /// The caller owns the path; Release disposes of it with its stretch.
    /// </summary>
    private static SKPath PathOf(Skeleton skeleton, Slot slot, ClippingAttachment clip)
    {
        var corners = new Vector2[clip.VertexCount];
        clip.Vertices.Write(skeleton, slot.Bone, corners);
        using var path = new SKPathBuilder();
        path.AddPoly(Array.ConvertAll(corners, static c => new SKPoint(c.X, -c.Y)), true);
        return path.Detach();
    }

    /// <summary>
    /// Keeps the contents, as earlier pictures of the same list are already in there. Rounding up,
    /// 100 to 128 for example, makes resizing rare.
    /// </summary>
    private static void Grow<T>(ref T[] array, int count)
    {
        if (array.Length < count)
        {
            Array.Resize(ref array, (int)BitOperations.RoundUpToPowerOf2((uint)count));
        }
    }
}
