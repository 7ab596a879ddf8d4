/*
 * Lists the battle kinds as texts and sorts them into groups by comparing or searching those
 * texts. Each constant takes its text from its own name through nameof, so renaming one changes
 * what is compared with the servers' value. A new kind falls into groups by its spelling, and the
 * tests need a text that is not null.
 */
using System;
using System.Collections.Generic;

namespace Mobu;

/// <summary>The kinds of battles, as the servers name them.</summary>
public static class BattleType
{
    public const string unknown = nameof(unknown);
    public const string pve = nameof(pve);

    /// <summary>Against a player who is none.</summary>
    public const string pvb = nameof(pvb);
    public const string pvp = nameof(pvp);
    public const string challenge_pvp = nameof(challenge_pvp);
    public const string tutorial_pve = nameof(tutorial_pve);
    public const string tutorial_pvp = nameof(tutorial_pvp);
    public const string tutorial_replay = nameof(tutorial_replay);
    public const string practice_pvp = nameof(practice_pvp);
    public const string practice_pvb = nameof(practice_pvb);
    public const string ranked_pvp = nameof(ranked_pvp);
    public const string ranked_pvb = nameof(ranked_pvb);
    public const string blitz_pvp = nameof(blitz_pvp);
    public const string blitz_pvb = nameof(blitz_pvb);
    public const string sandbox = nameof(sandbox);
    public const string tournament = nameof(tournament);
    public const string gauntlet = nameof(gauntlet);
    public const string haunted = nameof(haunted);

    /// <summary>
    /// Adding a kind here is enough to make hasReward false for it; tutorials are excluded
    /// separately.
    /// </summary>
    public static readonly List<string> noRewardModes = [challenge_pvp, sandbox];

    public static bool isTutorial(string battleType) => battleType.Contains("tutorial", StringComparison.Ordinal);

    /// <summary>A recording, in which the player makes the moves himself.</summary>
    public static bool IsRecordedLesson(string battleType) => battleType.Contains(tutorial_replay, StringComparison.Ordinal);

    public static bool hasReward(string battleType) => !noRewardModes.Contains(battleType) && !isTutorial(battleType);

    /// <summary>
    /// Exact match only: tutorial_pve is not PvE here, though isVsMachine accepts it.
    /// </summary>
    public static bool IsPvE(string battleType) => battleType == pve;

    /// <summary>
    /// ranked_pvb passes by its ending and tutorial_pvp only by the last test, while gauntlet and
    /// haunted pass none.
    /// </summary>
    public static bool isVsMachine(string battleType) =>
        battleType.EndsWith(pvb, StringComparison.Ordinal) || battleType.Contains(pve, StringComparison.Ordinal) || isTutorial(battleType);
}
