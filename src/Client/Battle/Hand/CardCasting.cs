using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Engine;
using Tovren.State;

namespace Mobu;

/// <summary>
/// The way of a card from the hand through the casting slot to its pile. The state alone says where a card belongs; the
/// widget follows it whenever a wait ends.
/// </summary>
public partial class CardCasting : Component
{
    private const double AnswerTime = 3;
    private const double EndTurnPause = 3;
    private const float SlotTime = .25f;
    private const float SlotStep = 96;
    private const float BehindAlpha = .5f;

    [NotInTemplate] public BattleController controller;

    public Transform castingCardSlot;
    public Transform centerCardSlot;

    /// <summary>Cards that were offered and not answered yet.</summary>
    private readonly HashSet<uint> offered = [];

    /// <summary>Cards on their way to a pile. They still hang below the slot, but lie in it no more.</summary>
    private readonly HashSet<CommonCard> leaving = [];
    private double lastEndTurn = double.MinValue;

    private BattleState battleState => controller.battleState;

    private PlayerState Own => battleState.Players[controller.mainViewTeam];

    /// <summary>A card lies before the hand.</summary>
    public bool IsShowing
    {
        get
        {
            for (var i = 0; i < castingCardSlot.Children.Count; i++)
            {
                if (castingCardSlot.Children[i].Owner is { Active: true } shown && shown.Get<CommonCard>() != null)
                {
                    return true;
                }
            }
            return false;
        }
    }

    private IEnumerable<CommonCard> InSlot => castingCardSlot.Children.Select(child => child.Owner.Get<CommonCard>()).Where(card => card != null && card.Owner.Active && !leaving.Contains(card));

    /// <summary>The turn runs already, but its cards are still to come.</summary>
    private bool IsTurnBeginning => controller.playback.Root?.StartTurnVariant != null
        || (controller.connection.pendingActions is { Count: > 0 } pending
            && pending.TakeWhile(action => action.EndTurnVariant == null).Any(action => action.StartTurnVariant != null))
        || controller.views.BlockOf(controller.mainViewTeam)?.handController.OrNull()?.IsDrawing == true;

    /// <summary>Once; an impatient second click doesn't end the next turn as well, nor one that is lost before it is seen.</summary>
    public void EndTurnClick()
    {
        if (Time.RealNow - lastEndTurn >= EndTurnPause && !IsTurnBeginning)
        {
            lastEndTurn = Time.RealNow;
            controller.connection.RequestEndTurn();
        }
    }

    /// <summary>The player may play cards, if it is his turn.</summary>
    public void BeginInput(int player)
    {
        if (battleState.TurnPlayerIndex == player && controller.views.BlockOf(player)?.playerInput.OrNull() is { } input)
        {
            input.BeginInputPhase();
        }
    }

    /// <summary>The player let a card go: it lies in the slot while the server decides.</summary>
    public void Offer(CommonCard card)
    {
        var id = card.battleCardInfo.cardState.uniqueId;
        var target = pointer.OrNull()?.focusedObject;
        offered.Add(id);
        Show(id, controller.mainViewTeam);
        ChooseAndSend(card.battleCardInfo.cardState, target).Watch();
    }

    /// <summary>The server takes the card, or doesn't.</summary>
    public void Answer(uint card, bool isAccepted)
    {
        if (isAccepted)
        {
            CountCast(card, Own);
        }
        else
        {
            Own.castedCards.Remove(card);
            TakeBack(card);
        }
    }

    /// <summary>A card was played in this turn. Those that do more as the first one glow no longer.</summary>
    public static void CountCast(uint card, PlayerState player)
    {
        if (player.castedCards.Contains(card))
        {
            return;
        }
        player.castedCards.Add(card);
        foreach (var held in player.GetCardsInHand().Where(held => held != null))
        {
            BattleEvents.Post(new ChangeCardVisualState(held));
        }
    }

