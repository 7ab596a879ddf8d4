using System;

namespace Mobu.Rules;

/// <summary>What differs between the modes of the game.</summary>
public sealed record BattleMode
{
    public static readonly BattleMode Duel = new();
    public static readonly BattleMode Blitz = new() { HasWeather = true };
    public static readonly BattleMode Haunted = new() { SwapsBodies = true };
    public static readonly BattleMode Lesson = new() { TributePrice = null, IsLesson = true };
    public static readonly BattleMode Adventure = new() { Draws = [5], MoonTurn = 61, Patience = 7 };

    /// <summary>Energy and cards by turn; the last number holds for all later turns.</summary>
    public int[] Energy { get; init; } = [3, 3, 3, 4, 4, 4, 4, 4, 4, 5];
    public int[] Draws { get; init; } = [3, 4, 4, 4, 4, 5];

    /// <summary>The turn in which the blood moon rises: from then on it takes more health each round, and attacks grow each turn.</summary>
    public int MoonTurn { get; init; } = 15;

    /// <summary>Own turns in a wave after which chimeras grow angry; 0 where there are none.</summary>
    public int Patience { get; init; }

    public bool HasChimeras => Patience > 0;

    /// <summary>One of the four weathers holds, by lot.</summary>
    public bool HasWeather { get; init; }

    /// <summary>Each creature gets another body with other cards by lot, both sides alike.</summary>
    public bool SwapsBodies { get; init; }

    /// <summary>
    /// Cards come as the setup names them, first the first one of each creature. The player's creatures can't fall.
    /// </summary>
    public bool IsLesson { get; init; }

    public int HandLimit { get; init; } = 10;

    /// <summary>Price of each card of the lunar tribute; none where there is no tribute.</summary>
    public int? TributePrice { get; init; } = 1;

    internal static int At(int[] numbers, int turn) => numbers[Math.Clamp(turn, 1, numbers.Length) - 1];
}
