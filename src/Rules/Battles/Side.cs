using System;

namespace Mobu.Rules;

/// <summary>One player's energy and cards.</summary>
public sealed class Side
{
    internal Side(int index) => Index = index;

    public int Index { get; }

    /// <summary>Tells the players what becomes of it. Copies have none.</summary>
    internal Story? Story
    {
        get;
        set => field = Piles.Story = value;
    }

    public Piles Piles { get; private init; } = new();

    /// <summary>Boons of the whole team.</summary>
    internal Ability[] Boons { get; set; } = [];

    public int Energy
    {
        get;
        internal set
        {
            if (field == value)
            {
                return;
            }
            field = value;
            Story?.EnergyChanged(this);
        }
    }

    /// <summary>What each turn gives, where that isn't left to the mode.</summary>
    public int? EnergyPerTurn { get; internal set; }
    public int? DrawsPerTurn { get; internal set; }

    /// <summary>Cards that it has played this turn.</summary>
    public int CardsPlayed { get; internal set; }

    /// <summary>Cards that it has played in the whole battle.</summary>
    public int AllCardsPlayed { get; internal set; }

    /// <summary>What shields and health of its fighters took in the whole battle.</summary>
    public int DamageTaken { get; private set; }

    public int HardestHitTaken { get; private set; }

    /// <summary>Cards that it still has to discard, from the next ones that it draws.</summary>
    public int DiscardsDue { get; internal set; }

    /// <summary>The first card of the lunar tribute costs nothing.</summary>
    public bool HasFreeTribute { get; internal set; }

    /// <summary>Whether it has paid its lunar tribute this turn.</summary>
    public bool HasPaidTribute { get; internal set; }

    public bool HasSurrendered { get; internal set; }

    internal void CountHit(int damage)
    {
        DamageTaken += damage;
        HardestHitTaken = Math.Max(HardestHitTaken, damage);
    }

    internal Side Copy() => new(Index)
    {
        Piles = Piles.Copy(),
        Boons = Boons,
        Energy = Energy,
        EnergyPerTurn = EnergyPerTurn,
        DrawsPerTurn = DrawsPerTurn,
        CardsPlayed = CardsPlayed,
        AllCardsPlayed = AllCardsPlayed,
        DamageTaken = DamageTaken,
        HardestHitTaken = HardestHitTaken,
        DiscardsDue = DiscardsDue,
        HasFreeTribute = HasFreeTribute,
        HasPaidTribute = HasPaidTribute,
        HasSurrendered = HasSurrendered,
    };
}
