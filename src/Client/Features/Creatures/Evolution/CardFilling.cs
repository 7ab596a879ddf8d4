using Core;

namespace Mobu;

/// <summary>Shows the cards of a creature as it would play them.</summary>
public static partial class Utils
{
    /// <summary>The creature's part that brings the card, or null.</summary>
    public static Part GetPart(BaseMobuData mobu, string abilityId) => mobu.parts.Find(part => part.abilityId == abilityId);

    /// <summary>Fills a card with its row and what the charm on its part adds.</summary>
    /// <param name="cardInfo">A card of this creature.</param>
    /// <param name="cardHeight">0 leaves the card's size.</param>
    public static void FillCard(BaseMobuData mobu, MobuConfig config, CardInfo cardInfo, CommonCard card, float cardHeight = 0)
    {
        var part = GetPart(mobu, cardInfo.abilityId);
        var charm = config.GetCharmOfPart(part.type);
        if (cardHeight > 0)
        {
            card.ResizeByHeight(cardHeight);
        }
        card.ResetPosition();
        card.SetCardInfo(WithCharm(cardInfo, charm), MobuTypeUtils.GetString(mobu.mobuType), part.skin);
        card.CharmInfo = charm;
        card.ShowAvatar(false).ShowPart(true).ShowCharmInfo(true);
    }

    public static void FillCard(CardInfo cardInfo, string typeText, Part part, SimpleCard card) => card.SetCardInfo(cardInfo, typeText, part);

    /// <summary>A copy of the row, with what a charm adds to it. An expired one adds nothing.</summary>
    public static CardInfo WithCharm(CardInfo cardInfo, CharmInfo charm)
    {
        var card = Json.Copy(cardInfo);
        if (charm?.FitsTags(cardInfo) == true && !UserItemService.instance.IsItemExpired(charm.itemId))
        {
            card.energy += charm.energy;
            card.healing += charm.heal + Percent(charm.healPct, cardInfo.healing);
            card.attack += charm.damage + Percent(charm.dmgPct, cardInfo.attack);
            card.defense += charm.shield + Percent(charm.shieldPct, cardInfo.defense);
        }
        return card;

        static int Percent(int percent, int whole) => (int)(percent * whole / 100f);
    }
}
