/*
 * Checks what a fighter's bar shows while its shield changes and its statuses come and go. The
 * host is stepped by tenths of a second, so a test can look both right after a change and once
 * things have settled. The shield is set on the bar directly, while statuses reach it through
 * BattleEvents.
 */
using System.Linq;
using Core;
using Engine;
using Tovren.State;
using Xunit;

namespace Mobu.Tests.Battle;

public sealed class FighterBarTests
{
    [Fact]
    public void A_shield_swells_is_hit_and_bursts()
    {
        using var host = new Host();
        var bar = Templates.Create("Battle/FighterBar", new SceneObject("Canvas").Add<Canvas>().Owner)!.Get<FighterHpBar>()!;
        foreach (var (shield, moving) in new[] { (20, "Up"), (5, "Down"), (0, "Broken"), (8, "Up") })
        {
            bar.UpdateShield(shield);
            host.Step(.1);
            Assert.Equal(moving, Shown());
            // After another second the moving picture must have given way to the normal one,
            // except that a shield of 0 stays broken.
            for (var i = 0; i < 10; i++)
            {
                host.Step(.1);
            }
            Assert.Equal((shield > 0 ? "Normal" : "Broken", $"{shield}"), (Shown(), bar.shieldText.Text));
            Assert.Equal(shield > 0, bar.shieldImage.Owner.Active);
        }

        string Shown() => bar.shieldMoves.Transform.Children.Single(picture => picture.Owner.Active).Owner.Name;
    }

    [Fact]
    public void A_status_that_shows_its_effect_a_last_time_leaves_no_gap()
    {
        using var host = new Host();
        Locator<DataSystem>.Set(new());
        Locators.DataSystem.Get<StatusInfos>().SetItems([new StatusInfo { id = "Bleed", image = "status/bleed", showStack = true }]);
        Main.CheckScene("CardBattle");
        var bar = Templates.Create("Battle/FighterBar", new SceneObject("Canvas").Add<Canvas>().Owner)!.Get<FighterHpBar>()!;
        bar.SetInfo("1", 100, 100);
        var bleed = new StatusState { Stacks = 2, Duration = Duration.NewInfinity(), Info = new() { Id = 7, CodeString = "Bleed" } };
        BattleEvents.Post(new SetAllBuffsParam { fighterId = "1", statuses = [bleed] });
        Assert.Equal(1, Shown());
        BattleEvents.Post(new SetAllBuffsParam { fighterId = "1", statuses = [] });
        host.Step(.1);
        // The 7 is the id of the status that has just been removed. Its icon may return for the
        // effect but must be gone two seconds later.
        BattleEvents.Post(new RevealStatus(7));
        for (var i = 0; i < 20; i++)
        {
            host.Step(.1);
        }
        Assert.Equal(0, Shown());
        Main.CheckScene("");

        int Shown() => bar.statusHolder.Children.Count(icon => icon.Owner.Active);
    }
}
