/*
 * Scales itself by the larger ratio of the size of the AdaptCameraScaler above it to the drawn
 * size, so that neither side falls short. A size of 1800 by 800 gives max(1.2, 1) = 1.2. Without
 * such a scaler it disables itself.
 */
using System;
using Engine;

namespace Mobu;

/// <summary>Enlarges a background until it covers the screen.</summary>
public class AdaptBackgroundScaler : Component
{
    /// <summary>The size for which backgrounds are drawn.</summary>
    private const float Width = 1500;
    private const float Height = 800;

    private AdaptCameraScaler _adaptCameraScaler;
    private float _lastScale = 1;

    protected override void Start()
    {
        _adaptCameraScaler = GetAbove<AdaptCameraScaler>();
        if (_adaptCameraScaler == null)
        {
            IsEnabled = false;
            return;
        }
        Update();
    }

    protected override void Update()
    {
        var size = _adaptCameraScaler.rectTransform.Size;
        var scale = Math.Max(size.X / Width, size.Y / Height);
        if (scale != _lastScale)
        {
            _lastScale = scale;
            Transform.LocalScale = new(scale);
        }
    }
}
