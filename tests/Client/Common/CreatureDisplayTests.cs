/*
 * Checks the figures, tags and colours shown for a creature, and the store's rules for tokens. The
 * tests fill the data or asset service behind a static locator, call the helpers that read from
 * it, and clear the locator in a finally block. Settings reached through HttpConstants.Current are
 * shared as well, so the store test puts the old values back.
 */
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Xunit;

namespace Mobu.Tests.Common;

public class CreatureDisplayTests
{
    [Fact]
    public void Charms_and_runes_add_to_what_the_creature_was_born_with()
    {
        using var host = new Host();
        Locator<DataSystem>.Set(new());
        try
        {
            var data = Locators.DataSystem;
            var now = Time.UtcNow;
            // Season 1 is over and season 2 is running, which decides below which of the two
            // charms has an effect.
            data.Get<SeasonInfos>().AddRange([new() { id = 1, startDate = now.AddDays(-20), endDate = now.AddDays(-10) }, new() { id = 2, startDate = now.AddDays(-5), endDate = now.AddDays(5) }]);
            data.Get<CharmInfos>().AddRange([new() { itemId = "claw", damage = 5, dmgPct = 10, hpPct = 3, seasonId = 2 }, new() { itemId = "old", damage = 5, seasonId = 1 }]);
            data.Get<RuneInfos>().Add(new() { itemId = "rune", hp = 10, hpPct = 5 });
            var row = new CardInfo { attack = 47, defense = 3, attributes = ["Power"] };

            var card = Utils.WithCharm(row, data.Get<CharmInfos>().Get("claw"));
            // The percentage is taken from the bare 47: 47 + 4.7 + 5 is 56.7, cut to 56. Taken
            // after the flat 5 it would give 57. The row must keep its 47, since the charm belongs
            // on a copy.
            Assert.Equal((56, 3, 47, "Power"), (card.attack, card.defense, row.attack, card.attributes.Single()));
            Assert.Equal(47, Utils.WithCharm(row, data.Get<CharmInfos>().Get("old")).attack);

            var config = new MobuConfig { runes = ["rune", "unknown"], charmPoints = new() { [PartType.Tail] = new() { charm = "claw" } } };
            var mobu = new MobuData { stats = new() { hp = 100 } };
            // The unknown rune is skipped; 100 plus 10 flat, 5 percent from the rune and 3 percent
            // from the charm gives 118. Without a config the bare value remains, and without a
            // creature the result is 0.
            Assert.Equal((118, 100, 0), (MobuUtils.GetMaxHp(mobu, config), MobuUtils.GetMaxHp(mobu, null), MobuUtils.GetMaxHp(null, config)));

            data.Get<PotentialPointInfos>().AddRange([new() { pureness = 1, total = 4 }, new() { pureness = 2, total = 9 }]);
            // Read from the settings, so the expected sums hold whatever value is configured.
            var body = HttpConstants.Current.common.bodyPotentialPoint;
            // Two Beast parts pick the total for pureness 2, which is 9 and not 4 + 9. The body's
            // extra points go to its own class, even when no part shares that class, as the next
            // check shows.
            Assert.Equal(
                new Dictionary<MobuClass, int> { [MobuClass.Beast] = 9 + body, [MobuClass.Bird] = 4 },
                Utils.GetPotentialPoint(MobuClass.Beast, [MobuClass.Beast, MobuClass.Beast, MobuClass.Bird]));
            Assert.Equal(body, Utils.GetPotentialPoint(MobuClass.Beast, [MobuClass.Bird])[MobuClass.Beast]);
        }
        finally
        {
            Locator<DataSystem>.Set(null!);
        }
    }

    [Fact]
    public void Tags_without_a_picture_are_left_out()
    {
        Locator<AssetDB>.Set(new());
        try
        {
            // Only these two tags have a picture; "Tarvex", the body's contribution, has none and
            // so drops out of the list.
            Locators.AssetDB.Add(new AssetMap { PreloadGroups = [new("collectible-tag", [new("Frosty", ""), new("Mystic", "")])] }, false);
            var body = GeneText.Decode("0x0");
            (body.bodySkin, body.contribution) = (1, 2);
            foreach (var part in body.parts.Values)
            {
                part.skin = 1;
            }
            // The genes are encoded from the body as it is now, so the skins and the contribution
            // must be set before this.
            var mobu = new MobuData { mobuType = MobuType.kavri, id = 7, userID = "tagged", genes = GeneText.Encode(body) };
            Assert.Equal("Tarvex", mobu.BodyContribution);
            Assert.Equal(["Frosty", "Mystic"], mobu.GetAllTags());
        }
        finally
        {
            Locator<AssetDB>.Set(null!);
        }
    }

    /// <summary>
    /// A bound has to be exceeded, not just reached: .75 falls to the step from .5. A value below
    /// the lowest bound, such as -1000, gets the top step.
    /// </summary>
    [Theory]
    [InlineData(.7501f, .75f)]
    [InlineData(.75f, .5f)]
    [InlineData(0, -999)]
    [InlineData(-1000, .75f)]
    public void Health_has_four_colours(float left, float from) => Assert.Equal(from, MobuUtils.GetHpColors(left).from);

    [Fact]
    public void Stores_can_forbid_tokens()
    {
        using var host = new Host();
        var store = HttpConstants.Current.store;
        var (enable, tokens) = (store.enable, store.tokens);
        try
        {
            store.tokens = [new() { tokenStandard = "721", canShow = true, canReceive = false }];
            store.enable = false;
            // While the store's rules are disabled, canReceive = false has no effect.
            Assert.True(AppStoreHelper.ShouldReceiveNFT("721"));
            store.enable = true;
            // An unlisted token stays hidden until the data from before the login is loaded; after
            // that it may be shown, and only the listed flags restrict.
            Assert.False(AppStoreHelper.ShouldShowNFT("other"));
            GameServerAPI.instance.isBeforeLoginLoaded = true;
            Assert.Equal((true, true, false), (AppStoreHelper.ShouldShowNFT("other"), AppStoreHelper.ShouldShowNFT("721"), AppStoreHelper.ShouldReceiveNFT("721")));
        }
        finally
        {
            (store.enable, store.tokens) = (enable, tokens);
        }
    }
}
