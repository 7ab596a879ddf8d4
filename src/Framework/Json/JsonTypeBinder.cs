using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Core;

/// <summary>"$type" may name the game's classes of these families and nothing else.</summary>
public sealed class JsonTypeBinder : ISerializationBinder
{
    public static readonly JsonTypeBinder Instance = new();

    private static readonly HashSet<Type> families = [typeof(Data)];

    /// <summary>Classes of this family, and records, of the same assembly can be named from now on.</summary>
    public static void Allow(Type family) => families.Add(family);

    public void BindToName(Type type, out string? assemblyName, out string? typeName)
    {
        assemblyName = null;
        typeName = IsKnown(type) ? type.FullName : throw new JsonSerializationException($"{type} can't be named in JSON");
    }

    public Type BindToType(string? assemblyName, string typeName)
    {
        // Brackets and commas would ask the runtime to load types of other assemblies.
        var type = typeName.IndexOfAny(['[', ',']) < 0 ? families.Select(family => family.Assembly.GetType(typeName)).FirstOrDefault(found => IsKnown(found)) : null;
        return IsKnown(type) ? type : throw new JsonSerializationException($"JSON names an unknown class: {typeName}");
    }

    private static bool IsKnown([NotNullWhen(true)] Type? type) => type is { IsAbstract: false } && families.Any(family => family.IsAssignableFrom(type));
}
