using Brelvane.MobuMixer.Vessa;
using Core;
using Engine;
using Engine.Figures;

namespace Mobu.Look;

/// <summary>Figures by their address: "summoner/mushroom" is built as content/figures/summoner/mushroom.json tells.</summary>
public static class StoredFigures
{
    public const string Folder = "figures/";

    /// <summary>Null when nothing has that address. The figure itself is built when it is first shown.</summary>
    public static SkeletonDataAsset Load(string address)
    {
        if (Content.ReadText($"{Folder}{address}.json") is not { } text)
        {
            return null;
        }
        var recipe = Json.Shared.Read<FigureRecipe>(text);
        if (recipe.isChimera)
        {
            Mixer.LoadChimeras();
        }
        return new(address, scale => Build(recipe, scale), recipe.scale);
    }

    private static SkeletonData Build(FigureRecipe recipe, float scale)
    {
        // Nobody started the game when a tool only looks at a template.
        if ((recipe.isChimera ? Mixer.LoadChimeras().GetAwaiter().GetResult() : Mixer.Builder) is not { } builder)
        {
            return new();
        }
        var (combo, variant) = recipe.Read(builder.mobuMixerMaterials.Genes);
        // A fault is in the log by now, and an empty figure harms nobody.
        return builder.BuildPexilAdultCombo(combo, variant, scale * recipe.size).skeletonDataAsset?.Data ?? new();
    }
}
