using System;

namespace Mobu.Server;

public sealed class ServerOptions
{
    /// <summary>Where the players' progress and the outbox lie. Made when missing.</summary>
    public required string DataFolder { get; init; }

    /// <summary>The repository's content: the settings and the server's own rows.</summary>
    public required string ContentFolder { get; init; }

    /// <summary>What the packer made of the content: above all the game-data archive.</summary>
    public required string PackedFolder { get; init; }

    /// <summary>Where it listens, unless somebody else does; 0 takes any free port.</summary>
    public int Port { get; init; }

    /// <summary>The player whose game the server belongs to.</summary>
    public Func<string?>? Host { get; init; }

    public TimeProvider Time { get; init; } = TimeProvider.System;

    public TimeSpan AccessTokenLife { get; init; } = TimeSpan.FromHours(1);

    /// <summary>How long the battle server waits for people, compared to usual.</summary>
    public double BattlePatience { get; init; } = 1;

    /// <summary>Clients show the developers' tools, and this server obeys them.</summary>
    public bool ForDevelopers { get; init; }

    /// <summary>Answers the developer requests that give items and creatures away, and lets sandbox battles be changed.</summary>
    public bool AllowCheats
    {
        get => field || ForDevelopers;
        init;
    }
}
