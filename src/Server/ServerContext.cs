using Microsoft.Extensions.Logging;

namespace Mobu.Server;

/// <summary>What the endpoints share.</summary>
sealed class ServerContext
{
    public required ServerOptions Options { get; init; }
    public required ServerSettings Settings { get; init; }
    public required Troubles Troubles { get; init; }
    public required ServerContent Content { get; init; }
    public required GameTables Tables { get; init; }
    public required WorldStore Store { get; init; }
    public required Sessions Sessions { get; init; }
    public required PushService Push { get; init; }
    public required ILogger Log { get; init; }

    /// <summary>Known once the server listens.</summary>
    public string Address { get; set; } = "";

    public World World => Store.World;
    public System.TimeProvider Time => Options.Time;
}
