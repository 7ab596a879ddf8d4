using System;
using System.Collections.Generic;
using System.Linq;
using Mobu.Rules.Model;
using Plenk.Codec;
using Plenk.Collections;

namespace Mobu.Rules;

/// <summary>Every change of the battle, written into the state that the players share.</summary>
internal sealed partial class Story
{
    private readonly Dictionary<(int Fighter, Status Status), StatusPlace> statusPlaces = [];

    private readonly List<int> riddlePlaces = [];

    /// <summary>Cards that only their owner has heard of.</summary>
    private readonly HashSet<uint> hiddenCards = [];

    /// <summary>The numbers under which the other player knows cards that were played face down.</summary>
    private readonly Dictionary<uint, uint> backs = [];

    /// <summary>What transformed cards were when the other player last saw them, by their numbers of now.</summary>
    private readonly Dictionary<uint, uint> formerCards = [];

    public Story(Battle battle, BattleSetup setup, IReadOnlyList<FighterSetup> creatures)
    {
        this.battle = battle;
        var start = new StartState(battle, setup, creatures);
        starts = [.. viewers.Select(start.For)];
        changes = new(starts[(int)Viewer.Spectator]);
        known = [.. starts.Select(state => BattleState.Deserialize(new ByteReader(Writer.Bytes(state))))];
        foreach (var (place, key) in start.Statuses.Index())
        {
            statusPlaces[key] = new(place);
        }
        foreach (var fighter in battle.Fighters)
        {
            fighter.Story = this;
        }
        foreach (var side in battle.Sides)
        {
            side.Story = this;
        }
        chapters.Push(new());
    }

    public void HealthChanged(Fighter fighter)
    {
        var state = State.Fighters[fighter.Index];
        if (state.MaxHp != fighter.MaxHealth)
        {
            changes.Set(state, FighterState.MaxHpField, (uint)fighter.MaxHealth);
        }
        changes.Set(state, FighterState.HpField, (uint)fighter.Health);
        if (state.IsAlive != fighter.IsAlive)
        {
            changes.Set(state, FighterState.IsAliveField, fighter.IsAlive);
        }
    }

    public void ShieldChanged(Fighter fighter) => changes.Set(State.Fighters[fighter.Index], FighterState.ShieldField, (uint)fighter.Shield);

    public void StatusChanged(Fighter fighter, Status status)
    {
        if (!IsTold(fighter, status, out var place))
        {
            AddStatus(fighter, status);
        }
        else if (!status.IsTimed())
        {
            changes.Set(ListOf(place)[place.Index], StatusState.StacksField, (uint)fighter[status]);
        }
        else
        {
            changes.Set(ListOf(place)[place.Index].Duration.TurnsVariant!, Duration.Turns.NumTurnField, StartState.TurnsOf(fighter, status));
        }
        TellWhatItForbids(fighter, status);
    }

    /// <summary>Also what hasn't begun yet.</summary>
    public void StatusReplaced(Fighter fighter, Status status)
    {
        if (IsTold(fighter, status, out var place))
        {
            changes.Set(ListOf(place), (uint)place.Index, StartState.Of(fighter, status, place.Id, place.Owner != null));
        }
        else
        {
            AddStatus(fighter, status);
        }
        TellWhatItForbids(fighter, status);
    }

    /// <summary>Only the owner hears of this status, unless it is known already.</summary>
    public void HideStatus(Fighter fighter, Status status, int owner)
    {
        if (!statusPlaces.ContainsKey((fighter.Index, status)))
        {
            AddStatus(fighter, status, owner);
        }
    }

    /// <summary>
    /// What had ended and comes again is new, so that players see it arrive. Only the marks of an aim come and go each turn, and
    /// a secret stays one.
    /// </summary>
    private bool IsTold(Fighter fighter, Status status, out StatusPlace place)
    {
        if (!statusPlaces.TryGetValue((fighter.Index, status), out place))
        {
            return false;
        }
        var told = ListOf(place)[place.Index];
        bool hasEnded = (status.IsTimed() ? told.Duration.TurnsVariant!.NumTurn : told.Stacks) == 0;
        return !hasEnded || !fighter.Has(status) || status == Status.Aimed || place.Owner != null;
    }

    private void AddStatus(Fighter fighter, Status status, int? owner = null)
    {
        var list = ListOf(new(0, owner));
        var place = statusPlaces[(fighter.Index, status)] = new(list.Count, owner);
        changes.Push(list, StartState.Of(fighter, status, place.Id, owner != null));
    }

    private StateList<StatusState> ListOf(StatusPlace place) => place.Owner is { } owner ? State.PlayerSecrets[owner].Statuses : State.Statuses;

    /// <summary>Where a fighter's status stands in the state. The lists never shrink.</summary>
    /// <param name="Owner">The only player who knows of it.</param>
    private readonly record struct StatusPlace(int Index, int? Owner = null)
    {
        private const uint Secrets = 10_000;

        public uint Id => StartState.StatusId(Index) + (Owner + 1 is { } place ? (uint)place * Secrets : 0);
    }

