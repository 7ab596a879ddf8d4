/*
 * Holds the fixed words of the sandbox and the switches that say whether it is on.
 * BattleController puts a new isOn in place for each battle, and that one reads isHidden at every
 * call, so hiding works at once.
 */
using System;
using System.Collections.Generic;

namespace Mobu.Sandbox;

public static class SandboxDefine
{
    /// <summary>
    /// nameof makes the text equal to the identifier, here "you", so renaming a constant in these
    /// classes changes its value too.
    /// </summary>
    public const string you = nameof(you);
    public const string opponent = nameof(opponent);

    public static readonly List<string> players = [you, opponent];
    /// <summary>
    /// Six places, as text and counted from zero.
    /// </summary>
    public static readonly List<string> positions = ["0", "1", "2", "3", "4", "5"];

    /// <summary>Whether a developer may change the running battle. Each battle tells anew.</summary>
    public static Func<bool> isOn = () => true;

    /// <summary>The developer doesn't want to see it.</summary>
    public static bool isHidden;
}

public static class StatusDefine
{
    public const string Buff = nameof(Buff);
    public const string Debuff = nameof(Debuff);
    public const string IntangibleBuff = nameof(IntangibleBuff);
    public const string Neutral = nameof(Neutral);
    public const string IntangibleDebuff = nameof(IntangibleDebuff);
    public const string Secret = nameof(Secret);

    /// <summary>
    /// Kept by hand: a new constant above doesn't appear here until it is added.
    /// </summary>
    public static readonly List<string> types = [Buff, Debuff, IntangibleBuff, Neutral, IntangibleDebuff, Secret];
}

public static class DurationDefine
{
    public const string none = nameof(none);
    public const string turns = nameof(turns);
    public const string uses = nameof(uses);
    public const string infinity = nameof(infinity);

    /// <summary>
    /// Also kept by hand, in step with the constants above.
    /// </summary>
    public static readonly List<string> types = [none, turns, uses, infinity];
}
