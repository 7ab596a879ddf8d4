using System.Linq;
using Engine;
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
            for (var i = 0; i < 10; i++)
            {
                host.Step(.1);
            }
            Assert.Equal((shield > 0 ? "Normal" : "Broken", $"{shield}"), (Shown(), bar.shieldText.Text));
            Assert.Equal(shield > 0, bar.shieldImage.Owner.Active);
        }

        string Shown() => bar.shieldMoves.Transform.Children.Single(picture => picture.Owner.Active).Owner.Name;
    }
}
