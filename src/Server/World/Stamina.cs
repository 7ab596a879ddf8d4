using System;

namespace Mobu.Server;

/// <summary>Spent by entering battles, refilled over time.</summary>
internal sealed class Stamina
{
    public const int Total = 60;
    private const int secondsForOne = 12 * 60;

    public int Remaining { get; set; } = Total;
    public long UpdatedAt { get; set; }

    public void Refill(long now)
    {
        // What lies in the future comes from a clock that was ahead once.
        if (Remaining >= Total || UpdatedAt == 0 || UpdatedAt > now)
        {
            UpdatedAt = now;
            return;
        }
        long gained = (now - UpdatedAt) / secondsForOne;
        if (gained <= 0)
        {
            return;
        }
        Remaining = (int)Math.Min(Total, Remaining + gained);
        UpdatedAt = Remaining == Total ? now : UpdatedAt + gained * secondsForOne;
    }

    public void Require(int amount, long now)
    {
        Refill(now);
        if (Remaining < amount)
        {
            throw new ApiError(400021, "ERR_INSUFFICIENT_STAMINA", "You don't have enough stamina.");
        }
    }
}