    /// <summary>Some statuses keep cards from being played, or make them dearer.</summary>
    private void TellWhatItForbids(Fighter fighter, Status status)
    {
        if (status == Status.Doubt)
        {
            // By number, so that nobody learns where they lie.
            foreach (var card in battle.Sides[fighter.Side].Piles.All.Where(card => card.Owner == fighter.Index).OrderBy(card => card.Id))
            {
                CardChanged(card);
            }
        }
        else if (StartState.ForbidField(status) is { } field)
        {
            uint value = fighter.Has(status) ? 1u : 0;
            if (StartState.Forbids(State.Fighters[fighter.Index], status) != value)
            {
                changes.Set(State.Fighters[fighter.Index], field, value);
            }
        }
    }

    public void IntentChanged(Fighter fighter)
    {
        var intents = State.Fighters[fighter.Index].Intents;
        var intent = StartState.IntentOf(fighter);
        if (intents.Count == 0)
        {
            changes.Push(intents, intent);
        }
        else
        {
            changes.Set(intents, 0, intent);
        }
    }

    public void EnergyChanged(Side side) => changes.Set(State.Players[side.Index], PlayerState.EnergyField, (byte)Math.Min(side.Energy, byte.MaxValue));

    /// <summary>What a turn gives.</summary>
    public void TurnPromises(Side side, int energy, int draws)
    {
        var player = State.Players[side.Index];
        if (player.EnergyPerTurn != energy)
        {
            changes.Set(player, PlayerState.EnergyPerTurnField, (byte)energy);
        }
        if (player.CardDrawPerTurn != draws)
        {
            changes.Set(player, PlayerState.CardDrawPerTurnField, (byte)draws);
        }
    }

    public void RemnantsChanged(Side side, int remnants, int most)
    {
        changes.Set(State.Players[side.Index], PlayerState.RemnantsField, (byte)remnants);
        changes.Set(State.Players[side.Index], PlayerState.MaxRemnantsField, (byte)most);
    }

    /// <summary>Somebody has come into a battle that is under way.</summary>
    public void FighterCame(Fighter fighter, string code, string @class)
    {
        fighter.Story = this;
        changes.Set(State.PlayerSecrets[fighter.Side].FighterSecrets, (uint)fighter.Index, new FighterSecretState());
        changes.Push(State.Fighters, StartState.Of(fighter, StartState.InfoOf(code, @class)));
    }

    public void TurnPassed()
    {
        changes.Set(State, BattleState.TurnNumberField, (uint)battle.Turn);
        changes.Set(State, BattleState.TurnPlayerIndexField, (uint)battle.Active);
    }

    /// <param name="from">None for a card that is new.</param>
    public void PileChanged(Card card, Pile? from, Pile to)
    {
        if (from == null)
        {
            Reveal(card, onlyToOwner: !IsOpen(to));
        }
        else if (IsOpen(to))
        {
            Show(card);
        }
        // A card on the table still counts as one of the hand, until it goes its way.
        if (Shown(from) == Shown(to))
        {
            return;
        }
        var side = SideOf(card);
        if (Shown(from) is { } old)
        {
            Take(side, card, old);
        }
        Put(side, card, Shown(to)!.Value);
        TellSizes(side);
    }

    public void CardExchanged(Card old, Card card, Pile pile)
    {
        Reveal(card, onlyToOwner: !IsOpen(pile));
        Take(SideOf(card), old, Shown(pile)!.Value);
        Put(SideOf(card), card, Shown(pile)!.Value);
    }

    /// <summary>The old card is no more. The other player counts on it until he sees the new one.</summary>
    public void CardTransformed(Card old, Card card)
    {
        formerCards[card.Id] = formerCards.Remove(old.Id, out uint seen) ? seen : old.Id;
        TellChanges();
        changes.Remove(State.CardDict, old.Id);
        TellChanges(onlyFor: SideOf(card));
    }

    /// <summary>Who looks through the pile finds the cards in the order in which they will be drawn.</summary>
    public void DrawPileOrdered(Side side) => changes.Set(State.PlayerSecrets[side.Index], PlayerSecretState.NewDrawPileField,
        new(default, side.Piles[Pile.Returned].Concat(side.Piles[Pile.Draw]).Select(card => KeyValuePair.Create(card.Id, true))));

    private static bool IsOpen(Pile pile) => pile is Pile.Discard or Pile.Banished or Pile.Powers;

    private static Pile? Shown(Pile? pile) => pile switch
    {
        Pile.Table => Pile.Hand,
        Pile.Returned => Pile.Draw,
        _ => pile,
    };

    private void Take(Side side, Card card, Pile pile)
    {
        if (pile == Pile.Hand)
        {
            changes.Remove(State.PlayerSecrets[side.Index].FighterSecrets[(uint)card.Owner].NewCardsInHand, card.Id);
        }
        else
        {
            changes.Remove(MapOf(side, pile), card.Id);
        }
    }

