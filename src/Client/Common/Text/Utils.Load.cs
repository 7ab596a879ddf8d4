/*
 * Reads CSV and JSON texts into lists of rows, for a type known when compiling or one given at run
 * time.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Core;
using Newtonsoft.Json.Linq;

namespace Mobu;

public static partial class Utils
{
    /// <summary>Null for an absent or empty text.</summary>
    public static List<T> TryLoadCSV<T>(string content) =>
        string.IsNullOrEmpty(content) ? null : [.. CSVSerializer.Deserialize<T>(content, CSVSerializer.Convension.SnakeCase)];

    /// <summary>
    /// The row type is unknown to the compiler here, so the rows are enumerated untyped and handed
    /// out as objects.
    /// </summary>
    public static List<object> TryLoadCSV(Type type, string content) =>
        string.IsNullOrEmpty(content)
            ? null
            : ((IEnumerable)CSVSerializer.Deserialize(type, content, CSVSerializer.Convension.SnakeCase)).Cast<object>().ToList();

    /// <summary>
    /// The text must hold a JSON array; each element becomes one row.
    /// </summary>
    public static List<object> TryLoadJson(Type type, string content) =>
        string.IsNullOrEmpty(content)
            ? null
            : Json.Shared.Read<JArray>(content).Select(row => row.ToObject(type, Json.Shared)).ToList();
}
