using System;
using System.Linq;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>The land behind a battle. Its layers lie one before the other; the nearer ones move further.</summary>
public class ParallaxV3 : Component
{
    public Transform container;

    /// <summary>The picture on whose ground everybody stands.</summary>
    public Image land;

    /// <summary>Stays while the land passes below it. Where there is none, the land has its own.</summary>
    public Image sky;

    /// <summary>In its middle, where a moon can cover it.</summary>
    public bool hasSun = true;

    /// <summary>Where the other side stands.</summary>
    public Transform foes;
    public float moveStep = 5;
    public float duration = 1;

    /// <summary>The pictures overlap by so much, or a line would be seen between them.</summary>
    private const float Seam = 2;

    private Vector2[] rest;
    private SceneObject cover;

    /// <summary>The pictures grow in windows wider or taller than they were drawn for, so that none has black sides.</summary>
    private float Growth
    {
        get
        {
            var moves = new Vector2(2 * moveStep * (container.Children.Count - 1), 0);
            var parts = (Transform.Size + moves) / land.Transform.Size;
            return Math.Max(1, Math.Max(parts.X, parts.Y));
        }
    }

    /// <summary>Towards the side that is on.</summary>
    public void MoveLeft() => Move(new(moveStep, 0), duration, Ease.OutSine);

    public void MoveRight() => Move(new(-moveStep, 0), duration, Ease.OutSine);

    /// <summary>
    /// The own fighters stay where they are while the land passes below them, until the next one is there. The new foes
    /// stand on it.
    /// </summary>
    public void MoveToNextWave(float seconds)
    {
        var (before, way) = (land, (land.Transform.Size.X - Seam) * Growth);
        land = before.Owner.Copy(before.Owner.Parent).Get<Image>();
        var next = land.Transform;
        next.SiblingIndex = before.Transform.SiblingIndex + 1;
        // Mirrored, it begins as the other one ends.
        next.LocalScale = next.LocalScale with { X = -next.LocalScale.X };
        foreach (var coming in new[] { next, foes })
        {
            var place = coming.AnchoredPosition;
            coming.AnchoredPosition = place + new Vector2(way, 0);
            coming.TweenAnchored(place, seconds).SetEase(Ease.InOutSine);
        }
        before.Transform.TweenAnchoredX(before.Transform.AnchoredPosition.X - way, seconds).SetEase(Ease.InOutSine).OnComplete(before.Owner.Destroy);
    }

    /// <summary>Something that lies over the land, and below everybody.</summary>
    public SceneObject Cover(string template)
    {
        cover = Templates.Create(template, land.Owner.Parent);
        cover.Transform.SiblingIndex = land.Transform.SiblingIndex + 1;
        RectChanged();
        return cover;
    }

    protected override void Created() => RectChanged();

    protected override void RectChanged()
    {
        if (land.IsMissing())
        {
            return;
        }
        foreach (var picture in new[] { land.Transform, sky.OrNull()?.Transform, cover.OrNull()?.Transform }.Where(picture => picture != null))
        {
            // The land of a next wave is mirrored.
            picture.LocalScale = new(Growth * Math.Sign(picture.LocalScale.X), Growth, 1);
        }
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
