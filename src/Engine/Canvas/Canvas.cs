using System.Numerics;

namespace Engine;

/// <summary>
/// A sheet that graphics lie on. The topmost one fills the view of its camera, or the screen, and counts in units of
/// 1280 x 720; one below another canvas only gives the graphics below it an order of their own.
/// </summary>
public class Canvas : Component
{
    /// <summary>Seen through this camera; without one it lies on the screen, above all that a camera sees, and its units are those of the world.</summary>
    public Camera? Camera { get; set; }

    /// <summary>Higher ones lie above. A canvas below another one follows it unless <see cref="OverrideSorting"/> is set.</summary>
    public int Order { get; set; }

    public string SortingLayer { get; set; } = SortingLayers.Default;

    public bool OverrideSorting { get; set; }

    /// <summary>For one that overrides the sorting: masks above don't cut it, as an open list that hangs out of its view.</summary>
    public bool IgnoresMasks { get; set; }

    /// <summary>Otherwise a topmost canvas lies in the world where its object stands, in units of the world, and the main camera sees it.</summary>
    public bool FillsView { get; set; } = true;

    /// <summary>Whether the pointer finds the graphics on it.</summary>
    public bool TakesHits { get; set; } = true;

    /// <summary>The topmost canvas above this one, or itself.</summary>
    public Canvas Root
    {
        get
        {
            var root = this;
            for (var at = Owner.Parent; at is not null; at = at.Parent)
            {
                root = at.Get<Canvas>() ?? root;
            }
            return root;
        }
    }

    public bool IsRoot => Root == this;

    protected override void Created() => FitIfTopmost();

    protected override void Enabled() => FitIfTopmost();

    /// <summary>Whatever opens on a sheet that wakes may measure itself at once, long before the frame's end.</summary>
    private void FitIfTopmost()
    {
        if (IsRoot)
        {
            Fit();
        }
    }

    /// <summary>Gives the topmost canvas its size and place.</summary>
    internal void Fit()
    {
        if (!FillsView)
        {
            return;
        }
        var size = Screen.CanvasSize;
        Transform.Pivot = new(.5f, .5f);
        Transform.SizeDelta = size;
        var camera = Camera.OrNull();
        float scale = camera is null ? 1 : 2 * camera.OrthographicSize / size.Y;
        var at = camera?.Transform.Position ?? Vector3.Zero;
        Transform.LocalScale = new(scale, scale, 1);
        Transform.LocalPosition = new(at.X, at.Y, Transform.LocalPosition.Z);
    }

    internal Camera? SeenBy => Root is var root && root.Camera.OrNull() is { } camera ? camera : root.FillsView ? null : Engine.Camera.Main;

    /// <summary>Whether the player sees it. What a sleeping camera sees, or one that draws into a texture, he doesn't.</summary>
    internal bool IsOnScreen => SeenBy is not { } camera || camera is { IsRunning: true, Target: null };

    /// <summary>From the world to the pixels of the screen, y down.</summary>
    internal Matrix3x2 WorldToPixels => WorldToPixelsOf(new(Screen.Width, Screen.Height));

    internal Matrix3x2 WorldToPixelsOf(Vector2 view)
    {
        var camera = SeenBy;
        float scale = camera is null ? Screen.PixelsPerUnit : view.Y / (2 * camera.OrthographicSize);
        var at = camera?.Transform.Position ?? Vector3.Zero;
        return new(scale, 0, 0, -scale, view.X / 2 - at.X * scale, view.Y / 2 + at.Y * scale);
    }

    /// <summary>A pixel, counted from the lower left, in the world of this canvas.</summary>
    public Vector2 ScreenToWorld(Vector2 pixel)
    {
        Matrix3x2.Invert(WorldToPixels, out var inverse);
        return Vector2.Transform(new(pixel.X, Screen.Height - pixel.Y), inverse);
    }

    public Vector2 WorldToScreen(Vector2 point)
    {
        var pixel = Vector2.Transform(point, WorldToPixels);
        return new(pixel.X, Screen.Height - pixel.Y);
    }
}
