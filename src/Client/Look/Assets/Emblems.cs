/*
 * Draws placeholder pictures from nothing but an address. For splits the formatted address into
 * words, and these choose the way: the card group hands an emblem on to CardPictures, a word from
 * _scenes gives a landscape, and the rest become emblems. Shapes, fallback colours and random
 * seeds come from NumberOf, which keeps them the same in every run. Emblem and Scene both paint
 * through Draw, which records the strokes for a Texture. Results stay in _known, a plain
 * dictionary without a lock, so calls must not overlap on several threads.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Mobu;

/// <summary>
/// Stands in for pictures that nobody has drawn yet: a scrap of paper in the colours of its class with the icon of its kind,
/// or an evening scene where a wide picture is missing. A name always gives the same picture.
/// </summary>
public static class Emblems
{
    /// <summary>
    /// The corners, the crease and the icon's place are written for a square of 128, so a new size
    /// alone would not scale them.
    /// </summary>
    private const int Size = 128;
    private const int Rounding = 12;

    /// <summary>The icons of groups whose own name is none.</summary>
    private static readonly Dictionary<string, string> _groupIcons = new()
    {
        ["avatar"] = "user",
        ["summoner"] = "user",
        ["border"] = "star",
        ["rank"] = "trophy",
        ["status"] = "spark",
        ["potion"] = "essence",
        ["general"] = "gift",
    };

    /// <summary>
    /// Compared with case and as whole words: "banner/summer" is a scene, "banners/summer" an
    /// emblem.
    /// </summary>
    private static readonly string[] _scenes = ["banner", "guide", "tutorial", "background", "bg"];
    private static readonly string[] _tones = ["#F0A23C", "#E2566A", "#D86CB4", "#57A944", "#2296BD", "#9C66C8", "#5F74C4", "#2A8A82"];
    private static readonly Color _night = Color.Parse("#2A1A5E");
    private static readonly Dictionary<string, Sprite> _known = [];

    /// <summary>Null without a name, and for pictures of other machines.</summary>
    public static Sprite For(string address)
    {
        if (string.IsNullOrEmpty(address) || address.StartsWith("http", StringComparison.OrdinalIgnoreCase))
        {
            return null;
        }
        // The key is the address as it was given, before formatting. A null result is stored too,
        // so the lookup asks whether the key exists, not whether the sprite is null.
        if (!_known.TryGetValue(address, out var sprite))
        {
            // Formatting drops the ending and renames old folders: "common_banner/x.png" becomes
            // "banner/x", whose words "banner" and "x" lead to a scene. An address with nothing
            // left but separators has no words and gives null.
            var words = MasterAssetDB.FormatAddress(address).Split(['/', '-', '_', ' '], StringSplitOptions.RemoveEmptyEntries);
            _known[address] = sprite = words.Length == 0 ? null
                : words[0] == CardPictures.Group ? CardPictures.Draw(address, Emblem(address, words))
                : new Sprite(words.Intersect(_scenes).Any() ? Scene(address) : Emblem(address, words));
        }
        return sprite;
    }

    private static Texture Emblem(string name, string[] words)
    {
        // Only the last word picks the outline. "a", "b" and "c" give 624, 625 and 626, so by the
        // remainder of three a hexagon, a diamond and an octagon.
        var number = NumberOf(words[^1]);
        // The first word that names a class sets the colour; without one the whole name picks a
        // tone. NumberOf clears the sign bit, so the index can't be negative.
        var lit = Color.Parse(words.Select(ClassOf).FirstOrDefault(found => found != MobuClass.None, MobuClass.None) is var mobuClass and not MobuClass.None
            ? GameDefines.GetColorHexMobuBgFromClass(mobuClass)
            : _tones[NumberOf(name) % _tones.Length]);
        SKPoint[] corners = (number % 3) switch
        {
            0 => [new(64, 4), new(116, 34), new(116, 94), new(64, 124), new(12, 94), new(12, 34)],
            1 => [new(64, 2), new(126, 64), new(64, 126), new(2, 64)],
            _ => [new(36, 8), new(92, 8), new(120, 36), new(120, 92), new(92, 120), new(36, 120), new(8, 92), new(8, 36)],
        };
        return Draw(name, Size, Size, canvas =>
        {
            using var rounded = SKPathEffect.CreateCorner(Rounding);
            // One paint serves both layers, so they get the same rounded corners. The whole paper
            // is filled in the darker shade first and the lit part goes on top, which leaves no
            // gap along the crease.
            using var paint = new SKPaint { IsAntialias = true, PathEffect = rounded, Color = Color.Lerp(lit, _night, .3f) };
            using var paper = Path(corners);
            canvas.DrawPath(paper, paint);
            // The crease of all paper here: the light ends a little below the middle and rises to the right.
            canvas.Save();
            using var light = Path([new(0, 0), new(Size, 0), new(Size, 62), new(0, 76)]);
            canvas.ClipPath(light, antialias: true);
            paint.Color = lit;
            canvas.DrawPath(paper, paint);
            // Lifts the clip again. The icon reaches down to 96 and would otherwise be cut off at
            // the crease.
            canvas.Restore();
            if (IconFor(words) is { } icon)
            {
                canvas.DrawImage(icon.Texture.PixelsAt(new Vector2(4)), SKRect.Create(32, 32, 64, 64), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            }
        });
    }

    private static Texture Scene(string name)
    {
        const int width = 640, height = 360;
        // The order of the draws is part of the picture: first the sun, then two for each ridge.
        // Another draw in between would change the scenes of existing names.
        var random = new Random(NumberOf(name));
        return Draw(name, width, height, canvas =>
        {
            using var sky = SKShader.CreateLinearGradient(
                new(0, 0),
                new(0, height),
                [SKColor.Parse("#2A2062"), SKColor.Parse("#5A3B8E"), SKColor.Parse("#A4528F"), SKColor.Parse("#EE8272"), SKColor.Parse("#FFC488")],
                [0, .24f, .46f, .66f, .86f],
                SKShaderTileMode.Clamp);
            using var paint = new SKPaint { IsAntialias = true, Shader = sky };
            canvas.DrawRect(0, 0, width, height, paint);
            // A shader takes precedence over the paint's colour, so it has to go before the flat
            // shapes.
            paint.Shader = null;
            var sun = new SKPoint(random.Next(90, 240), 210);
            // From large to small: three translucent discs add up to a glow around the opaque
            // core.
            foreach (var (radius, color) in new[] { (118f, "#1AFFF6E4"), (84f, "#21FFF6E4"), (59f, "#33FFF6E4"), (38f, "#FFE9C4") })
            {
                paint.Color = SKColor.Parse(color);
                canvas.DrawCircle(sun, radius, paint);
            }
            var ridges = new[] { "#C05B88", "#8F4489", "#5B3580", "#2F2056" };
            for (var i = 0; i < ridges.Length; i++)
            {
                // Ridges go from far to near, each 36 lower and painted over the one before. The
                // wave is halved below, so the lowest ridge, at 323, dips to 352.5 at most and
                // stays inside the picture.
                float top = 215 + 36 * i, wave = random.Next(24, 60), start = random.NextSingle() * 6;
                paint.Color = SKColor.Parse(ridges[i]);
                // 33 points, 20 apart, span the full width from 0 to 640; the two lower corners
                // close the shape.
                using var ridge = Path([new(0, height), .. Enumerable.Range(0, 33).Select(x => new SKPoint(x * 20, top + wave / 2 * MathF.Sin(start + x * (.16f + .03f * i)))), new(width, height)]);
                canvas.DrawPath(ridge, paint);
            }
        });
    }

    private static Sprite IconFor(string[] words)
    {
        // From the closest match to the loosest. "potion/big-red" tries big-red, potion-big-red,
        // potion, part-big, part-red, big, red and at last essence. With a single word the first
        // name is empty and is skipped below.
        string[] names =
        [
            string.Join('-', words[1..]),
            string.Join('-', words),
            words[0],
            .. words.Skip(1).Select(word => "part-" + word),
            .. words.Skip(1),
            _groupIcons.GetValueOrDefault(words[0], "star"),
        ];
        return names.Where(name => name.Length > 0).Select(name => Icons.Find(name.ToLowerInvariant())).FirstOrDefault(icon => icon != null);
    }

    /// <summary>
    /// Enum.TryParse takes numbers as well, so without the digit check a word such as "3" would
    /// pass for a class.
    /// </summary>
    private static MobuClass ClassOf(string word) =>
        Enum.TryParse<MobuClass>(word, ignoreCase: true, out var found) && !char.IsDigit(word[0]) ? found : MobuClass.None;

    /// <summary>The same in every run, unlike a hash code.</summary>
    private static int NumberOf(string name) => name.Aggregate(17, (sum, letter) => unchecked(sum * 31 + letter)) & int.MaxValue;

    /// <summary>
    /// Detach hands the path over, so the caller has to dispose of it.
    /// </summary>
    private static SKPath Path(ReadOnlySpan<SKPoint> corners)
    {
        using var path = new SKPathBuilder();
        path.AddPoly(corners.ToArray(), close: true);
        return path.Detach();
    }

    /// <summary>
    /// Runs the callback at once. The canvas belongs to the recorder and must not be used after
    /// EndRecording.
    /// </summary>
    private static Texture Draw(string name, int width, int height, Action<SKCanvas> draw)
    {
        using var recorder = new SKPictureRecorder();
        var area = SKRect.Create(width, height);
        draw(recorder.BeginRecording(area));
        return new Texture(name, recorder.EndRecording(), area);
    }
}
