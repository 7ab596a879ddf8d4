/*
 * Holds the settings and the running state of one timed change, and applies it to a widget. Play
 * ties it to a target and rewinds the clock, UpdateTarget moves the clock on, and ForceDone skips
 * to the end. The last two lead to Apply, which blends the begin and target values by the share
 * from 0 to 1 that Progress gives. As clock and target live in the object, one instance can serve
 * only one widget at a time.
 */
using System;
using System.Numerics;
using Engine;

namespace Mobu;

public enum TransitionType
{
    None,
    Color,
    Alpha,
    Scale,
    Move,
    Rotate,
}

/// <summary>One timed change of a widget: of its colour, opacity, size or place.</summary>
public class TransitionData
{
    public TransitionType transitionType;
    public float duration = 1;
    public float delay;
    /// <summary>There, and the same way back.</summary>
    public bool moveBack;
    public Curve animationCurve;
    public float beginFloat = 1;
    public float targetFloat = 1;
    public Color beginColor = Color.White;
    public Color targetColor = Color.White;
    public Vector2 beginVector2;
    public Vector2 targetVector2;

    [NotInTemplate] public OpacityGroup canvasGroup;
    [NotInTemplate] public Graphic uiImage;
    [NotInTemplate] public Transform rectTransform;
    [NotInTemplate] public SceneObject target;

    /// <summary>Seconds since it was started.</summary>
    public float t { get; private set; }

    public bool isDone { get; private set; }

    /// <summary>
    /// Delay .2 and duration .5 make .7 s, or 1.2 s with the way back, since duration counts one
    /// way only.
    /// </summary>
    private float TotalTime => delay + duration * (moveBack ? 2 : 1);

    public static TransitionData NewAlphaTransition(float start, float end, float duration, bool moveBack = false, float delay = 0) =>
        New(TransitionType.Alpha, Curve.Linear(0, 0, 1, 1), start, end, duration, moveBack, delay);

    public static TransitionData NewScaleTransition(float start, float end, float duration, bool moveBack = false, float delay = 0) =>
        New(TransitionType.Scale, Curve.EaseInOut(0, 0, 1, 1), start, end, duration, moveBack, delay);

    public static TransitionData NewMoveTransition(Vector2 start, Vector2 end, float duration, bool moveBack = false, float delay = 0)
    {
        var made = New(TransitionType.Move, Curve.EaseInOut(0, 0, 1, 1), 1, 1, duration, moveBack, delay);
        (made.beginVector2, made.targetVector2) = (start, end);
        return made;
    }

    public void Play(SceneObject target)
    {
        // A missing target counts as done from the start, so whoever waits for the end isn't held
        // up.
        isDone = target.IsMissing();
        if (isDone)
        {
            return;
        }
        this.target = target;
        rectTransform = target.Transform;
        uiImage = UIEffectHelper.PictureOf(target);
        canvasGroup = target.Get<OpacityGroup>();
        t = 0;
    }

    public void UpdateTarget(float dtTime)
    {
        if (isDone)
        {
            return;
        }
        t += dtTime;
        if (t >= TotalTime)
        {
            // Cut to the exact end so that the last Apply gives the final value, however long the
            // step was.
            t = TotalTime;
            isDone = true;
        }
        // During the delay the widget is left alone, so an earlier transition of the same property
        // can run first.
        if (t >= delay)
        {
            Apply();
        }
    }

    public void ForceDone()
    {
        if (!isDone)
        {
            isDone = true;
            t = TotalTime;
            Apply();
        }
    }

    public float GetCurrentFloatValue() => float.Lerp(beginFloat, targetFloat, Progress);

    public Color GetCurrentColorValue() => Color.Lerp(beginColor, targetColor, Progress);

    public Vector2 GetCurrentVector2Value() => Vector2.Lerp(beginVector2, targetVector2, Progress);

    /// <summary>
    /// Example with delay .2, duration .5 and moveBack: at t = .9 the passed .7 s fold back to 1 -
    /// .7 = .3, which is .6 of the way; at t = 1.2 it is 0, the start again.
    /// </summary>
    private float Progress
    {
        get
        {
            var passed = t - delay;
            if (moveBack && passed > duration)
            {
                passed = 2 * duration - passed;
            }
            // A duration of 0 means the end at once: 1, or 0 when it moves back.
            var part = duration > 0 ? Math.Max(0, passed) / duration : moveBack ? 0 : 1;
            return Math.Clamp(animationCurve?.Evaluate(part) ?? part, 0, 1);
        }
    }

    private void Apply()
    {
        if (target.IsMissing())
        {
            return;
        }
        switch (transitionType)
        {
            case TransitionType.Color:
                uiImage.SafeColor(GetCurrentColorValue());
                UIEffectHelper.ColorRecursive(rectTransform, GetCurrentColorValue());
                break;
            case TransitionType.Alpha when !canvasGroup.IsMissing():
                canvasGroup.Alpha = GetCurrentFloatValue();
                break;
            // Without an opacity group the value goes to the widget's own picture and to the
            // pictures below it, one by one.
            case TransitionType.Alpha:
                uiImage.SafeAlpha(GetCurrentFloatValue());
                UIEffectHelper.AlphaRecursive(rectTransform, GetCurrentFloatValue());
                break;
            case TransitionType.Scale:
                rectTransform.LocalScale = new(GetCurrentFloatValue());
                break;
            case TransitionType.Move:
                rectTransform.AnchoredPosition = GetCurrentVector2Value();
                break;
        }
    }

    /// <summary>
    /// Starts as done, so UpdateTarget and ForceDone do nothing until Play has given it a target.
    /// </summary>
    private static TransitionData New(TransitionType type, Curve curve, float start, float end, float duration, bool moveBack, float delay) => new()
    {
        transitionType = type,
        animationCurve = curve,
        beginFloat = start,
        targetFloat = end,
        duration = duration,
        moveBack = moveBack,
        delay = delay,
        isDone = true,
    };
}
