/*
 * Keeps the list of running tweens and drives them. The To overloads and Sequence enter a tween
 * through Run, Step advances each entry, and ended ones leave the list only after that pass. A
 * sequence takes its parts out by Release and moves them itself, so killing or asking by owner
 * sees the sequence and not its parts.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Starts tweens and moves them on, once a frame.</summary>
public static class Tweens
{
    /// <summary>For motions that name no ease.</summary>
    public const Ease DefaultEase = Ease.OutQuad;

    /// <summary>
    /// A null is the place of a tween that was handed over; it keeps the indices steady while a
    /// loop runs.
    /// </summary>
    private static readonly List<Tween?> Running = [];

    public static ValueTween<float> To(Func<float> get, Action<float> set, float end, double seconds) =>
        Run(new ValueTween<float>(get, set, end, seconds, float.Lerp));

    /// <summary>
    /// Rounds the change, not the sum: from 10 to 13 at .5 the change 1.5 becomes 2, which gives
    /// 12.
    /// </summary>
    public static ValueTween<int> To(Func<int> get, Action<int> set, int end, double seconds) =>
        Run(new ValueTween<int>(get, set, end, seconds, static (a, b, t) => a + (int)MathF.Round((b - (float)a) * t)));

    public static ValueTween<Vector2> To(Func<Vector2> get, Action<Vector2> set, Vector2 end, double seconds) =>
        Run(new ValueTween<Vector2>(get, set, end, seconds, static (a, b, t) => a + (b - a) * t));

    public static ValueTween<Vector3> To(Func<Vector3> get, Action<Vector3> set, Vector3 end, double seconds) =>
        Run(new ValueTween<Vector3>(get, set, end, seconds, static (a, b, t) => a + (b - a) * t));

    public static ValueTween<Color> To(Func<Color> get, Action<Color> set, Color end, double seconds) =>
        Run(new ValueTween<Color>(get, set, end, seconds, Color.Lerp));

    public static Sequence Sequence(object? owner = null)
    {
        var sequence = Run(new Sequence());
        sequence.SetOwner(owner);
        return sequence;
    }

    /// <summary>Ends all tweens of an owner.</summary>
    /// <param name="complete">Let them take on their final values first.</param>
    public static int Kill(object owner, bool complete = false)
    {
        int killed = 0;
        // The count is read anew each time, since completing a tween can run callbacks that add
        // others; those of the same owner are ended too.
        for (int i = 0; i < Running.Count; i++)
        {
            if (Running[i] is not { IsActive: true } tween || !ReferenceEquals(tween.Owner, owner))
            {
                continue;
            }
            tween.Kill(complete);
            killed++;
        }
        return killed;
    }

    public static bool IsMoving(object owner) => Running.Exists(t => t is { IsActive: true } && ReferenceEquals(t.Owner, owner));

    internal static T Run<T>(T tween) where T : Tween
    {
        Running.Add(tween);
        return tween;
    }

    /// <summary>Hands a tween over to a sequence.</summary>
    internal static void Release(Tween tween)
    {
        // A tween that is not in the list, such as one already handed over, is left as it is.
        int index = Running.IndexOf(tween);
        if (index >= 0)
        {
            Running[index] = null;
        }
    }

    internal static void Step()
    {
        // What a callback starts takes its first step in the next frame.
        for (int i = 0, count = Running.Count; i < count; i++)
        {
            if (Running[i] is not { } tween)
            {
                continue;
            }
            try
            {
                tween.Step();
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, "A tween ended");
                // Callbacks catch their own exceptions, so this one comes from elsewhere in the
                // step, such as a getter or setter. Ending the tween keeps it from failing again
                // every frame.
                tween.Kill();
            }
        }
        Running.RemoveAll(static t => t is null or { IsActive: false });
    }

    internal static void Reset()
    {
        // Kills without completing: no final values or completion callbacks, but whoever awaits
        // Completion goes on.
        foreach (var tween in Running.ToArray())
        {
            tween?.Kill();
        }
        Running.Clear();
    }
}
