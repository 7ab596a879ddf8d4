using System.IO;
using System.Linq;
using System.Threading.Tasks;

namespace Mobu.Pack.Creatures;

/// <summary>
/// Makes a figure and a portrait of each chimera where its row says. Their drawings lie beside those of the creatures, in
/// files of their own, because few players meet one soon after the start.
/// </summary>
public static class ChimeraPass
{
    internal const string Stuff = "chimera-stuff";

    public static void Run(string content, string output)
    {
        var chimeras = StarterFigures.Rows(Path.Combine(content, "tables"), "ChimeraInfos")
            .Select(row => (Asset: row["asset"], Avatar: row["avatar"], Drawing: Path.Combine(content, "art", row["asset"] + ".svg"))).DistinctBy(chimera => chimera.Asset)
            // The check of the tables names those that nobody has drawn.
            .Where(chimera => File.Exists(chimera.Drawing)).ToList();
        var rigs = chimeras.AsParallel().AsOrdered().Select(chimera => ChimeraRig.Build(CreaturePass.BodyName(Path.GetFileName(chimera.Asset)), new(chimera.Drawing))).ToList();
        string folder = CreaturePass.FolderOf(Stuff, output);
        var atlas = new PaperAtlas(default, default);
        atlas.Lay(Stuff, rigs.SelectMany(rig => rig.Sprites));
        Parallel.Invoke(
            () => atlas.Write(Path.Combine(folder, CreaturePass.AtlasFolder), Stuff),
            () => CreaturePass.WriteJson(Path.Combine(folder, Stuff + "-samples.json"), new { version = 1, items = rigs.Select(rig => rig.Build()).ToDictionary(sample => sample.name!) }),
            () => chimeras.ForEach(chimera =>
            {
                CreaturePass.WriteJson(Place(output, "figures", chimera.Asset + ".json"), new { body = Path.GetFileName(chimera.Asset), isChimera = true });
                ChimeraAvatar.Write(chimera.Drawing, Place(output, "art", chimera.Avatar + ".svg"));
            }));
    }

    private static string Place(string output, string folder, string file)
    {
        string path = Path.Combine(output, folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        return path;
    }
}
