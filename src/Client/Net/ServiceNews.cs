using System.Collections.Generic;

namespace Mobu;

// What the services tell the screens, which listen to it as signals.

/// <summary>Something for the player to read that passes by itself.</summary>
public sealed record PlayerTold(string Text);

/// <summary>A request has failed, and nobody else tells the player.</summary>
public sealed record RequestRefused(string Reason);

/// <summary>The login is no longer good and can't be renewed.</summary>
public sealed record LoginLost;

/// <summary>Rewards to be shown at once.</summary>
public sealed record RewardsCame(List<UserItem> Items);

/// <summary>What a reply added to the player's items, if anything.</summary>
public sealed class RewardItemAddSignal
{
    public List<UserItem> items;
}

public sealed class MissionDataUpdated
{
    public string missionId;
}

/// <summary>The player has to wait for something, or need no longer.</summary>
public sealed record PlayerWaits(string For, bool IsOver);

/// <summary>An action has brought the player items, and perhaps levels.</summary>
public sealed class ItemsGained
{
    public FluxActions.Type By { get; init; }

    public List<UserItem> Items { get; init; }

    /// <summary>Those to be shown; null when the action shows nothing.</summary>
    public List<UserItem> Rewards { get; init; }

    /// <summary>Of new levels in the workshop; null takes what the levels give.</summary>
    public List<UserItem> CraftingRewards { get; init; }

    public int OldLevel { get; init; }

    public int Level { get; init; }

    public int OldCraftingLevel { get; init; }

    public int CraftingLevel { get; init; }
}
