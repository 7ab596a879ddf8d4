using System.Collections.Generic;
using System.Linq;
using Mobu.Rules;

namespace Mobu.Server;

/// <summary>One side of a match: a player, or somebody whom the computer plays.</summary>
internal sealed class Seat(PlayerSetup player, BattleClient? client = null)
{
    public BattleClient? Client => client;
    public PlayerSetup Player { get; set; } = player;

    /// <summary>The place among all players, 1 first; 0 for the computer.</summary>
    public int TopRank { get; init; }

    public int Vstar { get; init; }

    /// <summary>How well the computer plays, for itself or against this player.</summary>
    public int Strength { get; init; }

    /// <summary>The friend whom this player has challenged, or who has challenged him.</summary>
    public string? Friend { get; init; }

    /// <summary>The place in the adventure that this player goes to.</summary>
    public (int Level, int Node) Goal { get; init; }

    /// <summary>What the client was told last, to be told again when it comes back.</summary>
    public (string Message, object? Data)? Waiting { get; private set; }

    /// <summary>The battle has been loaded and can begin.</summary>
    public bool IsReady { get; set; } = client == null;

    /// <summary>The number of the turn that the player's screen has reached.</summary>
    public long ShownTurn { get; set; }

    /// <summary>Own turns in a row that ran out without a play.</summary>
    public int SilentTurns { get; set; }

    /// <summary>The line to the player was missed in his own turn.</summary>
    public bool HasLostLine { get; set; }

    /// <summary>Both players have been told so: the turns are short until this one is back.</summary>
    public bool IsAway { get; set; }

    /// <summary>When the player last told the other one something, in milliseconds since the machine started.</summary>
    public long SpokeAt { get; set; }

    /// <summary>What the players said and this one may have missed, each with the number of the battle's messages before it.</summary>
    public List<(int Place, object Said)> Words { get; } = [];

    /// <summary>The player closed his game in the middle, and will fight this battle again.</summary>
    public bool HasQuit { get; set; }

    /// <summary>What the battle brought, once it is over.</summary>
    public object? Gains { get; set; }

    public Dictionary<string, string> Genes => Player.Fighters.ToDictionary(fighter => fighter.Id, fighter => fighter.Genes);

    /// <param name="again">What tells the same to a client that has come back, if it is another message.</param>
    public void Tell(string message, object? data = null, string? again = null)
    {
        Waiting = (again ?? message, data);
        client?.Tell(message, data);
    }

    /// <summary>For a client whose connection was lost meanwhile.</summary>
    public void TellAgain()
    {
        if (Waiting is { } last)
        {
            client?.Tell(last.Message, last.Data);
        }
    }
}
