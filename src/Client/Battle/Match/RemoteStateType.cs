using System;

namespace Mobu;

/// <summary>What a player is doing, in the server's words. In a battle the name begins with "in_game_".</summary>
public static class RemoteStateType
{
    public const string unknown = nameof(unknown);
    public const string idle = nameof(idle);
    public const string queuing = nameof(queuing);
    public const string queued = nameof(queued);
    public const string game_ending = nameof(game_ending);
    public const string viewing = nameof(viewing);
    public const string challenging = nameof(challenging);
    public const string challenged = nameof(challenged);
}

/// <summary>The modes in which one can wait for a battle.</summary>
public static class QueueModeType
{
    public const string pve = nameof(pve);
    public const string challenge = nameof(challenge);
    public const string practice = nameof(practice);
    public const string ranked = nameof(ranked);
    public const string tutorial = nameof(tutorial);
    public const string pvpTutorial = nameof(pvpTutorial);
    public const string tournament = nameof(tournament);
    public const string blitz = nameof(blitz);
    public const string sandbox = nameof(sandbox);
    public const string gauntlet = nameof(gauntlet);
    public const string haunted = nameof(haunted);
}

/// <summary>Questions about a player's state; all are false for an unknown one.</summary>
public static class Extensions
{
    public static bool isInGame(this RemoteStateData remote) => remote?.state?.StartsWith("in_game_", StringComparison.Ordinal) == true;

    public static bool isInQueue(this RemoteStateData remote) => remote?.state?.StartsWith("queu", StringComparison.Ordinal) == true;

    public static bool isPvE(this RemoteStateData remote) => remote?.state?.EndsWith("_pve", StringComparison.Ordinal) == true;

    public static bool isPvP(this RemoteStateData remote) => remote?.state?.EndsWith("_pvp", StringComparison.Ordinal) == true;
}
