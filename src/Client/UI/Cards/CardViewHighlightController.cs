/*
 * Gives the listed cards a hover receiver when it is created, then lifts, enlarges and sorts a
 * card above the others on enter and takes all of that back on exit.
 */
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Lifts the card under the pointer out of its row.</summary>
public class CardViewHighlightController : Component
{
    [InTemplate] private List<CardView> _cardViews = [];
    [InTemplate] private float _offsetY = 24;
    [InTemplate] private float _scale = 1.15f;
    [InTemplate] private float _duration = .12f;
    [InTemplate] private int _sortingOrder = 10;

    protected override void Created()
    {
        foreach (var card in _cardViews)
        {
            var receiver = card.Owner.GetOrAdd<HoverEventReceiver>();
            receiver.data = card;
            receiver.OnEnter = _ => Move(card, isLifted: true);
            receiver.OnExit = _ => Move(card, isLifted: false);
        }
    }

    private void Move(CardView card, bool isLifted)
    {
        // The card owns both tweens, so a quick exit stops the unfinished lift here; otherwise two
        // tweens would pull at the same values.
        Tweens.Kill(card);
        // Resting cards are taken to lie at height 0 with scale 1.
        card.TFRoot.TweenAnchoredY(isLifted ? _offsetY : 0, _duration).SetEase(Ease.OutSine).SetOwner(card);
        card.Transform.TweenScale(isLifted ? _scale : 1, _duration).SetEase(Ease.OutSine).SetOwner(card);
        var canvas = card.Owner.GetOrAdd<Canvas>();
        (canvas.OverrideSorting, canvas.Order) = (isLifted, isLifted ? _sortingOrder : 0);
    }
}
