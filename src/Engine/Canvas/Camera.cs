using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Looks at the world from the front. What it sees fills the screen.</summary>
public class Camera : Component
{
    private static Camera? main;
    private static int foundIn;

    private DrawList? drawList;

    /// <summary>Half the height of the view in world units.</summary>
    public float OrthographicSize { get; set; } = Screen.Reference.Y / 2;

    /// <summary>Canvases of a camera with a greater depth lie above the others.</summary>
    public int Depth { get; set; }

    /// <summary>Where <see cref="Render"/> draws to. While it is set, the screen doesn't show what the camera sees.</summary>
    public RenderTexture? Target { get; set; }

    /// <summary>Draws now what the camera sees into its target, also when its object is switched off.</summary>
    public void Render()
    {
        if (Target is not { } target)
        {
            return;
        }
        drawList ??= new();
        drawList.ForgetSeen();
        drawList.FitCanvases();
        drawList.Collect(this);
        drawList.DrawBackdrops();
        target.Draw(canvas => drawList.Draw(canvas, SKRect.Create(target.Width, target.Height)));
    }

    protected override void Destroyed() => drawList?.Dispose();

    /// <summary>The first one that is on; what looks at the world without naming a camera takes it.</summary>
    public static Camera? Main
    {
        get
        {
            // Asked for many times in a frame.
            if (foundIn != Time.Frame || main is not { IsRunning: true })
            {
                (main, foundIn) = (Scenes.Find<Camera>(), Time.Frame);
            }
            return main;
        }
    }

    private float PixelsPerUnit => Screen.Height / (2 * OrthographicSize);

    /// <summary>A point of the world in pixels from the lower left.</summary>
    public Vector2 WorldToScreen(Vector3 point)
    {
        var at = Transform.Position;
        return new Vector2(point.X - at.X, point.Y - at.Y) * PixelsPerUnit + new Vector2(Screen.Width, Screen.Height) / 2;
    }

    public Vector3 ScreenToWorld(Vector2 pixel)
    {
        var from = (pixel - new Vector2(Screen.Width, Screen.Height) / 2) / PixelsPerUnit;
        var at = Transform.Position;
        return new(at.X + from.X, at.Y + from.Y, 0);
    }
}
