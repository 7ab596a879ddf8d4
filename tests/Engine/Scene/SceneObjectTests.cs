/*
 * Checks how scene objects live: the order of their hooks, the change of scenes and the geometry
 * of rectangles. The tests run frames by hand with host.Step, and those that look at hooks compare
 * the text that Recorder.Take has gathered since its last call. Detached objects stay silent until
 * SetParent(null, false) makes them roots of the scene, so a whole tree can be built first.
 */
using System.Linq;
using System.Numerics;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class SceneObjectTests
{
    [Fact]
    public void HooksComeInOrder()
    {
        using var host = new Host();
        Recorder.Take();
        var a = SceneObject.Detached("a");
        var b = SceneObject.Detached("b");
        var off = SceneObject.Detached("off", active: false);
        a.Add<Recorder>();
        b.Add<Recorder>();
        off.Add<Recorder>();
        b.Transform.SetParent(a.Transform, false);
        off.Transform.SetParent(a.Transform, false);
        Assert.Equal("", Recorder.Take());

        // On entering the scene the tree gets its created hooks first, parent before child, and
        // only then the enabled ones. The inactive object gets neither.
        a.Transform.SetParent(null, false);
        Assert.Equal("a.created b.created a.enabled b.enabled", Recorder.Take());
        host.Step();
        Assert.Equal("a.start b.start a.fixed b.fixed a.update b.update a.late b.late", Recorder.Take());

        b.Active = false;
        off.Active = true;
        Assert.Equal("b.disabled off.created off.enabled", Recorder.Take());
        b.Active = true;
        host.Step();
        // b has started before, so only off gets a start; Take(2) cuts off the other hooks of the
        // frame.
        Assert.Equal("b.enabled off.start", string.Join(" ", Recorder.Take().Split(' ').Take(2)));

        a.Destroy();
        // Destroy takes effect in the next frame.
        Assert.False(b.IsMissing());
        host.Step();
        Assert.True(b.IsMissing());
        Assert.EndsWith("a.disabled b.disabled off.disabled a.destroyed off.destroyed b.destroyed", Recorder.Take());
    }

    [Fact]
    public void CreationHookCanKeepTemplatesAsleep()
    {
        using var host = new Host();
        Recorder.Take();
        var list = SceneObject.Detached("list");
        var template = SceneObject.Detached("template");
        template.Transform.SetParent(list.Transform, false);
        template.Add<Recorder>();
        // list is created before its child, so the template is asleep before its own turn comes
        // and gets no hook.
        list.Add<Recorder>().OnCreated = () => template.Active = false;
        list.Transform.SetParent(null, false);
        Assert.Equal("list.created list.enabled", Recorder.Take());
    }

    [Fact]
    public void CreationHooksFindObjectsThatAreCreatedLater()
    {
        using var host = new Host();
        Recorder.Take();
        var top = SceneObject.Detached("top");
        var below = SceneObject.Detached("below");
        below.Transform.SetParent(top.Transform, false);
        var last = below.Add<Recorder>();
        Recorder? found = null;
        // Runs before the object below has had its created hook, yet must find its component.
        top.Add<Recorder>().OnCreated = () => found = top.Transform.Children[0].Owner.GetBelow<Recorder>();
        top.Transform.SetParent(null, false);
        Assert.Same(last, found);
    }

    [Fact]
    public void SceneChangeWaitsUntilItIsLetIn()
    {
        using var host = new Host();
        Recorder.Take();
        var old = new SceneObject("old");
        var kept = new SceneObject("kept");
        kept.KeepAcrossScenes();
        string? loaded = null;
        Scenes.Prepare = name => () => new SceneObject("new in " + name).Add<Recorder>();
        // Taking the calls here shows that the new objects were created and enabled before Loaded
        // was raised.
        Scenes.Loaded += s => loaded = s.Name + " after " + Recorder.Take();

        var load = Scenes.Load("Home", allowActivation: false);
        for (int i = 0; i < 5; i++)
        {
            host.Step();
        }
        Assert.Equal((SceneLoad.Ready, false), (load.Progress, old.IsMissing()));
        load.AllowActivation = true;
        host.Step();
        Assert.Equal((true, true, false), (load.IsDone, old.IsMissing(), kept.IsMissing()));
        Assert.Equal("Home after new in Home.created new in Home.enabled", loaded);
    }

    [Fact]
    public void RectanglesFollowAnchorsAndKeepTheirPlace()
    {
        using var host = new Host();
        Recorder.Take();
        var parent = new SceneObject("parent").Transform;
        parent.SizeDelta = new(200, 100);
        var child = new SceneObject("child", parent.Owner).Transform;
        child.SetAnchors(new(0, 1), new(1, 1));
        child.Pivot = new(0, 1);
        child.SizeDelta = new(-20, 30);
        child.AnchoredPosition = new(10, -5);
        // Across, the anchors span the parent, so the width is 200 - 20 = 180. Upwards they
        // coincide, so the height is just 30.
        Assert.Equal(new Vector2(180, 30), child.Size);
        // The parent's top left corner is (-100, 50), and (10, -5) from there is (-90, 45).
        Assert.Equal(new Vector3(-90, 45, 0), child.Position);
        Assert.Equal((new Vector2(10, -35), new Vector2(-10, -5)), (child.OffsetMin, child.OffsetMax));

        var corners = new Vector2[4];
        child.GetWorldCorners(corners);
        var before = corners.ToArray();
        child.SetPivotInPlace(new(.5f, .5f));
        child.GetWorldCorners(corners);
        Assert.Equal(before, corners);

        parent.SizeDelta = new(300, 100);
        Assert.Equal(280, child.Size.X);

        parent.LocalScale = new(2, -1, 0);
        parent.LocalEuler = new(0, 0, 90);
        var place = child.Position;
        child.SetParent(null, keepWorldPlace: true);
        Assert.Equal(0, Vector3.Distance(place, child.Position), 3);

        // With a scale of 0 across, no way leads back from world to local places, so the method
        // must report failure.
        child.LocalScale = new(0, 1, 1);
        Assert.False(child.TryPointToLocal(Vector2.Zero, out _));
    }
}
