using System;
using System.Collections;
using System.Collections.Concurrent;
using System.Linq;
using System.Reflection;
using Plenk.State;

namespace Mobu.Tests.Model;

/// <summary>The fields of the model's types, told by the server's copy, and whether two nodes hold the same in them.</summary>
internal static class Shape
{
    private static readonly ConcurrentDictionary<Type, FieldInfo[]> fields = [];
    private static readonly ConcurrentDictionary<(Type, string), PropertyInfo> properties = [];

    /// <summary>The descriptions of a record's fields; their names are those of the fields with "Field" behind.</summary>
    public static FieldInfo[] Fields(Type serverType) => fields.GetOrAdd(serverType, type => type
        .GetFields(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
        .Where(field => field.FieldType.Name == typeof(Rules.Model.Field<,>).Name).ToArray());

    public static PropertyInfo Property(FieldInfo field, Type type) => properties.GetOrAdd((type, field.Name), key =>
        key.Item1.GetProperty(key.Item2[..^"Field".Length], BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)!);

    /// <summary>Where the client's copy differs from the server's, or null.</summary>
    public static string? Difference(object? server, object? client, string place = "")
    {
        switch (server)
        {
            case null or bool or string or byte or ushort or uint or int or long:
                return Equals(server, client) ? null : $"{place}: {server} and {client}";
            case IEnumState union:
                var other = (IEnumState)client!;
                string name = union.Variant!.GetType().Name;
                if (union.Tag != other.Tag || name != other.Variant!.GetType().Name)
                {
                    return $"{place}: {name} and {other.Variant}";
                }
                return Difference(union.Variant, other.Variant, $"{place}/{name}");
            case IEnumerable list:
                var items = list.Cast<object>().ToList();
                var others = ((IEnumerable)client!).Cast<object>().ToList();
                if (items.Count != others.Count)
                {
                    return $"{place}: {items.Count} and {others.Count} items";
                }
                return items.Select((item, i) => Difference(item, others[i], $"{place}/{i}")).FirstOrDefault(found => found != null);
        }
        var type = server.GetType();
        // Optional values, map entries and what both sides take from the codec tell themselves by their properties.
        if (type.Assembly != typeof(Rules.Model.BattleState).Assembly)
        {
            return type.GetProperties().Where(p => p.Name is "IsSome" or "ValueOrDefault" or "Key" or "Value" or "Item" or "FlattenPath" or "F0")
                .Select(p => Difference(p.GetValue(server), client!.GetType().GetProperty(p.Name)!.GetValue(client), $"{place}/{p.Name}"))
                .FirstOrDefault(found => found != null);
        }
        foreach (var field in Fields(type))
        {
            object? value = Property(field, type).GetValue(server);
            object? otherValue = Property(field, client!.GetType()).GetValue(client);
            if (Difference(value, otherValue, $"{place}/{field.Name[..^5]}") is { } found)
            {
                return found;
            }
        }
        return null;
    }
}
