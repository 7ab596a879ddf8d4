/*
 * Checks the stored content rather than code paths: recipes below the figures folder are built
 * into skeletons, and the gene texts of the opponents' table are resolved to samples. Both go
 * through FigureRecipe.Read with the shared gene tables, whose Combo holds one sample per part.
 */
#nullable disable
using System.IO;
using System.Linq;
using Brelvane.MobuMixer;
using Core;
using Mobu.Look;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Mobu.Tests.Look;

public class FigureRecipeTests
{
    private static MixedSkeletonData Build(FigureRecipe recipe) =>
        PackedCreatures.Stuff.GenerateAssetLite(recipe.Read(PackedCreatures.Genes).Combo, [], "");

    [Fact]
    public void EveryStoredFigureCanBeBuilt()
    {
        foreach (string file in Directory.GetFiles(PackedCreatures.Content("figures"), "*.json", SearchOption.AllDirectories))
        {
            var recipe = Json.Shared.Read<FigureRecipe>(File.ReadAllText(file));
            var figure = Build(recipe);

            var worn = recipe.parts.Keys.Select(type => type == "ears" ? "ear-l" : type);
            // Assert.Subset takes the larger set first, so further slots are fine, but a part of
            // the recipe without a slot fails. A slot "x-worn" counts as "x".
            Assert.Subset(figure.skins[0].attachments.Keys.Select(slot => slot.Replace("-worn", "")).ToHashSet(), worn.ToHashSet());
            Assert.Subset(figure.animations.Keys.ToHashSet(),
                (recipe.body == "banner" ? new[] { "start", "idle" } : ["action/idle/normal", "defense/hit-die"]).ToHashSet());
        }
    }

    [Fact]
    public void EveryOpponentWearsAllItsParts()
    {
        var teams = JArray.Parse(File.ReadAllText(PackedCreatures.Content("server", "opponents.json")));
        foreach (string genes in teams.SelectMany(team => team["creatures"]).Select(creature => (string)creature["genes"]))
        {
            // A null in the combo is a part for which the tables gave no sample.
            Assert.DoesNotContain(null, new FigureRecipe { genes = genes }.Read(PackedCreatures.Genes).Combo.Values);
        }
    }
}