    /// <summary>A card is being played, by either side.</summary>
    public void Show(uint id, int player)
    {
        if (InSlot.Any(card => card.uniqueId == $"{id}") || battleState.GetCard(id) is not { } state)
        {
            return;
        }
        var block = controller.views.BlockOf(player);
        var before = InSlot.Count();
        var card = block?.handController.OrNull()?.Take(id) ?? NewCard(state, block);
        card.Transform.SetParent(castingCardSlot, keepWorldPlace: true);
        card.Transform.MoveFirst();
        card.SetVisible(true);
        card.rootTransform.AnchoredPosition = Vector2.Zero;
        card.ActiveBackglow(true, card.backglowColor);
        card.DORotate(Vector3.Zero, SlotTime);
        card.DOScale(GameDefines.CardCastScale, SlotTime);
        card.DOFade(before > 0 ? BehindAlpha : 1, SlotTime);
        card.DOMove(castingCardSlot.Position + new Vector3(SlotStep * before * castingCardSlot.WorldScale.Y, 0, 0), SlotTime);
    }

    /// <summary>The card leaves for a pile. It is over once it has arrived.</summary>
    public async Task Drop(uint id, CardPileType to)
    {
        offered.Remove(id);
        var card = InSlot.FirstOrDefault(card => card.uniqueId == $"{id}") ?? HandOf(id)?.Take(id);
        if (card != null)
        {
            await Fly(card, to.PileType);
            Arrange();
        }
    }

    /// <summary>The played card goes once nothing of its play is left.</summary>
    public async void DropAfterPlay(uint id, CardPileType to)
    {
        await controller.clock.Until(() => !controller.playback.IsBusy, double.MaxValue, "the end of a play");
        await Drop(id, to);
        // The play may have brought cards there that nobody saw fly, as a secret that opened.
        controller.views.playerInfos.ForEach(block => block.CountPlayedCards());
    }

    /// <summary>What was being chosen or offered is taken back; at the own turn the questions stay open.</summary>
    public void EndTurn(bool isOwnNext)
    {
        if (!isOwnNext)
        {
            CloseQuestions();
        }
        foreach (var card in InSlot.ToList())
        {
            TakeBack(card.battleCardInfo?.cardState?.uniqueId ?? 0);
        }
    }

    /// <summary>Back to the hand if the state has it there, else off to the pile.</summary>
    private void TakeBack(uint id)
    {
        offered.Remove(id);
        if (InSlot.FirstOrDefault(card => card.uniqueId == $"{id}") is not { } card)
        {
            return;
        }
        if (battleState.Players.FirstOrDefault(player => player.GetCardsInHand().Exists(held => held?.uniqueId == id)) is { } owner
            && controller.views.BlockOf(owner.PlayerIndex)?.handController.OrNull() is { } hand)
        {
            hand.Return(card);
            BeginInput(owner.PlayerIndex);
        }
        else
        {
            Fly(card, PileType.Discard).Watch();
        }
        Arrange();
    }

    private HandController HandOf(uint id) =>
        controller.views.playerInfos.Select(block => block.handController.OrNull()).FirstOrDefault(hand => hand?.Find(id) != null);

    /// <summary>The foe's cards come from his block; secrets lie face down.</summary>
    private CommonCard NewCard(CardState state, BattlePlayerInfo block)
    {
        var isHidden = state.PlayerIndex != controller.mainViewTeam && !controller.rules.SeesSecrets && state.Info.AbilityType.IsSecret;
        var card = controller.factory.NewNormalCard(isHidden ? null : controller.cards.GetOrCreate(state), castingCardSlot);
        card.uniqueId = $"{state.uniqueId}";
        card.SetPosition(block?.PlaceOf(PileType.Hand) ?? castingCardSlot.Position);
        card.SetScale(.2f);
        return card;
    }

    private void Arrange()
    {
        var at = 0;
        foreach (var card in InSlot.OrderBy(card => card.Transform.Position.X))
        {
            card.DOMove(castingCardSlot.Position + new Vector3(SlotStep * at * castingCardSlot.WorldScale.Y, 0, 0), SlotTime);
            card.DOFade(at > 0 ? BehindAlpha : 1, SlotTime);
            at++;
        }
    }
}
