using System.Collections.Generic;
using System.Linq;

namespace Mobu.Rules;

/// <summary>A card of a battle. Whatever changes about it makes a new one with the same number.</summary>
/// <param name="Owner">Index of the fighter that plays it.</param>
/// <param name="IsKept">It was in the hand last turn already.</param>
/// <param name="Played">The turn in which it was last played.</param>
public sealed record Card(uint Id, Ability Ability, int Owner, bool WasDrawn = false, bool IsKept = false, int Played = 0)
{
    public bool Equals(Card? other) => Id == other?.Id;
    public override int GetHashCode() => (int)Id;
}

/// <summary>Where a card can be. Powers and secrets lie with their fighter.</summary>
public enum Pile
{
    Draw,

    /// <summary>Sent back by lunar tribute: on top of the draw pile when the turn ends.</summary>
    Returned,

    Hand,

    /// <summary>It is being played.</summary>
    Table,

    Discard, Banished, Powers, Secrets,
}

/// <summary>The cards of one side. The top of the draw pile is its end.</summary>
public sealed class Piles
{
    private const int Count = (int)Pile.Secrets + 1;

    private readonly List<Card>[] piles = new List<Card>[Count];

    internal Piles()
    {
        for (int i = 0; i < Count; i++)
        {
            piles[i] = [];
        }
    }

    private Piles(Piles other)
    {
        for (int i = 0; i < Count; i++)
        {
            piles[i] = [.. other.piles[i]];
        }
    }

    /// <summary>Tells the players where cards go and what becomes of them. Copies have none.</summary>
    internal Story? Story { get; set; }

    public IReadOnlyList<Card> this[Pile pile] => piles[(int)pile];

    public IEnumerable<Card> All => piles.SelectMany(pile => pile);

    public Card? Find(Pile pile, uint id) => piles[(int)pile].Find(card => card.Id == id);

    internal Piles Copy() => new(this);

    /// <summary>A card comes into the battle.</summary>
    internal void Add(Card card, Pile to, int? place = null)
    {
        var pile = piles[(int)to];
        pile.Insert(place ?? pile.Count, card);
        Story?.PileChanged(card, null, to);
    }

    /// <summary>Another card comes in the place of one.</summary>
    internal void Exchange(Card old, Card card, Pile pile)
    {
        piles[(int)pile][piles[(int)pile].IndexOf(old)] = card;
        Story?.CardExchanged(old, card, pile);
    }

    internal void Move(Card card, Pile from, Pile to)
    {
        piles[(int)from].Remove(card);
        piles[(int)to].Add(card);
        Story?.PileChanged(card, from, to);
    }

    /// <summary>The card of this number is another one now.</summary>
    internal void Change(Card card, Pile pile)
    {
        int place = piles[(int)pile].IndexOf(card);
        var old = piles[(int)pile][place];
        piles[(int)pile][place] = card;
        if (!ReferenceEquals(old.Ability, card.Ability))
        {
            Story?.CardChanged(card);
        }
    }

    /// <summary>Deals the hidden cards anew and takes the secrets away. Only for copies.</summary>
    internal void Forget(Chance chance)
    {
        var (draw, hand) = (piles[(int)Pile.Draw], piles[(int)Pile.Hand]);
        int held = hand.Count;
        draw.AddRange(hand);
        chance.Shuffle(draw);
        hand.Clear();
        hand.AddRange(draw[^held..]);
        draw.RemoveRange(draw.Count - held, held);
        piles[(int)Pile.Secrets].Clear();
    }

    internal void Shuffle(Pile pile, Chance chance) => chance.Shuffle(piles[(int)pile]);
}
