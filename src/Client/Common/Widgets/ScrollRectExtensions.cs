using System.Numerics;
using Engine;

namespace Mobu;

public static class ScrollRectExtensions
{
    /// <summary>Where the content must be anchored so that a child of it is seen.</summary>
    public static Vector2 GetSnapToPositionToBringChildIntoView(this ScrollRect scroll, Transform child)
    {
        Layout.Update();
        var sum = scroll.Viewport.LocalPosition + child.LocalPosition;
        return new(-sum.X, -sum.Y);
    }

    /// <param name="milisec">In seconds, whatever its name says.</param>
    public static void SmoothScrollHorizontal(this ScrollRect scroll, float normalizedPosition, float milisec = .3f) =>
        Tweens.To(() => scroll.HorizontalPosition, position => scroll.HorizontalPosition = position, normalizedPosition, milisec)
            .SetEase(Ease.InOutSine)
            .SetOwner(scroll);
}
