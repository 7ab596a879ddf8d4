using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>A clock whose picture tells roughly how many hours are left.</summary>
public class TimeIcon : Component
{
    [InTemplate] private Image _imgIcon;
    [InTemplate] private List<IconData> _icons = [];

    private double _hour = -1;

    /// <summary>The picture for up to so many hours.</summary>
    public class IconData
    {
        public int hour;
        public Sprite sprite;
    }

    public void SetHour(double hours)
    {
        if ((long)hours == (long)_hour && hours > 0 == _hour > 0)
        {
            return;
        }
        _hour = hours;
        _imgIcon.SafeActive(hours > 0);
        if (_icons.Count > 0 && (_icons.Find(icon => icon.hour >= hours) ?? _icons[^1]).sprite is { } sprite)
        {
            _imgIcon.SafeSprite(sprite);
        }
    }

    protected override void Created() => _icons.Sort((one, other) => one.hour.CompareTo(other.hour));
}
