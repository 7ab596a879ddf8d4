using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>The looks of a number that floats up from a fighter.</summary>
public enum BattleTextKind
{
    /// <summary>By a strike.</summary>
    Damage,

    /// <summary>By all else.</summary>
    Harm,

    /// <summary>By what nothing lessens.</summary>
    PureHarm,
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
    private const float PushTime = .15f;

    public OpacityGroup canvasGroup;

    /// <summary>One for each kind of number.</summary>
    public List<Label> texts = [];

    /// <summary>The burst behind a critical hit.</summary>
    public SceneObject crit;

    private Vector2 start;
    private float pushed;

    /// <summary>It can be seen.</summary>
    public bool IsRising { get; private set; }

    /// <param name="begins">Called when it appears.</param>
    public void Show(string content, BattleTextKind kind, double delay, Action<BattleText> begins)
    {
        crit.SafeActive(kind == BattleTextKind.Critical);
        texts.ForEach(text => text.SafeActive(false));
        texts[(int)kind].SafeText(content);
        canvasGroup.Alpha = 0;
        Owner.Active = true;
        (start, pushed, IsRising) = (Transform.AnchoredPosition, 0, false);
        float t = 0;
        void Rise(float value)
        {
            if (!IsRising)
            {
                IsRising = true;
                // Only now, since it lands when it comes.
                texts[(int)kind].SafeActive(true);
                begins(this);
            }
            Move(t = value);
        }
        Tweens.To(() => t, Rise, 1, Length).SetDelay(delay).SetOwner(this).OnComplete(() => (Owner.Active, IsRising) = (false, false));
    }

    public void Push(float height) => Tweens.To(() => pushed, value => pushed = value, pushed + height, PushTime).SetOwner(this);

    private void Move(float t)
    {
        var alpha = t < Come ? t / Come : t < Stay ? 1 : 1 - (t - Stay) * 2;
        canvasGroup.Alpha = alpha;
        Transform.LocalScale = new(.5f + alpha / 2, .5f + alpha / 2, 1);
        Transform.AnchoredPosition = start + new Vector2(0, t * Height + pushed);
    }
}

/// <summary>Lets numbers float up; those of one place come one after the other.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.ExistsInScene)]
public class BattleTextManager : VessaSingleton<BattleTextManager>
{
    private const string Template = "Prefabs/Battle/BattleText";
    private const float SamePlace = .01f;
    private const double Interval = .35;

    /// <summary>How near a new number has to be to push others up.</summary>
    private static readonly Vector2 TooNear = new(90, 50);

    private readonly List<BattleText> pool = [];
    private readonly List<(Vector2 Place, double Time)> recent = [];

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
        idle.Transform.LocalPosition = local with { Z = 0 };
        idle.Show(text, kind, stack ? DelayAt(new(local.X, local.Y)) : 0, MakeRoom);
    }

    /// <summary>Those that it would stand on rise a little further.</summary>
    private void MakeRoom(BattleText next)
    {
        var place = next.Transform.AnchoredPosition;
        foreach (var other in pool)
        {
            var between = Vector2.Abs(other.Transform.AnchoredPosition - place);
            if (other != next && other.IsRising && between.X < TooNear.X && between.Y < TooNear.Y)
            {
                other.Push(TooNear.Y - between.Y);
            }
        }
    }

    private double DelayAt(Vector2 place)
    {
        var now = Time.Now;
        recent.RemoveAll(shown => shown.Time + Interval <= now);
        var last = recent.FindLastIndex(shown => Vector2.Distance(shown.Place, place) <= SamePlace);
        var start = last < 0 ? now : Math.Max(now, recent[last].Time + Interval);
        recent.Add((place, start));
        return start - now;
    }
}
