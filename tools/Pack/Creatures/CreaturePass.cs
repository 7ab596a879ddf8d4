using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Brelvane.MobuMixer;
using Core;
using Engine;
using Mobu.Look;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Mobu.Pack.Creatures;

/// <summary>
/// Turns the drawings, palettes and motions of the creature kit into the data from which the client builds a creature of
/// any genes. All names come from the drawings' file names: parts/horn/beast-02-little-branch.svg is the horn that a gene
/// calls beast 2, and its sample, its picture and its card are called beast-horn-02.
/// </summary>
public static class CreaturePass
{
    internal const string AtlasFolder = "atlas-single";
    internal const string Stuff = "mobu-2d-v3-stuff";

    private static readonly string[] Classes = [.. Enum.GetNames<CharacterClass>().SkipLast(1)];
    private static readonly string[] PartTypes = Enum.GetNames<MobuPartType>();

    /// <param name="content">The content folder.</param>
    /// <param name="output">The folder of packed content.</param>
    public static void Run(string content, string output)
    {
        string art = Path.Combine(content, "art", "creatures");
        var palettes = JObject.Parse(File.ReadAllText(Path.Combine(art, "palettes.json")));
        var common = (JObject)palettes["common"]!;
        var atlas = new PaperAtlas(SKColor.Parse((string)common["white"]!), SKColor.Parse((string)common["dark"]!));

        var faces = Directory.GetFiles(Path.Combine(art, "faces"), "*.svg").Order(StringComparer.Ordinal)
            .ToDictionary(file => Path.GetFileNameWithoutExtension(file),
                file => new PaperSprite(Path.GetFileNameWithoutExtension(file), [.. Shapes(new(file))]));
        var bodies = Directory.GetFiles(Path.Combine(art, "bodies"), "*.svg").Order(StringComparer.Ordinal).AsParallel().AsOrdered()
            .Select(file => BodyRig.Build(BodyName(Path.GetFileNameWithoutExtension(file)), new(file))).ToList();
        SampleBuilder Body(string name) => bodies.Find(body => body.Sample.name == BodyName(name))
            ?? throw new InvalidDataException($"there is no body {name}");
        var parts = PartTypes.SelectMany(type => Directory.GetFiles(Path.Combine(art, "parts", type), "*.svg").Order(StringComparer.Ordinal)
            .Select(file => new PartFile(type, file))).ToList();
        var partRigs = parts.AsParallel().AsOrdered().Select(part => PartRig.Build(part.Id, part.Type, new(part.File),
            part.Type == "ears" ? new(part.File, mirrored: true) : null, faces)).ToList();
        var motions = Directory.GetFiles(Path.Combine(art, "motions"), "*.txt").Order(StringComparer.Ordinal).SelectMany(Motion.Read).ToList();
        foreach (var motion in motions.Where(motion => motion.Body != null))
        {
            Body(motion.Body!).Sample.keyAnimations.Add(motion.Name, Key(motion));
        }

        string folder = FolderOf(Stuff, output);
        var mystic = new MysticBodies(content, Classes);
        atlas.Lay(Stuff, bodies.Concat(partRigs).SelectMany(rig => rig.Sprites).Concat(faces.Values).Concat(mystic.Sprites));
        var samples = bodies.ConvertAll(rig => rig.Build());
        samples.AddRange(Classes.Select(name => mystic.Mark(Body(name), name)).ToList());
        Parallel.Invoke(
            () => atlas.Write(Path.Combine(folder, AtlasFolder), Stuff),
            () => WriteJson(Path.Combine(folder, Stuff + "-genes.json"), Genes(palettes, parts)),
            () => WriteJson(Path.Combine(folder, Stuff + "-samples.json"), new
            {
                version = 1,
                items = samples.Concat(partRigs.SelectMany(PartRig.Stages)).ToDictionary(sample => sample.name!),
                sortingRules = DrawingOrder,
            }),
            () => StarterFigures.Write(Path.Combine(content, "tables"), Path.Combine(output, "figures")),
            () => WriteJson(Path.Combine(folder, Stuff + "-animations.json"), Animations(motions, new(Body("beast")))));
    }

    /// <summary>Of the parts behind the body each stands before those listed for it; of the face the mouth lies below the eyes.</summary>
    private static readonly Dictionary<string, string[]> DrawingOrder = new()
    {
        ["back"] = ["tail"],
        ["ear-l"] = ["back"],
        ["horn"] = ["ear-l"],
        ["ear-r"] = ["horn"],
        ["eyes"] = ["mouth"],
        ["eyes-worn"] = ["mouth"],
    };

    /// <summary>Times nine classes; with the rows for skins and banners, as many as a slot's one byte can tell apart.</summary>
    private const int ColorValues = 24;

    /// <summary>
    /// Each palette comes back with the two papers swapped on some parts: one digit for body, back, ears, eyes, horn,
    /// tail and mouth.
    /// </summary>
    private static readonly string[] SwappedPapers = ["0000000", "0010010", "0010000", "0000010"];

