/*
 * Decides which name, description and picture a card shows for a creature's type and skin.
 * GetVisualInfo packs its arguments into a condition, and GetCardVisualInfo takes the first rule
 * in table order that IsMatch accepts.
 */
namespace Mobu;

public static class CardVisualReplacementInfoExt
{
    public static CardVisualInfo GetVisualInfo(this CardInfo card, string mobuType, int skin) =>
        GetCardVisualInfo(new(card, mobuType, skin));

    /// <summary>What a card shows: what the first rule that fits says, and its own picture and texts for the rest.</summary>
    public static CardVisualInfo GetCardVisualInfo(CardVisualReplacementInfo.Condition condition)
    {
        var card = condition.card;
        var rule = Locators.DataSystem.Get<CardVisualReplacementInfos>().Find(rule => rule.IsMatch(condition));
        return new(
            string.IsNullOrEmpty(rule?.overrideNameKey) ? card.LName() : L10N.Text(rule.overrideNameKey),
            string.IsNullOrEmpty(rule?.overrideDescKey) ? card.LDesc() : L10N.Text(rule.overrideDescKey),
            rule?.overrideCardImage ?? $"card/{card.abilityId}-00");
    }

    /// <summary>
    /// All set fields must fit, while -1 and null fit anything. A rule with none of them set
    /// matches every card, so placed early it hides the rules after it.
    /// </summary>
    public static bool IsMatch(this CardVisualReplacementInfo rule, CardVisualReplacementInfo.Condition condition) =>
        condition?.card is { } card
        && (rule.cardId == -1 || rule.cardId == card.id)
        && (rule.mobuType == null || rule.mobuType == condition.mobuType)
        && (rule.abilityId == null || rule.abilityId == card.abilityId)
        && (rule.skin == -1 || rule.skin == condition.skin)
        && (rule.stage == -1 || rule.stage == card.stage);
}
