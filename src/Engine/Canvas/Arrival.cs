using System;
using System.Numerics;

namespace Engine;

/// <summary>How a part of a new screen comes into sight. Only its picture moves: it has its place from the beginning.</summary>
public sealed class Arrival
{
    private const float Rise = 24, Duration = .28f, Apart = .03f, LongestStep = 1 / 30f;
    private const int MostApart = 8;

    private readonly float delay;
    private float passed;
    private int frame;

    private Arrival(float delay) => this.delay = delay;

    /// <summary>The parts of a screen rise one after the other. What fills it stays where it is.</summary>
    public static void Begin(Transform screen)
    {
        int count = 0;
        Begin(screen, ref count);
    }

    private static void Begin(Transform screen, ref int count)
    {
        foreach (var part in screen.Children)
        {
            if (!part.FillsParent)
            {
                part.Arrival = new(Apart * Math.Min(count++, MostApart));
            }
            else if (part.Owner.Get<Graphic>() is null)
            {
                Begin(part, ref count);
            }
        }
    }

    internal bool IsOver => passed >= delay + Duration;

    internal float Alpha => Math.Clamp((passed - delay) / Duration, 0, 1);

    /// <summary>Moves on once a frame, from the first one that is drawn.</summary>
    internal void Update()
    {
        if (frame == Time.Frame || AfterImage.CoversAll)
        {
            return;
        }
        passed += frame == 0 ? 0 : Math.Min(Time.UnscaledDelta, LongestStep);
        frame = Time.Frame;
    }

    /// <summary>From where a thing stands to where it is seen now, in the world.</summary>
    internal Matrix3x2 MapOf(Transform thing) => Matrix3x2.CreateTranslation(
        Vector2.TransformNormal(new(0, -Rise * (1 - Easing.Apply(Ease.OutCubic, Alpha))), thing.FlatToWorld));
}
