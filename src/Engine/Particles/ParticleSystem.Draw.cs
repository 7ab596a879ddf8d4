/*
 * Draws the particles that the rest of the class emits and moves, with a single call for all of
 * them. Draw has Fit make room, lets Place write four corners for each particle, and hands the
 * arrays over as triangles. Extent goes through the same mapping to tell which area they cover.
 * Particles count y upwards and the canvas downwards, so y is negated wherever a place is written
 * out.
 */
using System;
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>All particles of a system are one list of triangles.</summary>
public partial class ParticleSystem
{
    /// <summary>
    /// Lower left, lower right, upper right, upper left, with y upwards. The triangles in Fit and
    /// the texture places in Place rely on this order.
    /// </summary>
    private static readonly Vector2[] Corners = [new(-.5f, -.5f), new(.5f, -.5f), new(.5f, .5f), new(-.5f, .5f)];

    /// <summary>
    /// These two and the colours have four entries for each particle there is room for, the
    /// triangles six.
    /// </summary>
    private SKPoint[] points = [], textures = [];
    private SKColor[] colors = [];
    private ushort[] triangles = [];

    protected internal override SKRect Extent
    {
        get
        {
            var extent = SKRect.Empty;
            if (particles.Count == 0 || !TryMapParticles(out var toOwn, out var scaling))
            {
                return extent;
            }
            for (int i = 0; i < particles.Count; i++)
            {
                var center = CenterOf(particles[i], toOwn, scaling);
                // Half the diagonal, whichever way it turns.
                var reach = scaling * (particles[i].Size * Math.Max(1, EndSize) * .71f);
                // A mirrored object has a negative scale, which would turn the rectangle inside
                // out.
                reach = Vector2.Abs(reach);
                var spot = new SKRect(center.X - reach.X, -center.Y - reach.Y, center.X + reach.X, -center.Y + reach.Y);
                // Begins with the first spot, since a union with the empty rectangle would take in
                // the origin.
                extent = i == 0 ? spot : SKRect.Union(extent, spot);
            }
            return extent;
        }
    }

