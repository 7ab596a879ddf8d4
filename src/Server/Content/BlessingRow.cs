using System.Collections.Generic;

namespace Mobu.Server;

/// <summary>A lantern that boosters light. Each further one makes it brighter.</summary>
internal sealed record BlessingRow(string BlessingID, List<BlessingLevel> Stacks, BlessingLook Metadata);

internal sealed record BlessingLevel(int Stack, List<BlessingGain> Items);

/// <summary>More of an item, or of all items.</summary>
/// <param name="Condition">Where the items come from: "battle", "idle" or "growth".</param>
internal sealed record BlessingGain(string? ItemID, int Value, string Unit, string Condition);

/// <param name="Link">An in-app path.</param>
internal sealed record BlessingLook(string? IconURL, string? Link, bool IsDisplayOnInactive);
