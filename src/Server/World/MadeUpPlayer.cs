namespace Mobu.Server;

/// <summary>The habits of a player whom the server makes up, so that nobody plays alone.</summary>
internal sealed record MadeUpPlayer
{
    /// <summary>The state in which others see them while they are online.</summary>
    public string? Online { get; init; }

    /// <summary>For the others: how long ago they were seen.</summary>
    public int HoursAway { get; init; }

    /// <summary>How many creatures of the chain they claim to have.</summary>
    public int Collected { get; init; }
}