    protected internal override void Draw(Painter painter)
    {
        if (particles.Count == 0)
        {
            return;
        }
        Fit(particles.Count);
        var source = Sprite?.Source ?? new(0, 0, 1, 1);
        // Asks for pixels that suit the largest starting size on the screen.
        var pixels = Sprite?.Texture.PixelsAt(new Vector2(Size.Y / Sprite.Rect.Height * painter.PictureScale));
        if (pixels is not null)
        {
            // The pixels may be coarser or finer than the texture's own measure: at 128 for a
            // width of 256, a left edge of 64 becomes 32.
            float scale = (float)pixels.Width / Sprite!.Texture.Width;
            source = new(source.Left * scale, source.Top * scale, source.Right * scale, source.Bottom * scale);
        }

        if (!TryMapParticles(out var toOwn, out var scaling))
        {
            return;
        }
        for (int i = 0; i < particles.Count; i++)
        {
            Place(i, particles[i], source, toOwn, scaling);
        }
        // Old corners stay in the list as one point, so that it keeps its length.
        Array.Clear(points, particles.Count * 4, points.Length - particles.Count * 4);

        using var shader = pixels?.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear));
        using var vertices = SKVertices.CreateCopy(SKVertexMode.Triangles, points, textures, colors, triangles);
        var paint = painter.Tint(Color);
        paint.Shader = shader;
        // Without a picture the corner colours stand alone; with one they are multiplied with its
        // pixels.
        painter.Canvas.DrawVertices(vertices, shader is null ? SKBlendMode.Dst : SKBlendMode.Modulate, paint);
        // The shader is disposed on return, so the painter's paint must not keep it.
        paint.Shader = null;
    }

    /// <summary>What brings particles to the scale that they should have, out of that of the whole hierarchy.</summary>
    private Vector2 ScalingOf()
    {
        if (Scaling == ParticleScaling.Hierarchy)
        {
            return Vector2.One;
        }
        var (all, own) = (Transform.WorldScale, Scaling == ParticleScaling.Local ? Transform.LocalScale : Vector3.One);
        // The canvas applies the whole scale anyway, so this divides it out. With an own scale of
        // 2 under a parent of 3, Local gives 2 / 6 and Shape 1 / 6. A scale of 0 can't be divided
        // out and gives no size.
        return all.X == 0 || all.Y == 0 ? Vector2.Zero : new(own.X / all.X, own.Y / all.Y);
    }

    private bool TryMapParticles(out Matrix3x2 toOwn, out Vector2 scaling)
    {
        (toOwn, scaling) = (Matrix3x2.Identity, ScalingOf());
        // Particles in the world need the way back into the object, which doesn't exist when it is
        // scaled to nothing; callers then stop.
        return !InWorld || Matrix3x2.Invert(Transform.FlatToWorld, out toOwn);
    }

    /// <summary>
    /// Under Shape the places keep the full scale, so the area grows while the particles don't.
    /// </summary>
    private Vector2 CenterOf(in Particle one, in Matrix3x2 toOwn, Vector2 scaling) =>
        Vector2.Transform(one.Place, toOwn) * (Scaling == ParticleScaling.Local ? scaling : Vector2.One);

    private void Place(int index, in Particle one, SKRect source, in Matrix3x2 toOwn, Vector2 scaling)
    {
        float t = one.Age / one.Life;
        // With a Fade of .25 it is full until t = .75, and .4 at t = .9.
        float alpha = Fade > 0 ? Math.Min(1, (1 - t) / Fade) : 1;
        float size = one.Size * float.Lerp(1, EndSize, t);
        // Paper that turns over is seen narrower.
        float width = one.Flutter == 0 ? size : size * MathF.Cos((one.Age * one.Flutter + one.Phase) * MathF.Tau);
        var center = CenterOf(one, toOwn, scaling);
        var (sin, cos) = MathF.SinCos(one.Turn * (MathF.PI / 180));
        SKColor color = one.Color.WithAlpha(one.Color.A * alpha);
        // Pictures are as wide as the row is high, so frame 2 of a row 64 high begins 128 to the
        // right.
        float frame = source.Height * one.Frame;
        for (int i = 0; i < 4; i++)
        {
            var corner = Corners[i] * new Vector2(width, size);
            // Scaled after turning, because the scale that it makes up for also acts on the turned
            // square.
            var turned = new Vector2(corner.X * cos - corner.Y * sin, corner.X * sin + corner.Y * cos) * scaling;
            int at = index * 4 + i;
            points[at] = new(center.X + turned.X, -center.Y - turned.Y);
            float u = FlipX ? .5f - Corners[i].X : Corners[i].X + .5f, v = FlipY ? Corners[i].Y + .5f : .5f - Corners[i].Y;
            textures[at] = new(source.Left + frame + u * source.Height, source.Top + v * source.Height);
            colors[at] = color;
        }
    }

    private void Fit(int count)
    {
        if (points.Length >= count * 4)
        {
            return;
        }
        // Doubling keeps new arrays rare: 20 particles get room for 32. Nothing is copied over, as
        // Draw writes all living particles anew.
        int room = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(count, 16));
        points = new SKPoint[room * 4];
        textures = new SKPoint[room * 4];
        colors = new SKColor[room * 4];
        triangles = new ushort[room * 6];
        for (int i = 0; i < room; i++)
        {
            // The indices depend only on the slot, so they are written here once and not in each
            // Draw.
            int corner = i * 4, at = i * 6;
            (triangles[at], triangles[at + 1], triangles[at + 2]) = ((ushort)corner, (ushort)(corner + 1), (ushort)(corner + 2));
            (triangles[at + 3], triangles[at + 4], triangles[at + 5]) = ((ushort)corner, (ushort)(corner + 2), (ushort)(corner + 3));
        }
    }
}
