/*
 * Checks how a charm changes a card's numbers, and how a card widget sizes itself, glides back and
 * hides a face it has no data for. The charm test works on plain data. The widget tests open a
 * Host first, build the card from its template under a canvas, and let time pass with host.Step.
 */
using System.Numerics;
using Engine;
using Tovren.State;
using Xunit;

namespace Mobu.Tests.UI;

public class CardTests
{
    /// <summary>
    /// The percentage is taken of the raised value and its part is cut toward zero: 10 + 5 = 15, a
    /// tenth is 1.5, so 15 + 1 = 16; half of 9 is 4.5, so 9 - 4 = 5.
    /// </summary>
    [Theory]
    [InlineData(10, 5, 10, 16)]
    [InlineData(0, 0, 50, 0)]
    [InlineData(9, 0, -50, 5)]
    public void A_charm_adds_its_part_of_the_raised_value(int attack, int damage, int percent, int expected)
    {
        var card = new CardInfo { attack = attack, energy = 1 };
        var shown = CardView.ApplyCharmStatsModifier(card, new CharmInfo { damage = damage, dmgPct = percent, energy = 1 });
        Assert.Equal((expected, 2), (shown.attack, shown.energy));
        // The modifier must leave the given card as it was.
        Assert.Equal((attack, 1), (card.attack, card.energy));
    }

    [Theory]
    [InlineData(30, 40, .105f)]
    [InlineData(300, 400, .2f)]
    [InlineData(600, 800, .25f)]
    public void A_card_that_is_let_go_glides_home_in_time(float x, float y, float seconds)
    {
        using var host = new Host();
        var card = Templates.Create("Components/CommonCard", new SceneObject("Canvas").Add<Canvas>().Owner)!.Get<CommonCard>()!;
        card.ResizeByHeight(125);
        Assert.Equal((new Vector2(80, 125), .5f), (card.rectTransform.Size, card.rootTransform.LocalScale.X));
        card.rootTransform.AnchoredPosition = new(x, y);
        Assert.Equal(seconds, card.AutoReturn(), .001f);
        host.Step(seconds / 2);
        Assert.Equal(x / 2, card.rootTransform.AnchoredPosition.X, .1f);
        // The extra millisecond carries the clock past the end despite rounding.
        host.Step(seconds / 2 + .001);
        Assert.Equal(Vector2.Zero, card.rootTransform.AnchoredPosition);
    }

    [Fact]
    public void A_card_that_the_game_data_lacks_never_shows_the_face_of_another()
    {
        using var host = new Host();
        var card = Templates.Create("Components/CommonCard", new SceneObject("Canvas").Add<Canvas>().Owner)!.Get<CommonCard>()!;
        card.SetCardInfo(null, "", 0);
        var unknown = new BattleCardInfo();
        unknown.SetCard(new CardState { Info = new() { Id = 7 } });
        unknown.SetFighter(new FighterState { Info = new() { FighterCode = "Mobu", Id = "starter_1_a", Genes = "0x1", GenesMetamorph = "0x2" } });
        card.SetBattleCardInfo(unknown);
        Assert.False(card.layoutLayers[0].Owner.Active);
    }
}
