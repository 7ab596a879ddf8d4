using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Core;
using Engine;
using Tovren.State;

namespace Mobu;

/// <summary>The cards in one player's hand, in the order of the fighters that brought them.</summary>
public partial class HandController : Component
{
    private const float QuarterTurn = 90;

    /// <summary>As a card leaves a pile.</summary>
    private const float PileTilt = -74;

    [NotInTemplate] public BattleController controller;

    public Transform cardHolder;

    /// <summary>The back of a card on its way out of a pile.</summary>
    public Image blurCardBack;

    private readonly List<CommonCard> cards = [];

    /// <summary>By their numbers, those on their way into the hand.</summary>
    private readonly HashSet<string> movingCards = [];
    private List<string> fighterIds = [];
    private double nextDraw;

    public IReadOnlyList<CommonCard> Cards => cards;

    public bool HasPlayable => cards.Exists(static card => card.visualState == CardVisualState.Playable);

    private static float NewCardDuration => HttpConstants.Current.battleSpeed.newCardDuration;

    private bool ShowsNumbers => UserSettings.QuickSelectKeys && controller?.rules.Plays == true;

    /// <summary>The packed ids of the fighters, in the order in which their cards lie.</summary>
    public void NewRound(IEnumerable<string> fighters)
    {
        fighterIds = [.. fighters.Distinct()];
        SortCards();
    }

    public bool IsDrawing => movingCards.Count > 0;

    public bool IsMoving(CommonCard card) => movingCards.Contains(card.uniqueId);

    public CommonCard Find(uint card) => cards.Find(known => known.uniqueId == $"{card}");

    /// <summary>A drawn card flies to its place. It is over once it lies there.</summary>
    public async Task AddNewCard(BattleCardInfo info, Vector3? from = null, PileType pile = PileType.Draw)
    {
        if (info == null || !Owner.Active || cards.Exists(card => card.uniqueId == info.uniqueId))
        {
            return;
        }
        var key = $"card_{info.uniqueId}";
        if (controller.rules.Plays)
        {
            // Who ended the turn now would lose it, with cards that he hasn't seen.
            BattleEvents.Post(new BlockTouch(key));
        }
        movingCards.Add(info.uniqueId);
        try
        {
            await Draw(info, from, pile);
        }
        finally
        {
            movingCards.Remove(info.uniqueId);
            MarkRelayout(0);
            BattleEvents.Post(new UnblockTouch(key));
        }
    }

    private async Task Draw(BattleCardInfo info, Vector3? from, PileType pile)
    {
        var card = controller.factory.NewNormalCard(info, cardHolder);
        // Once it has left the hand, it may come back as another card.
        bool IsHere() => cards.Contains(card) && card.uniqueId == info.uniqueId;
        card.Owner.Active = false;
        cards.Add(card);
        SortCards();
        // Cards that are drawn together come one after the other.
        var start = Math.Max(Time.Now, nextDraw);
        nextDraw = start + NewCardDuration;
        await controller.clock.Wait(start - Time.Now);
        if (!IsHere())
        {
            return;
        }
        var upper = PlaceOf(card) + new Vector3(140, 80, 0) * cardHolder.WorldScale.Y;
        controller.views.BlockOf(controller.views.OwnerOf(this))?.PileOf(pile)?.MoveOneCard();
        ShowBack(from ?? upper, upper);
        AudioManager.instance.PlaySfxSound("card_draw");
        await controller.clock.Wait(NewCardDuration);
        blurCardBack.SafeActive(false);
        if (IsHere())
        {
            await Land(card, upper);
        }
    }

    /// <summary>A card comes back that was offered and not played.</summary>
    public void Return(CommonCard card)
    {
        card.Transform.SetParent(cardHolder, keepWorldPlace: true);
        card.SetAlphaFloat(1);
        card.DOScale(1, NewCardDuration);
        card.ActiveBackglow(false, card.backglowColor);
        // It may have become another one meanwhile.
        Renew(card);
        cards.Add(card);
        SortCards();
    }

    /// <summary>Takes a card out of the hand; null when it isn't there.</summary>
    public CommonCard Take(uint id)
    {
        var card = Find(id);
        if (card != null)
        {
            cards.Remove(card);
            movingCards.Remove(card.uniqueId);
            card.Owner.Active = true;
            card.SetIndexNumber(null);
            MarkRelayout(0);
        }
        return card;
    }

    protected override void Created()
    {
        blurCardBack.SafeActive(false);
        BattleEvents.On<TransitionCardParam>(this, Focus);
        BattleEvents.On<SettingChanged>(this, _ => SortCards());
        SignalHub.On<LocalizationUpdateSignal>(this, _ => cards.ForEach(Renew));
        BattleEvents.On<ChangeCardVisualState>(this, news => ShowState(Find(news.Card.uniqueId)));
        BattleEvents.On<CardChanged>(this, news => Renew(Find(news.Card.uniqueId)));
    }

    private async Task Land(CommonCard card, Vector3 upper)
    {
        card.Owner.Active = true;
        card.SetScale(1);
        card.SetAlphaFloat(1);
        card.SetPosition(upper);
        var angle = SlotOf(cards.IndexOf(card)).Angle;
        card.SetRotate(angle);
        // Its back has just turned away.
        card.Transform.LocalRotation = Angles.ToRotation(new(0, -QuarterTurn, angle));
        card.DORotate(new(0, 0, angle), NewCardDuration / 2).SetEase(Ease.OutSine);
        ShowState(card);
        card.DOMove(PlaceOf(card), NewCardDuration).SetEase(Ease.OutBack, 2);
        await controller.clock.Wait(NewCardDuration);
    }

    private void ShowBack(Vector3 from, Vector3 to)
    {
        if (blurCardBack.IsMissing())
        {
            return;
        }
        var back = blurCardBack.Transform;
        Tweens.Kill(back);
        blurCardBack.Owner.Active = true;
        back.Position = from;
        back.LocalScale = new(.3f);
        back.LocalRotation = Angles.ToRotation(new(0, 0, PileTilt));
        back.TweenRotation(new(0, QuarterTurn, 0), NewCardDuration).SetEase(Ease.InSine);
        back.TweenScale(1, NewCardDuration).SetEase(Ease.OutSine);
        back.TweenPosition(to, NewCardDuration).SetEase(Ease.OutSine);
    }

    private void ShowState(CommonCard card)
    {
        if (card?.battleCardInfo?.cardState is { } state)
        {
            card.SetVisualState(state.visualState(controller.rules), state.vfxAttributes());
        }
    }

    private void Renew(CommonCard card)
    {
        if (card != null && controller.cards.GetOrCreate(controller.battleState.GetCard(card.uniqueId)) is { } info)
        {
            card.SetBattleCardInfo(info);
            ShowState(card);
        }
    }

    /// <summary>Each card lies before the one on its left again.</summary>
    public void SortCards()
    {
        var ordered = cards.OrderBy(card => fighterIds.IndexOf(card.battleCardInfo?.fighterId)).ToList();
        cards.Clear();
        cards.AddRange(ordered);
        for (var i = 0; i < cards.Count; i++)
        {
            cards[i].Transform.SiblingIndex = i;
            cards[i].SetIndexNumber(ShowsNumbers ? $"{i + 1}" : null, isOnTop: true);
        }
        MarkRelayout(0);
    }
}
