using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>The looks of a number that floats up from a fighter.</summary>
public enum BattleTextKind
{
    Damage,
    Critical,
    Healing,
    Energy,
}

/// <summary>A number that floats up and fades.</summary>
public class BattleText : Component
{
    private const float Height = 100;
    private const float Length = 2;
    private const float Come = .3f;
    private const float Stay = .5f;

    public OpacityGroup canvasGroup;

    /// <summary>One for each kind of number.</summary>
    public List<Label> texts = [];

    /// <summary>The burst behind a critical hit.</summary>
    public SceneObject crit;

    public void Show(string content, BattleTextKind kind, double delay)
    {
        crit.SafeActive(kind == BattleTextKind.Critical);
        for (var i = 0; i < texts.Count; i++)
        {
            texts[i].SafeActive(i == (int)kind);
        }
        texts[(int)kind].SafeText(content);
        canvasGroup.Alpha = 0;
        Owner.Active = true;
        var start = Transform.AnchoredPosition;
        float t = 0;
        Tweens.To(() => t, value => Rise(start, t = value), 1, Length).SetDelay(delay).SetOwner(this).OnComplete(() => Owner.Active = false);
    }

    private void Rise(Vector2 start, float t)
    {
        var alpha = t < Come ? t / Come : t < Stay ? 1 : 1 - (t - Stay) * 2;
        canvasGroup.Alpha = alpha;
        Transform.LocalScale = new(.5f + alpha / 2, .5f + alpha / 2, 1);
        Transform.AnchoredPosition = start + new Vector2(0, t * Height);
    }
}

/// <summary>Lets numbers float up; those of one place come one after the other.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.ExistsInScene)]
public class BattleTextManager : VessaSingleton<BattleTextManager>
{
    private const string Template = "Prefabs/Battle/BattleText";
    private const float SamePlace = .01f;
    private const double Interval = .35;

    /// <summary>Each of those that follow begins so much lower, or it would stand on the one before.</summary>
    private const float Step = 26;
    private const int MostSteps = 2;

    private readonly List<BattleText> pool = [];
    private readonly List<(Vector2 Place, double Time, int Before)> recent = [];

    /// <param name="place">In the world.</param>
    /// <param name="stack">Waits until the number before it at the same place has risen.</param>
    public void SpawnText(string text, BattleTextKind kind, Vector3 place, bool stack = true)
    {
        var idle = pool.Find(shown => !shown.Owner.Active);
        if (idle == null)
        {
            pool.Add(idle = Templates.Create(Template, Owner).Get<BattleText>());
        }
        var local = Transform.PointToLocal(place);
        var (delay, before) = stack ? Queue(new(local.X, local.Y)) : default;
        idle.Transform.LocalPosition = new(local.X, local.Y - Step * Math.Min(before, MostSteps), 0);
        idle.Show(text, kind, delay);
    }

    /// <returns>How long a number has to wait there, and for how many.</returns>
    private (double Delay, int Before) Queue(Vector2 place)
    {
        var now = Time.Now;
        recent.RemoveAll(shown => shown.Time + Interval <= now);
        var last = recent.FindLastIndex(shown => Vector2.Distance(shown.Place, place) <= SamePlace);
        var (start, before) = last < 0 ? (now, 0) : (Math.Max(now, recent[last].Time + Interval), recent[last].Before + 1);
        recent.Add((place, start, before));
        return (start - now, before);
    }
}
