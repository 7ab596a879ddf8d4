using Newtonsoft.Json;

namespace Mobu.Server;

/// <summary>An item with its amount, in the spelling of the older requests.</summary>
internal sealed record Item([property: JsonProperty(Required = Required.Always)] string ItemID, int Quantity);

/// <summary>The same in the spelling of the newer ones.</summary>
internal sealed record ItemQuantity([property: JsonProperty(Required = Required.Always)] string ItemId, int Quantity);
