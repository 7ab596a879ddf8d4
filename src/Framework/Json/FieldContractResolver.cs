using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Runtime.CompilerServices;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Core;

/// <summary>Public fields and members marked [JsonProperty] are data; other properties compute something.</summary>
public sealed class FieldContractResolver : DefaultContractResolver
{
    public static readonly FieldContractResolver Instance = new();

    protected override JsonContract CreateContract(Type type) =>
        // Tables enumerate their rows, yet they are records with members of their own.
        typeof(Data).IsAssignableFrom(type) ? CreateObjectContract(type) : base.CreateContract(type);

    protected override List<MemberInfo> GetSerializableMembers(Type type)
    {
        var members = base.GetSerializableMembers(type);
        // new { a, b } has nothing but properties, and all of them are meant.
        var isAnonymous = type.IsDefined(typeof(CompilerGeneratedAttribute));
        return isAnonymous
            ? members
            : members.Where(member => member is FieldInfo || member.IsDefined(typeof(JsonPropertyAttribute))).ToList();
    }

    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
    {
        var property = base.CreateProperty(member, memberSerialization);
        // A number that a service leaves empty stays as it is. It would cost all else that came with it.
        if (property.PropertyType is { IsValueType: true } type && Nullable.GetUnderlyingType(type) == null)
        {
            property.NullValueHandling = NullValueHandling.Ignore;
        }
        return property;
    }
}
