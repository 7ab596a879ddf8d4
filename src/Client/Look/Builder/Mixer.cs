/*
 * Reads genes, samples, animations and pictures from the packed content and keeps the builder made
 * from them in static fields. Init or InitAsync has to finish before Builder gives anything;
 * MixerCache.UseMixer copies that value, so it belongs after them. LoadChimeras makes a second
 * builder that reuses the genes and animations of the first. Both loads run as tasks that are
 * kept, so that later calls share them.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Threading.Tasks;
using Engine;
using Mobu.Look;

namespace Brelvane.MobuMixer.Vessa;

/// <summary>Loads what creatures are built from, once per run.</summary>
public static class Mixer
{
    public const string StuffName = "mobu-2d-v3-stuff";
    private const string ChimeraStuffName = "chimera-stuff";

    /// <summary>
    /// The name serves as folder and as start of the file names, as in
    /// "resources/mobu-2d-v3-stuff/mobu-2d-v3-stuff-genes.json".
    /// </summary>
    private const string Folder = $"resources/{StuffName}/";
    private const string AtlasFolder = "atlas-single/";

    private static Mobu2dBuilder _builder;
    private static Task _loading;
    private static Task<Mobu2dBuilder> _chimeras;

    /// <summary>Null before <see cref="Init"/>.</summary>
    public static Mobu2dBuilder Builder
    {
        get
        {
            if (_builder == null)
            {
                EngineLog.Warning("Mixer is not initialzed. Please call Mixer.Init() first!");
            }
            return _builder;
        }
    }

    /// <summary>Loads beside the main thread; whoever asks meanwhile waits for the same. After a failure the next call tries again.</summary>
    public static Task InitAsync()
    {
        // The null check belongs to both cases before it. A running load is returned as it is, a
        // finished one only if it left a builder; the task catches its own exceptions, so a
        // missing builder is the one sign of failure.
        if (_loading is null or { IsCompleted: true } && _builder == null)
        {
            _loading = Task.Run(() =>
            {
                try
                {
                    _builder = new(LoadMixer());
                }
                catch (Exception e)
                {
                    EngineLog.Exception(e, "The creatures can't be loaded");
                }
            });
        }
        return _loading;
    }

    /// <summary>
    /// Blocks until the load ends and does not throw when it fails: the log tells, and Builder
    /// stays null.
    /// </summary>
    public static void Init() => InitAsync().GetAwaiter().GetResult();

    /// <summary>Chimeras move as creatures do, but their samples are only read when one is asked for. Null without creatures.</summary>
    public static Task<Mobu2dBuilder> LoadChimeras()
    {
        // Exceptions are not caught here, so whoever awaits the task gets them, and the next call
        // replaces the failed task. Without creatures the null result is not stored, so a call
        // after Init can still load.
        if (_chimeras is null or { IsCompletedSuccessfully: false, IsCompleted: true } && Builder is { mobuMixerMaterials: var creatures })
        {
            _chimeras = Task.Run(() =>
            {
                const string folder = $"resources/{ChimeraStuffName}/";
                var mixer = new MobuMixerStuff { animationHeaders = creatures.Mixer.animationHeaders, animationCRCMap = creatures.Mixer.animationCRCMap };
                mixer.LoadSamples(Text($"{folder}{ChimeraStuffName}-samples.json"));
                return new Mobu2dBuilder(new(creatures.Genes, mixer, ReadPictures(folder, ChimeraStuffName)));
            });
        }
        return _chimeras ?? Task.FromResult<Mobu2dBuilder>(null);
    }

    private static MobuMixerMaterials LoadMixer()
    {
        // The pictures take as long as all texts together.
        var pictures = Task.Run(() => ReadPictures(Folder, StuffName));
        var genes = new MobuGenesStuff();
        genes.Load(Text($"{Folder}{StuffName}-genes.json"));
        var mixer = new MobuMixerStuff();
        mixer.Load(Text($"{Folder}{StuffName}-samples.json"), Text($"{Folder}{StuffName}-animations.json"));
        return new(genes, mixer, pictures.GetAwaiter().GetResult());
    }

    /// <summary>
    /// The reader asks for three pictures a page, with "_splat0", "_line" and "_color" after its
    /// name, and does so from several threads at once, so the callback must bear parallel calls.
    /// </summary>
    private static IReadOnlyDictionary<string, PartPicture> ReadPictures(string folder, string name) =>
        PartPictures.Read(Text($"{folder}{AtlasFolder}{name}.txt"), page => Bytes($"{folder}{AtlasFolder}{page}.png"));

    /// <summary>
    /// Turns null into an exception, so that one missing file ends the whole load and no builder is
    /// made from half of the content.
    /// </summary>
    private static string Text(string path) => Content.ReadText(path) ?? throw Missing(path);

    private static byte[] Bytes(string path) => Content.ReadBytes(path) ?? throw Missing(path);

    private static FileNotFoundException Missing(string path) => new($"There is no \"{path}\": build the program to pack its content.");
}
