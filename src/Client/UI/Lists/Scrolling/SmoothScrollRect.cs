using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Glides when the wheel turns.</summary>
public class SmoothScrollRect : ScrollRect
{
    /// <summary>How far beyond its ends a content may be for the wheel to move it.</summary>
    private const float Overstretch = .02f;

    public float smoothTime = .3f;

    private Tween _glide;

    public override void OnScroll(PointerEvent pointer)
    {
        if (!IsRunning)
        {
            return;
        }
        if (smoothTime <= 0)
        {
            base.OnScroll(pointer);
            return;
        }
        var from = NormalizedPosition;
        _glide?.Kill(complete: true);
        base.OnScroll(pointer);
        var to = NormalizedPosition;
        if (to == from)
        {
            return;
        }
        NormalizedPosition = from;
        if (from == Limit(from))
        {
            var length = Content.Size;
            _glide = Tweens.To(() => NormalizedPosition, GoTo, Limit(to), smoothTime).SetRealTime().SetOwner(this);

            void GoTo(Vector2 position)
            {
                // The end of a list that has grown meanwhile is far away.
                if (Content.Size == length)
                {
                    NormalizedPosition = position;
                }
            }
        }
    }

    /// <summary>Also called when a hand takes hold of the content.</summary>
    public override void StopMovement()
    {
        _glide?.Kill();
        base.StopMovement();
    }

    private static Vector2 Limit(Vector2 position) => Vector2.Clamp(position, new(-Overstretch), new(1 + Overstretch));
}
