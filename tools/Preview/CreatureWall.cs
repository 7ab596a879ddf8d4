/*
 * Fills a wall of nine columns and three rows with random creatures, one class to a column.
 * LoadParts packs the drawings and starts the mixer, Draw puts one figure per place on a canvas,
 * and the stage then runs for the given time before the picture is taken. All chance comes from
 * one Random made from the seed, so the order of the draws is part of the result.
 */
using System;
using System.Linq;
using System.Numerics;
using Brelvane.MobuMixer;
using Brelvane.MobuMixer.Vessa;
using Engine;
using Engine.Figures;
using Mobu.Look;
using Mobu.Pack;
using MobuMixerHelper;
using SkiaSharp;

namespace Mobu.Preview;

/// <summary>Random creatures of all classes, packed from the drawings as they are now.</summary>
internal static class CreatureWall
{
    public const string Name = "creatures";

    private const int Columns = 9, Rows = 3;

    /// <summary>
    /// Shared by the whole process: drawings that change after the first call are not packed again
    /// by LoadParts.
    /// </summary>
    private static bool isLoaded;

    /// <summary>How high and wide a creature's place is, in the units of the drawings.</summary>
    private const float Place = 660;

    /// <summary>What figures are built from, once a run.</summary>
    public static void LoadParts()
    {
        if (isLoaded)
        {
            return;
        }
        isLoaded = true;
        Packing.Refresh(Content.Root, Content.Packed);
        Mixer.Init();
        MixerCache.UseMixer();
    }

    public static SKImage Draw(Options options)
    {
        LoadParts();
        using var host = new Host(options.Width, options.Height);
        var canvas = Stage.NewCanvas();
        var random = new Random(options.Seed);
        for (int i = 0; i < Columns * Rows; i++)
        {
            // The column gives the class, so creatures 0, 9 and 18 share class 0 and stand one
            // above the other.
            var look = RandomCreature(random, (CharacterClass)(i % Columns), Mixer.Builder.mobuMixerMaterials.Genes);
            float width = Screen.Reference.X / Columns, height = Screen.Reference.Y / Rows;
            var graphic = new SceneObject("Creature", canvas).Add<SkeletonGraphic>();
            // Counted in places from the middle of the canvas. Creature 0 is at (0 - 4 + 0.03) =
            // -3.97 widths and (1.5 - 0 - 0.93) = 0.57 heights; creature 26 is at 4.03 and -1.43.
            // The division i / Columns must stay a whole number, or the rows would slant.
            graphic.Transform.AnchoredPosition = new Vector2((i % Columns - (Columns - 1) / 2f + 0.03f) * width, (Rows / 2f - i / Columns - 0.93f) * height);
            graphic.Transform.LocalScale = new(width / Place);
            graphic.Show(Mixer.Builder.BuildPexilFromGene("", look, null, 1));
        }
        Stage.Run(host, options.Seconds);
        return host.Snapshot();
    }

    /// <summary>Half of its parts are those of its own class.</summary>
    private static MobuBodyStructure RandomCreature(Random random, CharacterClass ownClass, MobuGenesStuff genes)
    {
        var body = new MobuBodyStructure { @class = ownClass, primaryColors = [random.Next(24), 0, 0] };
        // Each pass draws from the shared Random, so another order of parts gives other creatures
        // for the same seed.
        foreach (var type in GeneText.PartOrder)
        {
            var all = genes.partSamples.Where(part => part.partType == type).ToList();
            var own = all.Where(part => part.@class == ownClass).ToList();
            // The class's own parts are also in the pool of all, so they come up in more than half
            // of the cases: with 2 own parts among 10 it is 0.5 + 0.5 × 0.2 = 60%. Without own
            // parts no coin is tossed.
            var pool = own.Count > 0 && random.Next(2) == 0 ? own : all;
            // Every part type needs at least one sample: for an empty pool Next gives 0 and the
            // index throws.
            var part = pool[random.Next(pool.Count)];
            body.parts[type] = new() { groups = [new() { @class = part.@class, value = part.partValue }] };
        }
        return body;
    }
}
