/*
 * Shapes list replies as JSON: Page carries one stretch of a longer list with its PageRange, Whole
 * carries a list without one.
 */
using System.Collections.Generic;
using Newtonsoft.Json;

namespace Mobu.Server;

internal sealed record Page<T>([property: JsonProperty("_items")] IReadOnlyList<T> Items, [property: JsonProperty("_metadata")] PageRange Range);

internal sealed record PageRange(int Limit, int Offset, int Total, bool HasNext);

/// <summary>A list that the client takes whole.</summary>
internal sealed record Whole<T>([property: JsonProperty("_items")] IEnumerable<T> Items);
