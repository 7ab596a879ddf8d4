/*
 * Checks small creature widgets in a Host without a server: chain and lock icons, fading class
 * backgrounds, the team strip and the tooltip for a loan. Widgets are built by hand or from
 * templates, given data, and moved on with host.Step where a change takes time.
 */
using System.Linq;
using Core;
using Engine;
using Mobu.Tests.Common;
using Xunit;

namespace Mobu.Tests.Features;

public sealed class CreatureWidgetTests
{
    /// <summary>
    /// A starter shows neither icon, even when it is new. For a kavri the chain shows in each case
    /// here, and the lock only while playableAt lies ahead and the creature isn't banned.
    /// </summary>
    [Theory]
    [InlineData(MobuType.starter, true, false, false, false)]
    [InlineData(MobuType.kavri, false, false, true, false)]
    [InlineData(MobuType.kavri, true, false, true, true)]
    [InlineData(MobuType.kavri, true, true, true, false)]
    public void A_creature_of_the_chain_is_marked_and_locked_for_a_while(MobuType type, bool isNew, bool isBanned, bool showsChain, bool showsLock)
    {
        using var host = new Host();
        var marks = new SceneObject("Marks").Add<BlockchainIconView>();
        (marks.iconBlockchain, marks.iconLock) = (new("Chain"), new("Lock"));
        // One minute to either side of now is far enough that the running time of the test doesn't
        // matter.
        var today = Time.UtcNow.ToUnixTimeS();
        marks.MobuData = new() { mobuType = type, playableAt = isNew ? today + 60 : today - 60, bannedInfo = new() { isBanned = isBanned } };
        Assert.Equal((showsChain, showsLock), (marks.iconBlockchain.Active, marks.iconLock.Active));
    }

    [Fact]
    public void One_world_fades_into_the_next()
    {
        using var host = new Host();
        var worlds = new SceneObject("Worlds").Add<ClassBackgrounds>();
        (worlds.background, worlds.foreground) = (new SceneObject("Back").Add<Image>(), new SceneObject("Front").Add<Image>());
        // Sprites are found by their names, and there is none for Mech.
        worlds.backgrounds = new[] { "bg-beast", "bg-bird" }.Select(name => new Sprite(Pictures.Find("modes/practice")!.Texture, new(0, 0, 8, 8), default, name: name)).ToList();
        worlds.Set(MobuClass.Beast);
        worlds.Set(MobuClass.Bird);
        // A class without a picture must change nothing, so the fade from beast to bird goes on.
        worlds.Set(MobuClass.Mech);
        // Before time passes, the new picture waits behind with alpha 0 and the old one still
        // covers it with alpha 1.
        Assert.Equal(("bg-bird", "bg-beast", 0f, 1f), (worlds.background.Sprite!.Name, worlds.foreground.Sprite!.Name, worlds.background.Alpha, worlds.foreground.Alpha));
        host.Step(.3);
        host.Step(.4);
        Assert.Equal((1f, 0f), (worlds.background.Alpha, worlds.foreground.Alpha));
    }

    [Theory]
    [InlineData("ranked", "something")]
    [InlineData("haunted", null)]
    public void A_team_shows_its_changed_looks_and_stays_as_it_is(string mode, string? genesOfAura)
    {
        using var host = new Host();
        var strip = new SceneObject("Team").Add<TeamAvatarView>();
        // Two places for three fighters, so one has to be left out.
        for (var i = 0; i < 2; i++)
        {
            var view = Templates.Create("prefabs/FigureSlot")!.Add<MobuView>();
            view.renderer = view.Get<PexilRenderer>();
            strip.mobuViews.Add(view);
        }
        // Places are filled from the highest position down: id 2 at 3, then id 1 at 1, while id 3
        // at 0 finds no room. Id 1 has the same genes in both fields, so it counts as unchanged.
        var team = new TeamData
        {
            fighters =
            [
                new() { id = 1, position = 1, genes = "a", genesMetamorph = "a" },
                new() { id = 2, position = 3, genes = "a", genesMetamorph = "b" },
                new() { id = 3, position = 0, genes = "a", genesMetamorph = "b" },
            ],
        };
        // The second round must show the same as the first, which fails if drawing writes the
        // changed genes into the team itself.
        for (var i = 0; i < 2; i++)
        {
            strip.InitWithMorphGene(team, true, mode);
            var shown = strip.mobuViews.Select(view => (MobuData)view.renderer.Data).Select(mobu => (mobu.id, mobu.mobuType, mobu.genes, (string?)mobu.genesMetamorph));
            Assert.Equal([(2, MobuType.kavri, "b", genesOfAura), (1, MobuType.starter, "a", "a")], shown);
        }
        // The effect variant below runs with an AssetDB in place, which the plain one above did
        // without.
        Locator<AssetDB>.Set(new());
        strip.InitWithMorphVfx(team, true, mode);
        host.Step();
        // The effect starts from the old looks. After two more seconds, in steps of a tenth, the
        // changed creature shows "b" and the other one stays "a".
        Assert.Equal(["a", "a"], Genes());
        for (var i = 0; i < 20; i++)
        {
            host.Step(.1);
        }
        Assert.Equal(["b", "a"], Genes());
        // Only id 3 is left; it takes the first place and the second is switched off.
        team.fighters.RemoveRange(0, 2);
        strip.InitWithMorphGene(team, true, mode);
        Assert.Equal([true, false], strip.mobuViews.Select(view => view.Owner.Active));

        string[] Genes() => [.. strip.mobuViews.Select(view => ((MobuData)view.renderer.Data).genes)];
    }

    /// <summary>
    /// The bar separates the pieces that the provider returns: the detail type adds the loan in
    /// front of its own text, and the delegation type gives the loan alone or an empty text.
    /// </summary>
    [Theory]
    [InlineData(TooltipType.MenuViewMobuDetail, true, "lent\n|look")]
    [InlineData(TooltipType.MenuViewMobuDetail, false, "look")]
    [InlineData(TooltipType.DelegationMobu, true, "lent\n")]
    [InlineData(TooltipType.DelegationMobu, false, "")]
    public void A_creature_that_is_lent_says_so(TooltipType type, bool isLent, string expected)
    {
        using var host = new Host();
        using var speech = new Speech(("tooltip_menu_view_mobu_detail", "look"), ("tooltip_delegating_to_user", "lent"));
        // The locator is static and shared with other tests, so the old system is kept here and
        // put back in the finally block.
        var data = Locator<DataSystem>.Instance;
        try
        {
            Locator<DataSystem>.Set(new DataSystem());
            var cell = Templates.Create("prefabs/FigureSlot")!.Add<MobuView>();
            cell.renderer = cell.Get<PexilRenderer>();
            cell.Setup(new() { id = 1, mobuType = MobuType.kavri, userID = "me", name = "Fern", ownership = isLent ? new() { delegatorID = "me", delegateeID = "you", delegationExpireAt = Time.UtcNow.ToUnixTimeS() + 600 } : null });
            // The source sits below the cell, whose creature the tooltip has to tell about.
            var source = new SceneObject("Look", cell.Owner).Add<TooltipSource>();
            source.type = type;
            Assert.Equal(expected, string.Join('|', new SceneObject("Home").Add<HomeTooltipProvider>().RequestTooltipFunction(source)));
        }
        finally
        {
            Locator<DataSystem>.Set(data);
        }
    }
}
