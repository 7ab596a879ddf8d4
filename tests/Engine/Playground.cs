/*
 * Lets tests place objects on a canvas and act on them with a scripted mouse. Each mouse method
 * queues an event with Input.Script and then runs a frame with host.Step, so its effects can be
 * checked on return. Down goes through MoveTo first, and Click is Down and then Up, three frames
 * in all.
 */
using System.Numerics;
using Engine;

namespace Mobu.Tests;

/// <summary>A canvas of 1280 x 720 pixels, and a hand on the mouse. Places are units from the top left.</summary>
public sealed class Playground
{
    private readonly Host host;

    public Playground(Host host)
    {
        this.host = host;
        Canvas = new SceneObject("Canvas").Add<Canvas>().Owner;
    }

    public SceneObject Canvas { get; }

    public static SceneObject Put(SceneObject parent, string name, float x, float y, float width, float height)
    {
        var it = new SceneObject(name, parent);
        it.Transform.SetAnchors(Vector2.UnitY, Vector2.UnitY);
        it.Transform.Pivot = Vector2.UnitY;
        it.Transform.SizeDelta = new(width, height);
        it.Transform.AnchoredPosition = new(x, -y);
        return it;
    }

    /// <summary>200 x 200 units of a list that is 1000 long.</summary>
    public ScrollRect AddList()
    {
        var view = Put(Canvas, "list", 0, 0, 200, 200);
        view.Add<HitArea>();
        // Moves the pivot to the middle while the list stays where it is.
        view.Transform.SetPivotInPlace(new(.5f, .5f));
        var scroll = view.Add<ScrollRect>();
        scroll.Content = Put(view, "content", 0, 0, 200, 1000).Transform;
        return scroll;
    }

    public void MoveTo(float x, float y)
    {
        // The mouse counts y from the bottom, so 20 units below the top becomes 720 - 20 = 700.
        Input.Script(new MouseMoved(new(x, 720 - y)));
        host.Step();
    }

    public void Down(float x, float y)
    {
        MoveTo(x, y);
        Input.Script(new MouseDown());
        host.Step();
    }

    public void Up()
    {
        Input.Script(new MouseUp());
        host.Step();
    }

    public void Wheel(float notches)
    {
        Input.Script(new WheelTurned(new(0, notches)));
        host.Step();
    }

    public void Click(float x, float y)
    {
        Down(x, y);
        Up();
    }
}
