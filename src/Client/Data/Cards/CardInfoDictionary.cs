/*
 * Indexes cards and tools from the data tables by ability id, and matches cards against a search
 * word. InitManager fills the dictionary that both Find overloads read. MatchSearch works on a
 * static cache of names and descriptions without rich text, which holds the texts of one language
 * at a time.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>All cards by the id of their ability, with and without the stage. The plain id finds the last stage.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false, "", false, "Splash")]
public sealed class CardInfoDictionary : VessaSingleton<CardInfoDictionary>
{
    private static readonly Dictionary<CardInfo, CardRawText> cacheRawTexts = [];
    private static LanguageCode cachedLanguage;

    private readonly Dictionary<string, CardInfo> dictionary = [];

    public static List<CardInfo> listAll => [.. instance.dictionary.Values];

    public static CardInfo Find(string abilityId) =>
        string.IsNullOrEmpty(abilityId) ? null : instance.dictionary.GetValueOrDefault(abilityId);

    public static CardInfo Find(string abilityId, int stage)
    {
        if (string.IsNullOrEmpty(abilityId))
        {
            return null;
        }
        // For "beast-mouth-02" at stage 1 this tries "beast-mouth-02-01" and then
        // "beast-mouth-02". Tools are stored only under the plain id, so the second lookup is the
        // one that finds them.
        var card = Find(CardInfos.GetAbilityStageId(abilityId, stage)) ?? Find(abilityId);
        if (card == null)
        {
            Log.Error($"Cannot found card for abilityId: {abilityId}, stage: {stage}");
        }
        return card;
    }

    /// <summary>Whether the card's name or description holds the keyword, in the player's language.</summary>
    public static bool MatchSearch(string keyword, CardInfo card)
    {
        var language = Locator<L10NSystem>.Instance.CurrentLanguageCode;
        if (language != cachedLanguage)
        {
            // The cached texts belong to the former language and must go before the lookup below.
            cacheRawTexts.Clear();
            cachedLanguage = language;
        }
        if (!cacheRawTexts.TryGetValue(card, out var text))
        {
            // No creature type and skin 0 are passed, so replacement rules that name a type don't
            // affect the search.
            var shown = card.GetVisualInfo(null, 0);
            cacheRawTexts[card] = text = new(shown.lName.WithoutRichText(), shown.lDesc.WithoutRichText());
        }
        return text.name.Contains(keyword, StringComparison.OrdinalIgnoreCase)
            || text.description.Contains(keyword, StringComparison.OrdinalIgnoreCase);
    }

    protected override void InitManager()
    {
        foreach (var card in Locators.DataSystem.Get<CardInfos>())
        {
            // Later rows overwrite earlier ones, so the plain id finds the last stage only while
            // the table lists stages in ascending order.
            dictionary[card.abilityId] = card;
            dictionary[card.AbilityStageId] = card;
        }
        // A null key would throw, so tools without an ability id are left out. A tool replaces a
        // card stored under the same id.
        foreach (var tool in Locators.DataSystem.Get<ToolCardInfos>().Where(tool => tool.abilityId != null))
        {
            dictionary[tool.abilityId] = tool;
        }
    }

    private sealed record CardRawText(string name, string description);
}
