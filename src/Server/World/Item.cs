namespace Mobu.Server;

/// <summary>An item with its amount, in the spelling of the older requests.</summary>
sealed record Item(string ItemID, int Quantity);

/// <summary>The same in the spelling of the newer ones.</summary>
sealed record ItemQuantity(string ItemId, int Quantity);
