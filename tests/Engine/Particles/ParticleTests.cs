/*
 * Checks how many particles live as time passes, where a system in the world is drawn, and what a
 * copied system carries. Counts are read from the system after steps of chosen length, places from
 * the pixels of the host.
 */
using System.Numerics;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class ParticleTests
{
    [Fact]
    public void ComeInRoundsAndLiveOnAfterTheLast()
    {
        using var host = new Host();
        var system = Stage.Put<ParticleSystem>(Stage.NewCanvas(), 0, 0, 10, 10);
        (system.Burst, system.Duration, system.Loop, system.Lifetime) = (5, .25f, true, new(.4f, .4f));
        host.Step(.1);
        Assert.Equal(5, system.Count);

        host.Step(.2);
        system.Loop = false;
        system.Pause();
        for (int i = 0; i < 20; i++)
        {
            // Two seconds go by, five times a lifetime, and a paused system neither loses nor
            // makes a particle.
            host.Step(.1);
        }
        Assert.Equal(5, system.Count);

        system.Play();
        host.Step(.01);
        Assert.Equal(10, system.Count);
        host.Step(.35);
        // The first five are past their .4 seconds and the later five are not. The last round is
        // over, so the system no longer plays although some of its particles live.
        Assert.Equal(5, system.Count);
        Assert.False(system.IsPlaying);
        host.Step(.1);
        Assert.Equal(0, system.Count);
    }

    [Fact]
    public void InTheWorldTheMainCameraSeesThemByTheirLayer()
    {
        using var host = new Host();
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.OrthographicSize = 10;
        var ground = Stage.NewCanvas(50);
        ground.Get<Canvas>()!.Camera = camera;
        Stage.Put<Image>(ground, 0, 0, 1280, 720).Color = Color.Parse("0000FF");
        var system = new SceneObject("Smoke").Add<ParticleSystem>();
        (system.Burst, system.Speed, system.Size, system.Fade, system.SortingLayer) = (1, default, new(4, 4), 0, "Effect");
        system.Transform.Position = new Vector3(5, 5, 0);
        host.Step();

        // 36 pixels for a unit, from the middle of the screen.
        Assert.Equal("FFFFFF", host.ColorAt(640 + 180, 360 - 180));
        Assert.Equal("0000FF", host.ColorAt(640, 360));
    }

    [Fact]
    public void A_copy_stays_on_the_canvas_of_its_view()
    {
        using var host = new Host();
        var original = Stage.Put<ParticleSystem>(Stage.NewCanvas(), 0, 0, 10, 10).Owner;
        // The copy goes right under the same canvas and must not bring one of its own.
        Assert.Null(original.Copy(original.Transform.Parent!.Owner).Get<Canvas>());
    }
}
