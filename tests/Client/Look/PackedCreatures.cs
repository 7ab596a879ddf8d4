/*
 * Runs the creature pass over the test content folder and serves what it wrote, both as raw files
 * and as loaded gene and sample data. Each of the two steps sits behind a static Lazy, so the
 * first caller pays for it and later ones share the result. Loading reads the packed files and
 * thereby starts the packing if nobody has yet. StartMixer points the engine at the same output.
 */
#nullable disable
using System;
using System.IO;
using Brelvane.MobuMixer;
using Brelvane.MobuMixer.Vessa;
using Mobu.Pack.Creatures;
using MobuMixerHelper;

namespace Mobu.Tests.Look;

/// <summary>The creature data as the game has it, packed once for all tests.</summary>
public static class PackedCreatures
{
    private static readonly Lazy<string> resources = new(() =>
    {
        string output = Path.Combine(AppContext.BaseDirectory, "creatures");
        CreaturePass.Run(TestRun.ContentFolder, output);
        return output;
    });

    public static string Content(params string[] path) => Path.Combine([TestRun.ContentFolder, .. path]);

    /// <summary>Starts the builder as the game does.</summary>
    public static void StartMixer()
    {
        // Reading resources.Value finishes the packing here, so Init runs with the engine already
        // pointed at files that exist.
        Engine.Content.Packed = resources.Value;
        Mixer.Init();
        MixerCache.UseMixer();
    }

    public static string Text(string name) => File.ReadAllText(Path.Combine(resources.Value, "resources", "mobu-2d-v3-stuff", name));

    public static byte[] Page(string name) =>
        File.ReadAllBytes(Path.Combine(resources.Value, "resources", "mobu-2d-v3-stuff", "atlas-single", name + ".png"));

    private static readonly Lazy<(MobuGenesStuff, MobuMixerStuff)> loaded = new(() =>
    {
        var genes = new MobuGenesStuff();
        genes.Load(Text("mobu-2d-v3-stuff-genes.json"));
        var mixer = new MobuMixerStuff();
        mixer.Load(Text("mobu-2d-v3-stuff-samples.json"), Text("mobu-2d-v3-stuff-animations.json"));
        return (genes, mixer);
    });

    public static MobuGenesStuff Genes => loaded.Value.Item1;

    public static MobuMixerStuff Stuff => loaded.Value.Item2;

    public static MixedSkeletonData Mix(MobuBodyStructure body) => Stuff.GenerateAssetLite(Genes.GetAdultCombo(body), [], "");
}
