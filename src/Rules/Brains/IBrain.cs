using System;

namespace Mobu.Rules;

/// <summary>Plays one side of a battle.</summary>
public interface IBrain
{
    /// <param name="battle">A copy. It may be tried out and changed.</param>
    /// <returns>The next play, or null to end the turn.</returns>
    Move? Choose(Battle battle);
}

public static class Brains
{
    public const int Strongest = 4;

    /// <param name="strength">From 0 to <see cref="Strongest"/>.</param>
    public static IBrain Of(int strength, ulong seed) => Math.Clamp(strength, 0, Strongest) switch
    {
        0 => new GreedyBrain(new(seed), mistakes: 60),
        1 => new GreedyBrain(new(seed), mistakes: 25),
        2 => new GreedyBrain(new(seed)),
        3 => new ThinkingBrain(seed, tries: 1),
        _ => new ThinkingBrain(seed, tries: 10),
    };
}
