/*
 * Gives the cameras half the height of its own rectangle, because an orthographic size reaches
 * from the middle to the edge: 800 gives 400.
 */
using Engine;

namespace Mobu;

/// <summary>Lets one unit of the world be one unit of the canvas.</summary>
public class AdaptCameraScaler : Component
{
    private int _lastCameraSize;

    [NotInTemplate] public Transform rectTransform { get; private set; }

    protected override void Created() => rectTransform = Transform;

    protected override void Update()
    {
        var size = (int)(rectTransform.Size.Y / 2);
        // Without a main camera the size is not remembered, so the next frame tries again.
        if (size == _lastCameraSize || Camera.Main == null)
        {
            return;
        }
        _lastCameraSize = size;
        foreach (var camera in Scenes.FindAll<Camera>())
        {
            camera.OrthographicSize = size;
        }
    }
}
