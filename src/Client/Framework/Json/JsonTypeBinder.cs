using System;
using System.Linq;
using Mobu;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Core;

/// <summary>"$type" may name the client's classes of these families and nothing else.</summary>
public sealed class JsonTypeBinder : ISerializationBinder
{
    public static readonly JsonTypeBinder Instance = new();

    private static readonly Type[] families = [typeof(Data), typeof(IAppCondition)];

    public void BindToName(Type type, out string assemblyName, out string typeName)
    {
        assemblyName = null;
        typeName = IsKnown(type) ? type.FullName : throw new JsonSerializationException($"{type} can't be named in JSON");
    }

    public Type BindToType(string assemblyName, string typeName)
    {
        // Brackets and commas would ask the runtime to load types of other assemblies.
        var type = typeName.IndexOfAny(['[', ',']) < 0 ? typeof(Data).Assembly.GetType(typeName) : null;
        return IsKnown(type) ? type : throw new JsonSerializationException($"JSON names an unknown class: {typeName}");
    }

    private static bool IsKnown(Type type) => type is { IsAbstract: false } && families.Any(family => family.IsAssignableFrom(type));
}
