/*
 * Measures how far the finger went from its starting point and reports the direction of the longer
 * axis through onSwipe. Update notes the start when the tap begins and calls Check on release, or
 * also while the finger is held if detectAfterRelease is off.
 */
using System;
using System.Numerics;
using Engine;

namespace Mobu;

public enum SwipeDirection
{
    Left,
    Up,
    Right,
    Down,
}

/// <summary>Tells in which direction a finger was drawn over the screen.</summary>
public class SwipeDetector : Component
{
    /// <summary>Otherwise a long way counts as several swipes.</summary>
    public bool detectAfterRelease = true;

    /// <summary>In pixels; shorter ways are no swipe.</summary>
    public float threshold = 20;

    [NotInTemplate] public Action<SwipeDirection> onSwipe;

    /// <summary>
    /// The point from which the way is measured: where the tap began or where the last swipe was
    /// reported.
    /// </summary>
    private Vector2 fingerUp;

    public void OnSwipeLeft() => onSwipe?.Invoke(SwipeDirection.Left);

    public void OnSwipeUp() => onSwipe?.Invoke(SwipeDirection.Up);

    public void OnSwipeRight() => onSwipe?.Invoke(SwipeDirection.Right);

    public void OnSwipeDown() => onSwipe?.Invoke(SwipeDirection.Down);

    protected override void Update()
    {
        if (Utils.IsTapDown())
        {
            fingerUp = Utils.GetTapPosition();
        }
        else if (Utils.IsTapUp() || !detectAfterRelease && Input.IsHeld(MouseButton.Left))
        {
            Check(Utils.GetTapPosition());
        }
    }

    private void Check(Vector2 fingerDown)
    {
        var way = fingerDown - fingerUp;
        var (across, along) = (Math.Abs(way.X), Math.Abs(way.Y));
        // With a threshold of 20, a way of (20, 5) is too short and (30, 30) has no clear
        // direction, but (-30, 10) is a swipe to the left.
        if (Math.Max(across, along) <= threshold || across == along)
        {
            return;
        }
        // Measures on from here: a held drag seen at 10, 21, 30 and 42 pixels gives swipes at 21
        // and 42.
        fingerUp = fingerDown;
        onSwipe?.Invoke(across > along ? way.X > 0 ? SwipeDirection.Right : SwipeDirection.Left : way.Y > 0 ? SwipeDirection.Up : SwipeDirection.Down);
    }
}
