using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Stretches what was drawn for one size over a place of another.</summary>
public class UIScaleConstraint : Component
{
    [InTemplate] private Transform _rtTarget;
    [InTemplate] private Transform _rtScaler;
    [InTemplate] private Vector2 _designSize = Screen.Reference;
    [InTemplate] private float _defaultScale = 1;

    protected override void RectChanged()
    {
        if (!_rtTarget.IsMissing() && !_rtScaler.IsMissing())
        {
            _rtScaler.LocalScale = new(_rtTarget.Size / _designSize * _defaultScale, 0);
        }
    }
}