    private static SKColor Mix(SKColor color, SKColor over, float share)
    {
        byte Channel(byte a, byte b) => (byte)MathF.Round(a + (b - a) * share);
        return new(Channel(color.Red, over.Red), Channel(color.Green, over.Green), Channel(color.Blue, over.Blue));
    }

    private sealed record PartFile(string Type, string File)
    {
        private readonly string[] words = Path.GetFileNameWithoutExtension(File).Split('-');

        public string Class => words[0];
        public int Value => int.Parse(words[1], CultureInfo.InvariantCulture);
        public string Id => $"{Class}-{Type}-{words[1]}";
    }

    private static object Genes(JObject palettes, List<PartFile> parts)
    {
        var colors = new List<object>();
        void Add(JToken look, int skin, string @class, int value, string swapped, JToken? tint = null)
        {
            string Hex(string role)
            {
                var color = SKColor.Parse((string)look[role]!);
                if ((string?)tint?[role] is { } over)
                {
                    color = Mix(color, SKColor.Parse(over), (float)tint["share"]!);
                }
                return color.ToString()[3..];
            }
            colors.Add(new
            {
                skin,
                @class,
                color_value = value,
                primary1 = Hex("a"),
                shaded1 = Hex("a-shade"),
                primary2 = Hex("b"),
                shaded2 = Hex("b-shade"),
                line = Hex("line"),
                partColorShift = swapped,
            });
        }

        foreach (string name in Classes)
        {
            var looks = (JArray)palettes[name]!;
            for (int value = 0; value < ColorValues; value++)
            {
                Add(looks[value % looks.Count], 0, name, value, SwappedPapers[value / looks.Count % SwappedPapers.Length]);
            }
            // All values without a row.
            Add(looks[0], 0, name, -1, SwappedPapers[0]);
        }
        // Rare creatures have a skin of their own, which shines through the colours of every class.
        foreach (var (skin, tint) in ((JArray)palettes["skins"]!).Index())
        {
            foreach (string name in Classes)
            {
                Add(palettes[name]![0]!, skin + 1, name, -1, SwappedPapers[0], tint);
            }
        }
        // No gene has this skin, so no creature gets these.
        foreach (var (value, look) in ((JArray)palettes["banner"]!).Index())
        {
            Add(look, -1, "any", value, SwappedPapers[0]);
        }
        Add(palettes["mystic"]!, -2, "any", 0, SwappedPapers[0]);
        if (colors.Count > byte.MaxValue + 1)
        {
            throw new InvalidDataException($"{colors.Count} palettes are more than a slot can tell apart");
        }
        return new
        {
            version = 3,
            items = new
            {
                colors,
                // One row for all classes: the class picks the body.
                bodies = new[]
                {
                    new { skin = 0, bodyValue = -1, mysticValue = 0, bodyName = BodyName("{class}") },
                    new { skin = 0, bodyValue = -1, mysticValue = 1, bodyName = BodyName(MysticBodies.Name + "{class}") },
                },
                parts = parts.Select(part => new
                {
                    @class = part.Class,
                    partType = part.Type,
                    partValue = part.Value,
                    skins = new[] { part.Id },
                    skinsLv2 = new[] { part.Id + PartRig.Grown },
                }),
            },
        };
    }

    private static object Animations(List<Motion> motions, Followers followers) => new
    {
        version = 1,
        items = new
        {
            // An animation that only single bodies have gets no key for all others.
            // By name, so that a figure's first animation is to idle.
            header = motions.GroupBy(motion => motion.Name).OrderBy(same => same.Key, StringComparer.Ordinal).Select(same => new
            {
                name = same.Key,
                defaultKey = same.Where(motion => motion.Body == null).Select(Key).FirstOrDefault(""),
            }),
            animations = motions.AsParallel().AsOrdered().Select(motion => (Key: Key(motion), Tracks: MotionTracks.Write(motion, followers)))
                .ToList().ToDictionary(pair => pair.Key, pair => pair.Tracks),
        },
    };

    /// <summary>Where a set of samples lies, with its pictures in the folder of the atlas.</summary>
    internal static string FolderOf(string stuff, string output)
    {
        string folder = Path.Combine(output, "resources", stuff);
        Directory.CreateDirectory(Path.Combine(folder, AtlasFolder));
        return folder;
    }

    internal static string BodyName(string name) => "body-" + name;

    private static string Key(Motion motion) => motion.Body == null ? motion.Name : $"{motion.Name}@{motion.Body}";

    private static IEnumerable<PaperShape> Shapes(PaperDrawing drawing) => drawing.Groups.SelectMany(group => group.Shapes);

    internal static void WriteJson(string path, object value)
    {
        var writer = Json.CreateShared();
        writer.DefaultValueHandling = DefaultValueHandling.Ignore;
        AtomicFile.Write(path, writer.Write(value));
    }
}
