/*
 * Builds a marked variant of a finished body for a class, with an emblem and six places for digits
 * on the torso. The digit and emblem sprites are drawn once, when the object is made, and shared
 * by all variants. Mark adds slots and mesh attachments that name those sprites as their path, so
 * Sprites has to reach the atlas as well. The rig itself is left unchanged.
 */
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Brelvane.MobuMixer;
using Mobu.Look;
using Mobu.Pack.Letters;
using SkiaSharp;
using Paper = Mobu.Look.Paper;

namespace Mobu.Pack.Creatures;

/// <summary>Each body once more, with places on its flank for the emblem of its class and the creature's number.</summary>
internal sealed class MysticBodies(string content, IEnumerable<string> classes)
{
    public const string Name = "mystic-";

    private const float DigitSize = .046f, DigitStep = 27, EmblemSize = .85f;
    /// <summary>
    /// From left to right, so "a" is the rightmost digit.
    /// </summary>
    private const string Places = "fedcba";

    private readonly List<PaperSprite> digits = DrawDigits(new LetterSheet(Path.Combine(content, "letters", "mobu.glyphs"), new()));
    /// <summary>
    /// The shapes of all groups are flattened into one sprite of line paper. A class named twice
    /// makes ToDictionary throw, and Mark throws for a class that is not among these.
    /// </summary>
    private readonly Dictionary<string, PaperSprite> emblems = classes.ToDictionary(name => name, name =>
        Draw("mystic-class-" + name, new PaperDrawing(Path.Combine(content, "art", "icons", $"class-{name}.svg")).Groups.SelectMany(group => group.Shapes).Select(shape => shape.Path), EmblemSize, EmblemSize));

    public IEnumerable<PaperSprite> Sprites => digits.Concat(emblems.Values);

    /// <param name="rig">The finished body. Bones, pictures and motions stay its own.</param>
    public SampleSkeletonData Mark(SampleBuilder rig, string mobuClass)
    {
        var body = rig.Sample;
        // The copy keeps the new slots out of the rig's own skin, so the same rig can be marked
        // for another class. The dictionaries inside it are still shared.
        var attachments = new Dictionary<string, Dictionary<string, SampleSkinAttachmentData>>(body.skins[0].attachments);
        var (torso, place) = (rig.PlaceOfBone("torso"), rig.PlaceOfNumber);
        var slots = new List<SampleSlotData>();
        void Add(string slot, Dictionary<string, SampleSkinAttachmentData> pictures)
        {
            slots.Add(new() { name = slot, bone = "torso" });
            attachments.Add(slot, pictures);
        }

        var emblem = emblems[mobuClass];
        Add("body-class", new() { ["body-class-" + mobuClass] = Lay(emblem, new(place.X - torso.X, torso.Y - place.Y + 24), isMirrored: false) });
        foreach (var (index, letter) in Places.Index())
        {
            // The six digits are centred on the place of the number: offsets run from -2.5 * 27 =
            // -67.5 to 67.5. Drawings have y down and bones y up, hence torso minus place for y.
            var at = new SKPoint(place.X - torso.X + (index - 2.5f) * DigitStep, torso.Y - place.Y - 18);
            // Each place holds all ten digits, plain and mirrored, so 20 pictures, with names such
            // as body-id-07 followed by the class and perhaps -flipx.
            Add("body-id-" + letter, digits.Index().SelectMany(digit => new[] { false, true }.Select(isMirrored =>
                (Name: string.Create(CultureInfo.InvariantCulture, $"body-id-{digit.Index:00}-{mobuClass}{(isMirrored ? "-flipx" : "")}"), Picture: Lay(digit.Item, at, isMirrored))))
                .ToDictionary(digit => digit.Name, digit => digit.Picture));
        }
        // The marks go right before this slot. If it is missing, the index is -1, Take gives
        // nothing and Skip everything, so they come first.
        int front = body.slots.FindIndex(slot => slot.name == SampleBuilder.InFrontOfBody);
        return new()
        {
            name = CreaturePass.BodyName(Name + mobuClass),
            bones = body.bones,
            slots = [.. body.slots.Take(front), .. slots, .. body.slots.Skip(front)],
            skins = [new() { name = body.skins[0].name, attachments = attachments }],
            keyAnimations = body.keyAnimations,
        };
    }

    /// <summary>
    /// The negative y scale turns the outlines over, which the emblems do not need.
    /// </summary>
    private static List<PaperSprite> DrawDigits(LetterSheet letters) =>
        [.. Enumerable.Range(0, 10).Select(digit => Draw($"mystic-{digit}", [letters.Letters['0' + digit].Outline], DigitSize, -DigitSize))];

    private static PaperSprite Draw(string name, IEnumerable<SKPath> paths, float scaleX, float scaleY) => new(name, [.. paths.Select(path =>
    {
        // Transform changes a path in place, so it works on a copy and leaves the letter sheet as
        // it was.
        var drawn = new SKPath(path);
        drawn.Transform(SKMatrix.CreateScale(scaleX, scaleY));
        return new PaperShape(drawn, Paper.Line);
    })]);

    /// <param name="middle">Seen from the bone, y up.</param>
    private static SampleSkinAttachmentData Lay(PaperSprite sprite, SKPoint middle, bool isMirrored)
    {
        // Just the size of the sprite counts here, not where it lay in its drawing. Corners run
        // from the top left clockwise, in step with the uvs; mirroring swaps u and leaves the
        // corners alone.
        var (x, y) = (sprite.Place.Width / 2f, sprite.Place.Height / 2f);
        var (left, right) = isMirrored ? (1, 0) : (0, 1);
        return new()
        {
            type = "mesh",
            path = sprite.Name,
            width = sprite.Place.Width,
            height = sprite.Place.Height,
            uvs = [left, 0, right, 0, right, 1, left, 1],
            vertices = [middle.X - x, middle.Y + y, middle.X + x, middle.Y + y, middle.X + x, middle.Y - y, middle.X - x, middle.Y - y],
            triangles = [0, 1, 2, 2, 3, 0],
        };
    }
}
