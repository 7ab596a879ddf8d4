/*
 * Holds the one set of services and settings that LocalServer builds at the start and the
 * endpoints share. Battle tables are loaded only when first asked for, and the world and the clock
 * are passed on from Store and Options.
 */
using System;
using System.IO;
using System.Threading;
using Microsoft.Extensions.Logging;
using Mobu.Rules;

namespace Mobu.Server;

/// <summary>What the endpoints share.</summary>
internal sealed class ServerContext
{
    private readonly Lazy<BattleTables> battleTables;

    public ServerContext()
    {
        // The constructor runs before the init properties are set: BattleServer can keep this
        // object but not read them yet, and the tables wait in a Lazy for the same reason.
        Battles = new(this);
        battleTables = new(() => BattleTables.FromFolders(Path.Combine(Options!.ContentFolder, "tables"), Path.Combine(Options.ContentFolder, "server")));
    }

    public required ServerOptions Options { get; init; }
    public required ServerSettings Settings { get; init; }
    public required Troubles Troubles { get; init; }
    public required ServerContent Content { get; init; }
    public required GameTables Tables { get; init; }
    public required WorldStore Store { get; init; }
    public required Sessions Sessions { get; init; }
    public required PushService Push { get; init; }
    public required BattleArchive Archive { get; init; }
    public BattleServer Battles { get; }
    public required ILogger Log { get; init; }

    /// <summary>The server closes.</summary>
    public required CancellationToken Stopping { get; init; }

    /// <summary>Known once the server listens.</summary>
    public string Address { get; set; } = "";

    /// <summary>The cards, and all that battles are fought with.</summary>
    public BattleTables BattleTables => battleTables.Value;

    /// <summary>
    /// Requests lock on this object, so the lock works only while the store hands out the same one
    /// each time.
    /// </summary>
    public World World => Store.World;
    public System.TimeProvider Time => Options.Time;
}
