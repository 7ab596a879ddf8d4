/*
 * Over cuts the sprite's rectangle into a grid and makes two triangles of each cell in which
 * something is drawn. Its corners become vertices, and the weights callback says for each one how
 * strongly each joint holds it. AlongChain computes such shares for bones that follow one another.
 * PartRig calls it inside its callback and then shifts part of each share towards the root.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Brelvane.MobuMixer;
using SkiaSharp;

namespace Mobu.Pack.Creatures;

/// <summary>Lays a grid of triangles over a sprite, so that it bends with several bones instead of turning as one sheet.</summary>
public static class SoftMesh
{
    private const int Cell = 36;

    /// <param name="joints">The bones' places in the drawing, with their index in the sample's list of bones.</param>
    /// <param name="weights">How much each joint holds a point of the drawing. The shares add up to 1.</param>
    public static SampleSkinAttachmentData Over(PaperSprite sprite, IReadOnlyList<(int Bone, SKPoint At)> joints, Func<SKPoint, float[]> weights)
    {
        var place = sprite.Place;
        // Adding half a cell rounds to the nearest count. A width of 100 gives 118 / 36 = 3
        // columns; a width of 400 would give 11 and is held at 8. At least 2 leaves an inner line
        // at which even a small sprite can bend.
        int columns = Math.Clamp((place.Width + Cell / 2) / Cell, 2, 8), rows = Math.Clamp((place.Height + Cell / 2) / Cell, 2, 8);
        SKPoint Corner(int column, int row) =>
            new(place.Left + place.Width * column / (float)columns, place.Top + place.Height * row / (float)rows);

        var uvs = new List<float>();
        var vertices = new List<float>();
        var triangles = new List<int>();
        var known = new Dictionary<(int, int), int>();
        // Neighbouring cells share their corners, so a corner is written once and found again by
        // its column and row. Without that the triangles would not be joined.
        int Vertex(int column, int row)
        {
            if (known.TryGetValue((column, row), out int index))
            {
                return index;
            }
            var corner = Corner(column, row);
            uvs.Add(Round((corner.X - place.Left) / place.Width, 4));
            uvs.Add(Round((corner.Y - place.Top) / place.Height, 4));
            // The joint's number is taken before the filter, so it still points into joints after
            // bones without a share are dropped. A share below 0.0005 rounds to 0 and goes as
            // well.
            var held = weights(corner).Select((weight, joint) => (weight: Round(weight, 3), joint)).Where(h => h.weight > 0).ToList();
            // A vertex is a run of changing length: the number of bones, then index, x, y and
            // weight for each. Two bones make 1 + 2 * 4 = 9 numbers. The place is relative to each
            // bone, with y turned to run up.
            vertices.Add(held.Count);
            foreach (var (weight, joint) in held)
            {
                vertices.Add(joints[joint].Bone);
                vertices.Add(Round(corner.X - joints[joint].At.X, 1));
                vertices.Add(Round(joints[joint].At.Y - corner.Y, 1));
                vertices.Add(weight);
            }
            // The right side is evaluated before the entry is added, so the first vertex gets 0.
            // The index therefore matches the order in which uvs and vertices were filled.
            return known[(column, row)] = known.Count;
        }

        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                if (!AnythingIn(sprite, Corner(column, row), Corner(column + 1, row + 1)))
                {
                    continue;
                }
                // The corners go round the cell from the top left: a, b, c, d. Both triangles
                // share the diagonal from a to c and turn the same way.
                int a = Vertex(column, row), b = Vertex(column + 1, row), c = Vertex(column + 1, row + 1), d = Vertex(column, row + 1);
                triangles.AddRange([a, b, c, c, d, a]);
            }
        }
        return new()
        {
            type = "mesh",
            path = sprite.Name,
            width = place.Width,
            height = place.Height,
            uvs = uvs,
            vertices = vertices,
            triangles = triangles,
        };
    }

    /// <summary>Shares a chain of bones by the distance from its root: each holds most where it sits.</summary>
    public static float[] AlongChain(float way, float[] stations)
    {
        // Stations must ascend. A way before the first belongs wholly to the first bone, one at or
        // past the last wholly to the last; in between, two neighbours share it and the sum stays
        // 1.
        var shares = new float[stations.Length];
        int next = Array.FindIndex(stations, station => station > way);
        if (next == 0)
        {
            shares[0] = 1;
        }
        else if (next < 0)
        {
            shares[^1] = 1;
        }
        else
        {
            float part = (way - stations[next - 1]) / (stations[next] - stations[next - 1]);
            // Smooths the passage so that the shares level off at both stations instead of
            // changing abruptly. Between stations 0.144 and 0.52, a way of 0.238 gives part 0.25,
            // which becomes 0.156; the nearer bone keeps 0.844.
            part = part * part * (3 - 2 * part);
            shares[next - 1] = 1 - part;
            shares[next] = part;
        }
        return shares;
    }

    private static bool AnythingIn(PaperSprite sprite, SKPoint from, SKPoint to)
    {
        for (int y = (int)from.Y; y <= to.Y; y += 2)
        {
            for (int x = (int)from.X; x <= to.X; x += 2)
            {
                if (sprite.Covers(x, y))
                {
                    return true;
                }
            }
        }
        return false;
    }

    public static float Round(float value, int digits) => MathF.Round(value, digits);
}
