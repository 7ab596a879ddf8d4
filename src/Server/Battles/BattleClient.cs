using System.Threading;

namespace Mobu.Server;

/// <summary>A player at the battle server. He stays the same when his connection is lost and comes back.</summary>
internal sealed class BattleClient(string id)
{
    public string ID => id;

    /// <summary>Held while it is settled where the player fights next.</summary>
    public Lock Gate { get; } = new();

    public Line? Line { get; set; }

    /// <summary>Where he plays, or watches.</summary>
    public Match? Match { get; set; }

    /// <summary>The side of the player whom this one watches; he is shown at the left.</summary>
    public int WatchedSide { get; set; }

    public void Tell(string message, object? data = null) => Line?.Send(Json.Write(new { message, data }));
}
