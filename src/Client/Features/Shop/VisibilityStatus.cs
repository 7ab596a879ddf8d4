/*
 * Checks on a timer whether the object's position lies between the left and right edges of the
 * scroll area above it, and stops as soon as Showed is true.
 */
using System.Collections;
using Engine;

namespace Mobu.Shopping;

/// <summary>Whether the player has had the product before his eyes.</summary>
public class VisibilityStatus : Component
{
    private const double Interval = .5;

    public bool Showed { get; private set; }

    public bool IsShowing()
    {
        if (Owner.GetAbove<ScrollRect>() is not { } scroll)
        {
            return false;
        }
        var (rect, x) = (scroll.Transform.Rect, Transform.Position.X);
        return x >= scroll.Transform.PointToWorld(rect.Min).X && x <= scroll.Transform.PointToWorld(rect.Max).X;
    }

    protected override void Enabled() => Run(Check());

    private IEnumerator Check()
    {
        // Once Showed is true, enabling the component again ends the loop at once.
        while (!Showed)
        {
            yield return new WaitSeconds(Interval);
            Showed = IsShowing();
        }
    }
}
