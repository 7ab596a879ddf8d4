using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Engine;
using Tovren.State;

namespace Mobu;

// Cards that leave the slots, and those that come from nowhere.
public partial class CardCasting
{
    private const float LeaveTime = .8f;
    private const float FlightPart = .6f;
    private const float FadePart = .1f;
    private const float SmallScale = .2f;
    private const float CenterStep = 148;
    private const float OneCardAside = -156;
    private const float CardAside = -68;

    /// <summary>Puts the place in the middle where it serves the cards that a list of actions makes.</summary>
    /// <returns>How many there are.</returns>
    public int MakeRoomFor(Plenk.Collections.Vector<BattleAction> actions)
    {
        var count = actions.Count(action => action.CardAdditionVariant != null);
        if (count > 0)
        {
            centerCardSlot.AnchoredPosition = castingCardSlot.AnchoredPosition + new Vector2(count == 1 ? OneCardAside : CardAside * (count - 1), 0);
        }
        return count;
    }

    /// <summary>A new card shows itself in the middle before it goes to its pile. Nobody waits for it.</summary>
    public async void ShowNewCard(BattleCardInfo info, PileType to)
    {
        var speed = HttpConstants.Current.battleSpeed.cardAddition;
        var card = controller.factory.NewNormalCard(info, centerCardSlot);
        var before = centerCardSlot.Children.Count(child => child.Owner.Active) - 1;
        card.SetPosition(castingCardSlot.Position);
        card.SetAlphaFloat(0);
        AudioManager.instance.PlaySfxSound("card_add");
        BattleParticleSystem.Spawn("Scenode/Particle/card-addition", castingCardSlot.Position);
        card.DOScale(GameDefines.CardCastScale, speed.moveToCenter);
        card.DOFade(1, speed.moveToCenter);
        card.DOMove(centerCardSlot.Position + new Vector3(CenterStep * before * centerCardSlot.WorldScale.Y, 0, 0), speed.moveToCenter);
        await controller.clock.Wait(speed.moveToCenter + speed.idleInCenter);
        await Fly(card, to, speed.moveToHide);
    }

    /// <summary>A secret opens over the fighter with whom it lay.</summary>
    public void ActiveSecretCard(CardState state)
    {
        if (state.FighterIndex.IsSome && controller.views.FigureOf(state.FighterIndex.ValueOrDefault) is { } figure && controller.cards.GetOrCreate(state) is { } info)
        {
            SecretCardManager.UnsafeInstance?.SpawnSecretCard(figure, figure.Owner.Find("secret")?.Transform, info, controller.factory);
        }
    }

    /// <summary>A card that leaves the battle comes apart in the hand. It is over once nothing of it is left there.</summary>
    public async Task Destroy(uint id, bool isBanished, bool isAtOnce)
    {
        var speed = HttpConstants.Current.battleSpeed.destroyCard;
        // One that has just been drawn is seen first.
        await controller.clock.Wait(isAtOnce || HandOf(id) == null ? 0 : speed.waitDrawCardToHand);
        if (HandOf(id) is not { } hand)
        {
            return;
        }
        var card = hand.Find(id);
        var kind = card.battleCardInfo?.fighterState is { IsAlive: false } ? "-dead" : isBanished ? "" : "-green";
        BattleParticleSystem.Spawn("Scenode/Particle/card-banish" + kind, card.rootTransform.Position);
        AudioManager.instance.PlaySfxSound("card_banish");
        await controller.clock.Wait(speed.waitParticle);
        controller.factory.RestockObject(hand.Take(id));
    }

    /// <summary>Cards that change or are removed come apart on the spot, all others fly to their pile.</summary>
    /// <param name="seconds">Most of them it flies.</param>
    private async Task Fly(CommonCard card, PileType to, float seconds = LeaveTime)
    {
        // At the end of its flight the card serves another one, which a second flight would take out of the hand.
        if (!leaving.Add(card))
        {
            return;
        }
        var owner = (int?)card.battleCardInfo?.cardState?.PlayerIndex ?? controller.mainViewTeam;
        var block = controller.views.BlockOf(owner);
        if (to is PileType.Transform or PileType.Removal || block?.PlaceOf(to) is not { } place)
        {
            BattleParticleSystem.Spawn("Scenode/Particle/card-banish-green", card.Transform.Position);
            AudioManager.instance.PlaySfxSound("card_banish");
            card.DOFade(0, seconds * FadePart);
            await controller.clock.Wait(seconds * FadePart);
        }
        else
        {
            var flight = seconds * FlightPart;
            card.ActiveTrail(true);
            card.DORotate(new(0, 0, 40), flight);
            card.DOScale(SmallScale, flight).SetEase(Ease.InCubic);
            card.DOMove(place, flight).SetEase(Ease.InCubic);
            await controller.clock.Wait(flight);
            block.PileOf(to)?.MoveOneCard();
            card.ActiveTrail(false);
        }
        leaving.Remove(card);
        controller.factory.RestockObject(card);
    }
}
