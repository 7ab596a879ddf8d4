using System;
using System.Linq;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>The land behind a battle. Its layers lie one before the other; the nearer ones move further.</summary>
public class ParallaxV3 : Component
{
    public Transform container;

    /// <summary>The layer on which both groups stand.</summary>
    public Transform fighterParent;
    public Transform leftObject;
    public Transform rightObject;
    public float moveStep = 5;
    public float duration = 1;

    private Vector2[] rest;

    /// <summary>Towards the side that is on.</summary>
    public void MoveLeft() => Move(new(moveStep, 0), duration, Ease.OutSine);

    public void MoveRight() => Move(new(-moveStep, 0), duration, Ease.OutSine);

    /// <summary>The own fighters stay where they are while the land passes below them; the new foes come with it.</summary>
    public void MoveToNextWave(float multiple = 6, float time = 3, Action onComplete = null)
    {
        var way = moveStep * multiple * 2 * fighterParent.SiblingIndex;
        var arrival = rightObject.AnchoredPosition;
        rightObject.AnchoredPosition = arrival + new Vector2(way, 0);
        rightObject.TweenAnchored(arrival, time).SetEase(Ease.Linear);
        foreach (var layer in container.Children.Where(layer => layer != fighterParent))
        {
            Tweens.Kill(layer);
            var step = moveStep * multiple * 2 * layer.SiblingIndex;
            // The land goes by once, and is then as it was.
            layer.TweenAnchoredX(Rest(layer).X - step, time / 2).SetEase(Ease.InSine).OnComplete(() =>
                layer.TweenAnchoredX(Rest(layer).X, time / 2).SetEase(Ease.OutSine));
        }
        Runner.RunAfterSeconds(time, onComplete, this);
    }

    /// <summary>Always from where the layers belong, so that a move that is cut short shifts nothing for good.</summary>
    private void Move(Vector2 step, float seconds, Ease ease)
    {
        foreach (var layer in container.Children)
        {
            Tweens.Kill(layer);
            layer.TweenAnchored(Rest(layer) + step * layer.SiblingIndex, seconds).SetEase(ease);
        }
    }

    private Vector2 Rest(Transform layer) => (rest ??= [.. container.Children.Select(child => child.AnchoredPosition)])[layer.SiblingIndex];
}
