/*
 * Checks in a common, a tall and a very wide window that land and sky still fill the view after
 * the background has moved for a second and a half.
 */
using Engine;
using Xunit;

namespace Mobu.Tests.Battle;

public sealed class LandTests
{
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(900, 1400)]
    [InlineData(2560, 720)]
    public void The_land_of_a_battle_reaches_all_edges_of_the_window(int width, int height)
    {
        using var host = new Host(width, height);
        var land = Templates.Create("battle-bg/meadow", new SceneObject("Canvas").Add<Canvas>().Owner)!.Get<ParallaxV3>()!;
        land.MoveToNextWave(1);
        land.MoveRight();
        for (var i = 0; i < 15; i++)
        {
            host.Step(.1);
        }
        foreach (var picture in new[] { land.land.Transform, land.sky.Transform })
        {
            // Two opposite corners are enough while the pictures aren't rotated. Each is taken
            // through world space into the picture's own coordinates, so its scale and shift
            // count.
            foreach (var corner in new[] { land.Transform.Rect.Min, land.Transform.Rect.Max })
            {
                Assert.True(picture.TryPointToLocal(land.Transform.PointToWorld(corner), out var place));
                // A corner may lie on the very edge.
                Assert.True(picture.Rect.Grow(.1f).Contains(place), $"{picture.Owner.Name} ends before {corner}");
            }
        }
    }
}
