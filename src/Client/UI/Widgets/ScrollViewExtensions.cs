/*
 * Turns a point or an item on the content into a normalized scroll position, then sets it at once
 * or glides there. Items are first converted to points, so both share one calculation, and the
 * coroutines share one glide.
 */
using System;
using System.Collections;
using System.Numerics;
using Engine;

/// <summary>Scrolls to a place or an item, at once or little by little.</summary>
public static class ScrollViewExtensions
{
    /// <param name="focusPoint">On the content, from its lower left corner.</param>
    /// <returns>Where the point lies in the middle of the view, as far as the content reaches.</returns>
    public static Vector2 CalculateFocusedScrollPosition(this ScrollRect scrollRect, Vector2 focusPoint)
    {
        var content = scrollRect.Content;
        var scale = new Vector2(content.LocalScale.X, content.LocalScale.Y);
        var size = content.Size * scale;
        var view = content.Parent.Size;
        var wanted = focusPoint * scale - view / 2;
        // An axis that does not scroll, or whose content fits into the view, keeps its present
        // position.
        var position = scrollRect.NormalizedPosition;
        if (scrollRect.Horizontal && view.X < size.X)
        {
            // Divided by the way the content can travel. Content 1000 wide, a view of 200 and a
            // point at 300 give (300 - 100) / 800 = .25; a point at 50 would give less than 0 and
            // stays at the edge.
            position.X = Math.Clamp(wanted.X / (size.X - view.X), 0, 1);
        }
        if (scrollRect.Vertical && view.Y < size.Y)
        {
            position.Y = Math.Clamp(wanted.Y / (size.Y - view.Y), 0, 1);
        }
        return position;
    }

    public static Vector2 CalculateFocusedScrollPosition(this ScrollRect scrollRect, Transform item)
    {
        var content = scrollRect.Content;
        // Goes through world space, as the item may lie deeper than directly in the content.
        var centre = content.PointToLocal(item.PointToWorld(new Vector3(item.Rect.Center, 0)));
        // Local points count from the pivot, so its distance from the lower left corner is added.
        // The scale is applied later, in the other overload.
        return scrollRect.CalculateFocusedScrollPosition(new Vector2(centre.X, centre.Y) + content.Size * content.Pivot);
    }

    public static void FocusAtPoint(this ScrollRect scrollRect, Vector2 focusPoint) =>
        scrollRect.NormalizedPosition = scrollRect.CalculateFocusedScrollPosition(focusPoint);

    public static void FocusOnItem(this ScrollRect scrollRect, Transform item) =>
        scrollRect.NormalizedPosition = scrollRect.CalculateFocusedScrollPosition(item);

    /// <summary>
    /// The target is worked out at the call, but the start is read only when the coroutine first
    /// runs.
    /// </summary>
    public static IEnumerator FocusAtPointCoroutine(this ScrollRect scrollRect, Vector2 focusPoint, float speed) =>
        scrollRect.LerpToScrollPositionCoroutine(scrollRect.CalculateFocusedScrollPosition(focusPoint), speed);

    public static IEnumerator FocusOnItemCoroutine(this ScrollRect scrollRect, Transform item, float speed) =>
        scrollRect.LerpToScrollPositionCoroutine(scrollRect.CalculateFocusedScrollPosition(item), speed);

    /// <param name="speed">Whole ways in a second.</param>
    public static IEnumerator LerpToScrollPositionCoroutine(this ScrollRect scrollRect, Vector2 target, float speed)
    {
        var start = scrollRect.NormalizedPosition;
        // Uses unscaled time, so it also runs while the game is paused. The speed must be above 0
        // for the loop to end; 2 takes half a second.
        for (float t = 0; t < 1; t += speed * Time.UnscaledDelta)
        {
            // Fast at first and slow at the end: at half the time, 1 - .5 * .5 = .75 of the way is
            // done.
            scrollRect.NormalizedPosition = Vector2.Lerp(start, target, 1 - (1 - t) * (1 - t));
            yield return null;
        }
        // The last step seldom meets 1 exactly, so the target is set outright.
        scrollRect.NormalizedPosition = target;
    }
}
