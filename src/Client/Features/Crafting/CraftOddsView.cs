/*
 * Shows the chances of a craft by type, rarity and class, and the progress towards its sure
 * rarity. Show looks up the recipe's weight tables, applies the helpers to them and passes each to
 * ShowRates, together with the usual weights to compare with. The rarity table also names the pity
 * id, by which ShowPity finds its brackets and the player's points.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>What a craft may give and how likely it is, and how far off its sure reward.</summary>
public class CraftOddsView : Component
{
    public RecipeRateView runeCharmRate;
    public RecipeRateView rarityRate;
    public RecipeRateView classRate;

    /// <summary>There while the craft leads to a sure rarity.</summary>
    public SceneObject pity;
    public Image pityRarity;
    public Label pityText;
    public Slider rareSlider;
    public Slider epicSlider;
    public Slider mysticSlider;
    public TooltipSource pityTooltip;

    private readonly List<RecipeRateView> runeCharmRateViews = [];
    private readonly List<RecipeRateView> rarityRateViews = [];
    private readonly List<RecipeRateView> classRateViews = [];

    /// <param name="helpers">What lies in the slots.</param>
    public void Show(RecipeMaterialInfo recipe, List<string> helpers)
    {
        var data = Locators.DataSystem;
        // A recipe may lack any of the three tables; the null is carried along, and its list of
        // rates then stays empty.
        var (types, rarities, classes) = (data.Get<RecipeTypeInfos>().Get(recipe.id), data.Get<RecipeRarityInfos>().Get(recipe.id), data.Get<RecipeClassInfos>().Get(recipe.id));
        ShowRates(runeCharmRate, runeCharmRateViews, types?.Apply(helpers), types?.all, type => type, type => "icons/" + type.ToLowerInvariant());
        ShowRates(rarityRate, rarityRateViews, rarities?.Apply(helpers), rarities?.allRarity, rarity => $"{rarity}", rarity => $"rarity/{rarity}.png");
        ShowRates(classRate, classRateViews, classes?.Apply(helpers), classes?.all, mobuClass => mobuClass == MobuClass.None ? "Neutral" : $"{mobuClass}", mobuClass => $"class/{mobuClass}.png");
        ShowPity(rarities?.pityId ?? 0);
    }

    /// <summary>Helpers raise and lower the weights; the shares of the others follow, but aren't marked.</summary>
    private static void ShowRates<T>(RecipeRateView template, List<RecipeRateView> views, Dictionary<T, float> weights, Dictionary<T, float> usual, Func<T, string> name, Func<T, string> icon)
    {
        // Shares are weight divided by total: 60 and 30 give two thirds and one third. A missing
        // table or a total of zero draws no rates, which also avoids dividing by zero.
        var total = weights?.Values.Sum() ?? 0;
        // The comparison is between weights, not shares. If 30 rises to 60 beside an unchanged 60,
        // the latter's share falls from two thirds to a half, yet it compares as equal. Each key
        // must be in the usual weights too, or the lookup throws.
        Utils.ShowCachedViews(template, total > 0 ? weights.ToList() : [], views, (view, weight) =>
            view.Setup(icon(weight.Key), name(weight.Key), weight.Value / total, weight.Value.CompareTo(usual[weight.Key])));
    }

    private void ShowPity(int pityId)
    {
        var brackets = Locators.DataSystem.Get<CraftingPityInfos>().FindAll(row => row.pityId == pityId);
        // Common stands for having no sure reward, which is also the answer when no bracket
        // matches.
        var expected = brackets.Count > 0 ? brackets[0].expectedRarity : Rarity.Common;
        pity.SafeActive(expected != Rarity.Common && HttpConstants.Current.common.pitySlider);
        pityTooltip.staticText = brackets.Count > 0 ? $"{expected}" : "";
        if (expected == Rarity.Common)
        {
            return;
        }
        // The bar covers all brackets together: 0 to 50 and 50 to 100 make one span from 0 to 100.
        var (from, to) = (brackets.Min(row => row.pityPointFrom), brackets.Max(row => row.pityPointTo));
        // No entry for this pity counts as 0 points.
        var points = GameServerAPI.CraftingStats.pities?.Find(row => row.id == pityId)?.points ?? 0;
        foreach (var (bar, rarity) in new[] { (rareSlider, Rarity.Rare), (epicSlider, Rarity.Epic), (mysticSlider, Rarity.Mystic) })
        {
            bar.SafeActive(rarity == expected);
            // The start of the span is taken off first: 30 points between 10 and 50 fill half the
            // bar. The cast keeps the division from dropping the fraction, and a span without
            // length shows a full bar.
            bar.SafeValue(to > from ? (float)(points - from) / (to - from) : 1);
        }
        pityRarity.SafeSprite(MasterAssetDB.GetSprite($"rarity/{expected}.png"));
        pityText.SafeText(string.Create(CultureInfo.InvariantCulture, $"{points}/{to}"));
    }
}