    private void Put(Side side, Card card, Pile pile)
    {
        if (pile == Pile.Hand)
        {
            changes.Set(State.PlayerSecrets[side.Index].FighterSecrets[(uint)card.Owner].NewCardsInHand, card.Id, true);
        }
        else
        {
            changes.Set(MapOf(side, pile), card.Id, true);
        }
    }

    private StateMap<bool> MapOf(Side side, Pile pile) => pile switch
    {
        Pile.Draw => State.PlayerSecrets[side.Index].NewDrawPile,
        Pile.Discard => State.Players[side.Index].NewDiscardPile,
        Pile.Banished => State.Players[side.Index].NewBanishPile,
        Pile.Powers => State.Players[side.Index].NewTransformPile,
        Pile.Secrets => State.PlayerSecrets[side.Index].NewRemovalPile,
        _ => throw new ArgumentOutOfRangeException(nameof(pile)),
    };

    private void TellSizes(Side side)
    {
        var (player, secret) = (State.Players[side.Index], State.PlayerSecrets[side.Index]);
        uint draw = (uint)secret.NewDrawPile.Count;
        uint hand = (uint)secret.FighterSecrets.Values.Sum(own => own.NewCardsInHand.Count);
        if (player.DrawPileSize != draw)
        {
            changes.Set(player, PlayerState.DrawPileSizeField, draw);
        }
        if (player.CardsInHandSize != hand)
        {
            changes.Set(player, PlayerState.CardsInHandSizeField, hand);
        }
    }

    public void CardChanged(Card card)
    {
        if (hiddenCards.Contains(card.Id))
        {
            Reveal(card, onlyToOwner: true);
        }
        else
        {
            changes.Set(State.CardDict, card.Id, StartState.Of(battle, card));
        }
    }

    /// <summary>Both players may know the card from now on.</summary>
    public void Show(Card card)
    {
        backs.Remove(card.Id);
        if (hiddenCards.Remove(card.Id))
        {
            Reveal(card, onlyToOwner: false);
        }
        if (formerCards.Remove(card.Id, out uint old))
        {
            // Everybody else has lost it already, and only what is there can be removed.
            changes.Set(State.CardDict, old, StartState.Of(battle, card));
            changes.Remove(State.CardDict, old);
        }
    }

    /// <summary>The other player sees only the back of a secret.</summary>
    public void ShowPlayed(Card card)
    {
        if (!card.Ability.IsAmbush)
        {
            Show(card);
            return;
        }
        TellChanges();
        uint back = battle.NextCardNumber();
        backs[card.Id] = back;
        changes.Set(State.CardDict, back, StartState.BackOf(battle, card, back));
        TellChanges(onlyFor: battle.Sides[1 - SideOf(card).Index]);
    }

    private void Reveal(Card card, bool onlyToOwner)
    {
        TellChanges();
        changes.Set(State.CardDict, card.Id, StartState.Of(battle, card));
        if (!onlyToOwner)
        {
            return;
        }
        hiddenCards.Add(card.Id);
        TellChanges(onlyFor: SideOf(card));
    }

    private Side SideOf(Card card) => battle.Sides[battle.Fighters[card.Owner].Side];

    public void CardsCounted(Side side) => changes.Set(State.Players[side.Index], PlayerState.TotalCardPlayedField, (uint)side.AllCardsPlayed);

    public void Surrendered(Side side) => changes.Set(State.Players[side.Index], PlayerState.SurrenderedField, true);

    public void Left(Side side, bool isAway) => changes.Set(State.Players[side.Index], PlayerState.AfkField, isAway);

    /// <summary>Riddles belong to nobody. Each is told with a card that solves it.</summary>
    private void TellRiddles()
    {
        foreach (var (number, riddle) in battle.Riddles.Index())
        {
            if (riddlePlaces.Count == number)
            {
                riddlePlaces.Add(State.Statuses.Count);
                changes.Push(State.Statuses, StartState.Of(riddle, number, State.Statuses.Count));
            }
            else if (riddle.IsSolved && State.Statuses[riddlePlaces[number]].Counter == 0)
            {
                changes.Set(State.Statuses[riddlePlaces[number]], StatusState.CounterField, 1u);
            }
        }
    }

    /// <summary>How many cards the lunar tribute could send back now.</summary>
    private void TellTribute()
    {
        foreach (var side in battle.Sides)
        {
            var player = State.Players[side.Index];
            uint cards = (uint)battle.CardsToReturn(side);
            if (player.KeepableCardsNumber != cards)
            {
                Open();
                changes.Set(player, PlayerState.KeepableCardsNumberField, cards);
                Close(view => new Model.Action.UpdateKeepableCards { PlayerIndex = (uint)side.Index, Value = (byte)cards, Change = view[0] });
            }
            uint free = side.HasFreeTribute ? 1u : 0;
            if (player.FreeLunarTribute != free)
            {
                changes.Set(player, PlayerState.FreeLunarTributeField, free);
            }
        }
    }
}
