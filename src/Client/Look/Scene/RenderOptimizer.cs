/*
 * Sets the shared Screen.RenderInterval in each update by whether a key is held, and puts it back
 * to 1 when disabled.
 */
using Engine;

namespace Mobu;

/// <summary>Draws fewer frames while nobody does anything.</summary>
public sealed class RenderOptimizer : Component
{
    /// <summary>0 draws every frame.</summary>
    public int lowFps = 30;
    public int targetFps = 60;
    public bool dontDestroy;

    protected override void Start()
    {
        if (dontDestroy)
        {
            Owner.KeepAcrossScenes();
        }
    }

    /// <summary>
    /// The defaults give 60 / 30 = 2; testing lowFps first avoids a division by zero.
    /// </summary>
    protected override void Update() =>
        Screen.RenderInterval = Input.AnyKeyHeld || lowFps <= 0 ? 1 : targetFps / lowFps;

    protected override void Disabled() => Screen.RenderInterval = 1;
}
