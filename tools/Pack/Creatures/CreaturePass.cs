using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Brelvane.MobuMixer;
using Core;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Mobu.Look;
using SkiaSharp;

namespace Mobu.Pack.Creatures;

/// <summary>
/// Turns the drawings, palettes and motions of the creature kit into the data from which the client builds a creature of
/// any genes. All names come from the drawings' file names: parts/horn/beast-02-little-branch.svg is the horn that a gene
/// calls beast 2, and its sample, its picture and its card are called beast-horn-02.
/// </summary>
public static class CreaturePass
{
    const string Stuff = "mobu-2d-v3-stuff";

    static readonly string[] Classes = [.. Enum.GetNames<CharacterClass>().SkipLast(1)];
    static readonly string[] PartTypes = Enum.GetNames<MobuPartType>();

    /// <param name="art">The folder of the creature kit.</param>
    /// <param name="output">The resources folder to write to.</param>
    public static void Run(string art, string output)
    {
        var palettes = JObject.Parse(File.ReadAllText(Path.Combine(art, "palettes.json")));
        var common = (JObject)palettes["common"]!;
        var atlas = new PaperAtlas(SKColor.Parse((string)common["white"]!), SKColor.Parse((string)common["dark"]!));

        var faces = Directory.GetFiles(Path.Combine(art, "faces"), "*.svg").Order(StringComparer.Ordinal)
            .ToDictionary(file => Path.GetFileNameWithoutExtension(file),
                file => new PaperSprite("eyes-" + Path.GetFileNameWithoutExtension(file), [.. Shapes(new(file))]));
        var bodies = Classes.AsParallel().AsOrdered()
            .Select(name => BodyRig.Build("body-" + name, new(Path.Combine(art, "bodies", name + ".svg")))).ToList();
        var parts = PartTypes.SelectMany(type => Directory.GetFiles(Path.Combine(art, "parts", type), "*.svg").Order(StringComparer.Ordinal)
            .Select(file => new PartFile(type, file))).ToList();
        var partRigs = parts.AsParallel().AsOrdered().Select(part => PartRig.Build(part.Id, part.Type, new(part.File),
            part.Type == "ears" ? new(part.File, mirrored: true) : null, faces)).ToList();
        var motions = Directory.GetFiles(Path.Combine(art, "motions"), "*.txt").Order(StringComparer.Ordinal).SelectMany(Motion.Read).ToList();
        foreach (var motion in motions.Where(motion => motion.Body != null))
            bodies[Array.IndexOf(Classes, motion.Body)].Sample.keyAnimations.Add(motion.Name, Key(motion));

        string folder = Path.Combine(output, Stuff), atlasFolder = Path.Combine(folder, "atlas-single");
        Directory.CreateDirectory(atlasFolder);
        var rigs = bodies.Concat(partRigs).ToList();
        atlas.Lay(Stuff, rigs.SelectMany(rig => rig.Sprites).Concat(faces.Values));
        Parallel.Invoke(
            () => atlas.Write(atlasFolder, Stuff),
            () => WriteJson(Path.Combine(folder, Stuff + "-genes.json"), Genes(palettes, parts)),
            () => WriteJson(Path.Combine(folder, Stuff + "-samples.json"), new
            {
                version = 1,
                items = rigs.Select(rig => rig.Build()).ToDictionary(sample => sample.name!),
                sortingRules = DrawingOrder,
            }),
            () => WriteJson(Path.Combine(folder, Stuff + "-animations.json"), Animations(motions, new(bodies[0]))));
    }

    /// <summary>Of the parts behind the body each stands before those listed for it; of the face the mouth lies below the eyes.</summary>
    static readonly Dictionary<string, string[]> DrawingOrder = new()
    {
        ["back"] = ["tail"],
        ["ear-l"] = ["back"],
        ["horn"] = ["ear-l"],
        ["ear-r"] = ["horn"],
        ["eyes"] = ["mouth"],
        ["eyes-worn"] = ["mouth"],
    };

    sealed record PartFile(string Type, string File)
    {
        readonly string[] words = Path.GetFileNameWithoutExtension(File).Split('-');

        public string Class => words[0];
        public int Value => int.Parse(words[1], CultureInfo.InvariantCulture);
        public string Id => $"{Class}-{Type}-{words[1]}";
    }

    static object Genes(JObject palettes, List<PartFile> parts)
    {
        var colors = new List<object>();
        foreach (string name in Classes)
        {
            var looks = (JArray)palettes[name]!;
            for (int value = 0; value <= looks.Count; value++)
            {
                // The last row of a class serves all other values.
                var look = (JObject)looks[value % looks.Count];
                string Hex(string role) => ((string)look[role]!)[1..].ToLowerInvariant();
                colors.Add(new
                {
                    skin = 0,
                    @class = name,
                    color_value = value < looks.Count ? value : -1,
                    primary1 = Hex("a"),
                    shaded1 = Hex("a-shade"),
                    primary2 = Hex("b"),
                    shaded2 = Hex("b-shade"),
                    line = Hex("line"),
                    partColorShift = (string?)look["swapped"] ?? "0000000",
                });
            }
        }
        return new
        {
            version = 3,
            items = new
            {
                colors,
                // One row for all: the class picks the body.
                bodies = new[] { new { skin = 0, bodyValue = -1, mysticValue = -1, bodyName = "body-{class}" } },
                parts = parts.Select(part => new
                {
                    @class = part.Class,
                    partType = part.Type,
                    partValue = part.Value,
                    skins = new[] { part.Id },
                    skinsLv2 = new[] { part.Id },
                }),
            },
        };
    }

    static object Animations(List<Motion> motions, Followers followers) => new
    {
        version = 1,
        items = new
        {
            header = motions.Where(motion => motion.Body == null).Select(motion => new { name = motion.Name, defaultKey = Key(motion) }),
            animations = motions.AsParallel().AsOrdered().Select(motion => (Key: Key(motion), Tracks: MotionTracks.Write(motion, followers)))
                .ToList().ToDictionary(pair => pair.Key, pair => pair.Tracks),
        },
    };

    static string Key(Motion motion) => motion.Body == null ? motion.Name : $"{motion.Name}@{motion.Body}";

    static IEnumerable<PaperShape> Shapes(PaperDrawing drawing) => drawing.Groups.SelectMany(group => group.Shapes);

    static void WriteJson(string path, object value)
    {
        var writer = Json.CreateShared();
        writer.DefaultValueHandling = DefaultValueHandling.Ignore;
        File.WriteAllText(path, writer.Write(value));
    }
}
