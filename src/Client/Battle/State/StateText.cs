#nullable enable
using System.Collections;
using System.Linq;
using System.Reflection;
using Newtonsoft.Json.Linq;
using Plenk.State;

namespace Mobu;

/// <summary>A part of a battle's state as JSON, for people who look for a fault.</summary>
public static class StateText
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;

    public static JToken Write(object? value) => value switch
    {
        null => JValue.CreateNull(),
        IEnumerable list and StateNode => new JArray(list.Cast<object>().Select(Write)),
        StateNode node => new JObject(node.GetType().GetProperties(Own)
            .Where(field => field is { CanRead: true, CanWrite: true } && field.PropertyType != typeof(Path))
            .Select(field => new JProperty(field.Name, Write(field.GetValue(node))))),
        // An entry of a map; what it holds knows its number.
        _ when value.GetType().GetProperty("Value") is { } held => Write(held.GetValue(value)),
        _ => new JValue(value),
    };
}
