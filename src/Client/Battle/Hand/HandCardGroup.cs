using System;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>A row with the cards of one fighter. It glides to its place, and its cards spread or close up in it.</summary>
public class HandCardGroup : Component
{
    private const float cardWidth = 90;
    private const float Height = 140;
    private const float SteerTime = .5f;

    public Transform _itemHolder;

    private float steerGroupTime = -1;
    private float currentAnchorX, lastAnchorX, targetAnchorX;
    private float currentSizeX, lastSizeX, targetSizeX;

    [NotInTemplate] public string groupId { get; private set; }

    [NotInTemplate] public int fighterPosition { get; private set; }

    public Transform rectTransform => Transform;

    public Transform itemHolder => _itemHolder;

    public int CardCount => _itemHolder.Children.Count;

    public void Setup(string group, int position)
    {
        (groupId, fighterPosition) = (group, position);
        Owner.Name = "HandGroup " + group;
    }

    /// <param name="anchorX">The part of the width at which the row hangs.</param>
    public void AlignTo(float anchorX, float sizeX)
    {
        (lastAnchorX, lastSizeX) = (currentAnchorX, currentSizeX);
        (targetAnchorX, targetSizeX) = (anchorX, sizeX);
        steerGroupTime = SteerTime;
    }

    protected override void Update()
    {
        if (steerGroupTime <= 0)
        {
            return;
        }
        var left = Math.Max(steerGroupTime - Time.Delta, 0);
        steerGroupTime = left > 0 ? left : -1;
        currentAnchorX = targetAnchorX + (lastAnchorX - targetAnchorX) * left;
        currentSizeX = targetSizeX + (lastSizeX - targetSizeX) * left;
        Transform.SetAnchors(new(currentAnchorX, 1), new(currentAnchorX, 1));
        Transform.AnchoredPosition = Vector2.Zero;
        Transform.SizeDelta = new(currentSizeX, Height);
        Spread(1 - left);
    }

    /// <param name="part">Of the way to its place that each card goes now.</param>
    private void Spread(float part)
    {
        var span = currentSizeX - cardWidth;
        var gaps = CardCount - 1;
        var step = gaps > 0 ? Math.Min(span / gaps, cardWidth) : 0;
        for (var i = 0; i <= gaps; i++)
        {
            var card = _itemHolder.Children[i];
            card.AnchoredPosition = Vector2.Lerp(card.AnchoredPosition, new(step * (i - gaps / 2f), 0), Math.Clamp(part, 0, 1));
        }
    }
}
