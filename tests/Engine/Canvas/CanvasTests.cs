/*
 * Checks that a component's world rectangle is already right when Created and Enabled are called.
 * A camera of size 4.5 sees a height of 9, so 1280 by 720 gives a width of 16 and a right edge at
 * 8; 1440 by 720 gives 18 and 9. The first waking calls both methods and the second only Enabled,
 * hence 8, 8, 9.
 */
using System;
using System.Collections.Generic;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class CanvasTests
{
    /// <summary>Notes where in the world its right edge lies when it is told of something.</summary>
    private sealed class Measured : Component
    {
        public List<float> Edges { get; } = [];

        protected override void Created() => Measure();

        protected override void Enabled() => Measure();

        private void Measure() => Edges.Add(MathF.Round(Transform.PointToWorld(Transform.Rect.Max).X, 2));
    }

    [Fact]
    public void What_wakes_on_a_canvas_can_be_measured_at_once()
    {
        using var host = new Host(1280, 720);
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.OrthographicSize = 4.5f;
        var canvas = SceneObject.Detached("Canvas", active: false);
        canvas.Add<Canvas>().Camera = camera;
        var measured = new SceneObject("Screen", canvas).Add<Measured>();
        measured.Transform.FillParent();
        canvas.Transform.SetParent(null, keepWorldPlace: false);
        canvas.Active = true;
        canvas.Active = false;
        // The window may change while it sleeps.
        Screen.SetWindow(1440, 720, WindowMode.Windowed);
        canvas.Active = true;
        Assert.Equal([8, 8, 9], measured.Edges);
    }
}
