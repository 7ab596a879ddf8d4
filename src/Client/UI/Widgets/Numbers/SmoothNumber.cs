using System;

namespace Mobu;

/// <summary>A whole number that glides from its old value to the new one.</summary>
public class SmoothNumber
{
    private float _duration;

    /// <summary>Seconds that are left.</summary>
    private float _t;

    public int currentValue { get; set; }

    public int initValue { get; set; }

    public int targetValue { get; set; }

    public bool isDone => _t < 0;

    public void SetValue(float value, float duration)
    {
        (initValue, targetValue) = (currentValue, (int)value);
        _duration = _t = duration;
    }

    public void OnUpdate(float deltaTime)
    {
        if (_t > 0)
        {
            _t -= deltaTime;
            currentValue = (int)(targetValue + (initValue - targetValue) * Math.Clamp(_t / _duration, 0, 1));
        }
    }

    /// <summary>A glide that is under way ends here too.</summary>
    public void ForceValue(int value)
    {
        initValue = targetValue = currentValue = value;
        _duration = -1;
    }
}
