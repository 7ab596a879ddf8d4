/*
 * Draws card pictures as recorded vector art, each when its Lazy value is first read. MakeGroup
 * lists the addresses; one Draw then prepares a body part from the kit and another an icon, and
 * both hand their subject to the private Draw that clips the card, paints the scene and lets the
 * subject draw over it. All share one space of 148 by 104 units, in which the fixed positions and
 * sizes are meant.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Core.Asset;
using Engine;
using Mobu.Look;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Mobu;

/// <summary>Draws the picture of each card: the body part that brings it, in front of the evening sky of its class.</summary>
public static class CardPictures
{
    public const string Group = "card";

    private const string Kit = "art/creatures/";

    /// <summary>A part is never larger than this, so that a small horn stays one.</summary>
    private const float LargestScale = .9f;

    /// <summary>Of the frame's inner edge.</summary>
    private const float Corner = 9;

    /// <summary>
    /// The whole picture. A part is scaled to fit into _room and centred on _middle, which lies one
    /// unit above the true centre.
    /// </summary>
    private static readonly SKRect _area = SKRect.Create(148, 104);
    private static readonly SKSize _room = new(98, 78);
    private static readonly SKPoint _middle = new(74, 51);
    private static readonly Color _night = Color.Parse("#2A1A5E");
    private static readonly Lazy<JObject> _palettes = new(() => JObject.Parse(Content.ReadText(Kit + "palettes.json")));

    /// <summary>Two for each drawing of the kit: "beast-horn-02-00" in the colours of its class, "beast-horn-02-01" of mystic paper.</summary>
    /// <param name="others">Cards that no body part brings, each with the icon that it shows.</param>
    public static PreloadedAssetGroup MakeGroup(IEnumerable<(string Card, string Icon)> others) => new(
        Group,
        [
            .. from path in Content.List(Kit + "parts")
               let slot = Path.GetFileName(Path.GetDirectoryName(path))
               let name = Path.GetFileNameWithoutExtension(path).Split('-')
               from isMystic in new[] { false, true }
               select new AssetInfo($"{name[0]}-{slot}-{name[1]}-{(isMystic ? "01" : "00")}", new Lazy<object>(() => Draw(path, name[0], int.Parse(name[1], CultureInfo.InvariantCulture), isMystic))),
            .. others.Select(other => new AssetInfo(other.Card, new Lazy<object>(() => Draw(other.Card, Icons.Find(other.Icon).Texture)))),
        ]);

    /// <summary>For cards that no body part brings.</summary>
    public static Sprite Draw(string address, Texture emblem) => Draw(address, MobuClass.None, canvas =>
    {
        // SrcIn keeps the emblem's shape and replaces its colours by that of the shadow. The
        // shadow is drawn first, so that the emblem covers it.
        using var shadow = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(ShadowOn(MobuClass.None), SKBlendMode.SrcIn) };
        var place = SKRect.Create(_middle.X - 32, _middle.Y - 32, 64, 64);
        var picture = emblem.PixelsAt(new(3));
        var sampling = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        canvas.DrawImage(picture, SKRect.Create(place.Left + 3, place.Top + 4, place.Width, place.Height), sampling, shadow);
        canvas.DrawImage(picture, place, sampling);
    });

    private static Sprite Draw(string path, string className, int value, bool isMystic)
    {
        // The enum is parsed without regard to case, but the palettes are looked up by the class
        // name exactly as the file name has it.
        var mobuClass = Enum.Parse<MobuClass>(className, ignoreCase: true);
        var palettes = (JArray)_palettes.Value[className];
        // The number of the part goes round the palettes of its class: with three of them, part 4
        // takes index 1. Mystic paper has a single palette for all classes.
        var (palette, common) = (isMystic ? _palettes.Value["mystic"] : palettes[value % palettes.Count], _palettes.Value["common"]);
        // Hidden groups go before anything is measured, else they would shift and shrink the part.
        // The shapes are kept in a list because bounds, shadow and painting each walk through
        // them.
        var shapes = new PaperDrawing(Content.Find(path)).Groups.Where(group => !group.IsHidden).SelectMany(group => group.Shapes).ToList();
        return Draw(path, mobuClass, canvas =>
        {
            // Needs at least one visible shape: Aggregate without a seed throws on an empty list.
            var bounds = shapes.Select(shape => shape.Path.TightBounds).Aggregate(SKRect.Union);
            // The tighter side decides: bounds of 196 by 100 give 98/196 = 0.5 and 78/100 = 0.78,
            // so 0.5. Bounds of 20 by 20 would allow 3.9 and are held at LargestScale.
            var scale = Math.Min(LargestScale, Math.Min(_room.Width / bounds.Width, _room.Height / bounds.Height));
            using var paint = new SKPaint { IsAntialias = true };
            // The three steps act on the shapes in reverse: the part's centre moves to the origin,
            // is scaled there and then put on _middle.
            canvas.Translate(_middle.X, _middle.Y);
            canvas.Scale(scale);
            canvas.Translate(-bounds.MidX, -bounds.MidY);
            canvas.Save();
            // The canvas is scaled already, so the offset is divided by the scale; the shadow
            // falls 3 right and 4 down whatever the part's size.
            canvas.Translate(3 / scale, 4 / scale);
            paint.Color = ShadowOn(mobuClass);
            // The shadow is translucent, so shapes drawn one by one would darken it where they
            // overlap. One united outline keeps it even.
            using var outline = shapes.Select(shape => shape.Path).Aggregate(new SKPath(), static (all, next) => all.Op(next, SKPathOp.Union));
            canvas.DrawPath(outline, paint);
            canvas.Restore();
            foreach (var shape in shapes)
            {
                paint.Color = Color.Parse((string)(shape.Paper switch
                {
                    Look.Paper.A => palette["a"],
                    Look.Paper.AShade => palette["a-shade"],
                    Look.Paper.B => palette["b"],
                    Look.Paper.BShade => palette["b-shade"],
                    Look.Paper.Line => palette["line"],
                    Look.Paper.White => common["white"],
                    _ => common["dark"],
                }));
                canvas.DrawPath(shape.Path, paint);
            }
        });
    }

    private static Sprite Draw(string name, MobuClass mobuClass, Action<SKCanvas> drawSubject)
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(_area);
        using var outline = new SKRoundRect();
        // The radii run clockwise from the upper left: only the two upper corners are round. The
        // clip holds for scene and subject alike.
        outline.SetRectRadii(_area, [new(Corner, Corner), new(Corner, Corner), default, default]);
        canvas.ClipRoundRect(outline, antialias: true);
        DrawScene(canvas, mobuClass);
        drawSubject(canvas);
        return new Sprite(new Texture(name, recorder.EndRecording(), _area));
    }

    private static void DrawScene(SKCanvas canvas, MobuClass mobuClass)
    {
        var sky = SkyOf(mobuClass);
        // The plain sky colour is reached at 0.9 of the height and stays so down to the edge.
        using var evening = SKShader.CreateLinearGradient(new(0, 0), new(0, _area.Height), [Color.Lerp(sky, _night, .42f), (SKColor)sky], [0, .9f], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = evening };
        canvas.DrawRect(_area, paint);
        // While a shader is set, the paint's colour gives only its alpha; without this line
        // circles and ridges would show the gradient.
        paint.Shader = null;
        // The smaller circle lies within the larger, so the light adds up there: 1 - 0.85 * 0.85,
        // about 0.28.
        foreach (var radius in new[] { 45f, 33f })
        {
            paint.Color = Color.Parse("#FFF6E4").WithAlpha(.15f);
            canvas.DrawCircle(_middle, radius, paint);
        }
        foreach (var ridge in new[] { "M0 78C22 66 44 70 68 78S122 84 148 66V104H0Z", "M0 96C30 84 56 92 84 92S128 88 148 86V104H0Z" })
        {
            using var path = SKPath.ParseSvgPathData(ridge);
            paint.Color = _night.WithAlpha(.34f);
            canvas.DrawPath(path, paint);
        }
    }

    private static Color SkyOf(MobuClass mobuClass) =>
        mobuClass == MobuClass.None ? Color.Parse("#7A68B8") : GameDefines.GetColorHexMobuBgFromClass(mobuClass).HexToColor();

    private static SKColor ShadowOn(MobuClass mobuClass) => Color.Lerp(SkyOf(mobuClass), _night, .62f).WithAlpha(.75f);
}
