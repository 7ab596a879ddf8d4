using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.CompilerServices;

namespace Mobu.Rules;

internal readonly record struct ComingStatus(Status Status, int Amount, bool IsLasting, int Turns);

/// <summary>A creature or chimera in a battle. Nobody changes it without telling: that happens where it is changed.</summary>
public sealed class Fighter
{
    [InlineArray(Statuses.Count)]
    private struct Numbers
    {
        private short first;
    }

    private Numbers statuses, brought;
    private UInt128 fresh, lasting;

    internal Fighter() { }

    /// <summary>Tells the players what becomes of it. Copies have none.</summary>
    internal Story? Story { get; set; }

    public required string Name { get; init; }
    public required int Side { get; init; }

    /// <summary>Its place among all fighters of the battle; fighters of a side stand in order.</summary>
    public required int Index { get; init; }

    /// <summary>0 for who stands in front, nearest to the foe.</summary>
    public int Position { get; internal set; }

    public int AttackPercent { get; init; }

    /// <summary>What works until it falls: boons, and the rules of chimeras.</summary>
    public Ability[] Rules { get; internal set; } = [];

    /// <summary>What a chimera is up to; none for creatures.</summary>
    public ChimeraMind? Mind { get; internal set; }

    /// <summary>Fighters of later waves wait their turn.</summary>
    public int Wave { get; init; }

    public int MaxHealth
    {
        get;
        internal set
        {
            if (field == value)
            {
                return;
            }
            field = value;
            Story?.HealthChanged(this);
        }
    }

    public int Health
    {
        get;
        internal set
        {
            if (field == value)
            {
                return;
            }
            field = value;
            Story?.HealthChanged(this);
        }
    }

    public int Shield
    {
        get;
        internal set
        {
            if (field == value)
            {
                return;
            }
            field = value;
            Story?.ShieldChanged(this);
        }
    }

    public bool IsAlive => Health > 0;
    public bool IsHurt => Health * 2 < MaxHealth;

    /// <summary>Whether an attack has hit it since its own last turn ended.</summary>
    public bool WasHit { get; internal set; }

    /// <summary>Whether the card that is being played has made it fall. With Revival it stands again, but that card is over for it.</summary>
    internal bool HasFallen { get; set; }
    internal bool Stands => IsAlive && !HasFallen;

    /// <summary>Cards that it has played this turn.</summary>
    public int CardsPlayed { get; internal set; }

    /// <summary>Turns or stacks of a status; 0 when it has none.</summary>
    public int this[Status status]
    {
        get => statuses[(int)status];
        internal set
        {
            if (statuses[(int)status] == value)
            {
                return;
            }
            statuses[(int)status] = (short)Math.Clamp(value, 0, short.MaxValue);
            if (value == 0)
            {
                lasting &= ~Bit(status);
            }
            Story?.StatusChanged(this, status);
        }
    }

    public bool Has(Status status) => statuses[(int)status] > 0;

    /// <summary>Whether a timed status has no end.</summary>
    public bool IsLasting(Status status) => (lasting & Bit(status)) != 0;

    /// <summary>Statuses that will begin when so many of its own turns have ended. The list is only replaced, so that copies can share it.</summary>
    internal IReadOnlyList<ComingStatus> Coming { get; private set; } = [];

    /// <summary>Replaces what there was of a status.</summary>
    /// <param name="turns">Own turns until it begins; 0 for now.</param>
    internal void Put(Status status, int amount, bool isLasting, int turns)
    {
        Coming = [.. Coming.Where(coming => coming.Status != status)];
        if (turns > 0 && amount > 0)
        {
            Coming = [.. Coming, new(status, amount, isLasting, turns)];
        }
        statuses[(int)status] = (short)(turns > 0 ? 0 : Math.Clamp(amount, 0, short.MaxValue));
        lasting = isLasting && Has(status) ? lasting | Bit(status) : lasting & ~Bit(status);
        fresh &= ~Bit(status);
        Story?.StatusReplaced(this, status);
    }

    /// <summary>An own turn has ended.</summary>
    internal void BringStatusesCloser()
    {
        foreach (var coming in Coming)
        {
            Put(coming.Status, coming.Amount, coming.IsLasting, coming.Turns - 1);
        }
    }

    /// <summary>Stacks add up. Of two times the one that ends later stays.</summary>
    /// <param name="isOwnTurn">The turn in which a status is given doesn't count.</param>
    internal void Gain(Status status, int amount, bool isOwnTurn, bool isLasting)
    {
        if (!status.IsTimed())
        {
            this[status] += amount;
            return;
        }
        if (isLasting)
        {
            lasting |= Bit(status);
        }
        if (amount < this[status] || (amount == this[status] && !isOwnTurn))
        {
            return;
        }
        fresh = isOwnTurn ? fresh | Bit(status) : fresh & ~Bit(status);
        this[status] = amount;
    }

    /// <returns>Whether the status ended with this turn.</returns>
    internal bool CountDown(Status status)
    {
        if (!Has(status) || IsLasting(status))
        {
            return false;
        }
        if ((fresh & Bit(status)) == 0)
        {
            return --this[status] == 0;
        }
        fresh &= ~Bit(status);
        return false;
    }

    internal void Clear(Func<Status, bool> which)
    {
        for (var status = default(Status); status < Status.BloodMoon; status++)
        {
            if (Has(status) && which(status))
            {
                this[status] = 0;
            }
        }
    }

    /// <summary>The battle begins. What it has now comes from its runes and boons.</summary>
    internal void Begin() => brought = statuses;

    /// <summary>Only what it has brought into the battle stays, as far as it is left.</summary>
    internal void ClearGains()
    {
        for (var status = default(Status); status < Status.BloodMoon; status++)
        {
            this[status] = Math.Min(this[status], brought[(int)status]);
        }
    }

    internal Fighter Copy()
    {
        var copy = (Fighter)MemberwiseClone();
        copy.Story = null;
        copy.Mind = Mind?.Copy();
        return copy;
    }

    private static UInt128 Bit(Status status) => UInt128.One << (int)status;

    public override string ToString() => Name;
}
