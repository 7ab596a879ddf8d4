/*
 * Turns small structs of floats into JSON objects and back. One generic converter does the work,
 * given the member names, a function that takes the value apart and one that builds it. These
 * three are linked by position alone, so their order must agree.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Core;

/// <summary>Vectors and rectangles as objects with their parts in small letters; a missing part is 0.</summary>
public sealed class FloatsConverter<T>(string[] names, Func<T, float[]> parts, Func<float[], T> make) : JsonConverter<T>
    where T : struct
{
    /// <summary>
    /// For a Vector2, {"y": 2} gives (0, 2): the existing value is not consulted, and a null part
    /// counts as 0 too. Anything but an object, even null, throws.
    /// </summary>
    public override T ReadJson(JsonReader reader, Type objectType, T existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        var members = JObject.Load(reader);
        return make(names.Select(name => (float?)members[name] ?? 0).ToArray());
    }

    public override void WriteJson(JsonWriter writer, T value, JsonSerializer serializer) =>
        new JObject(names.Zip(parts(value), (name, part) => new JProperty(name, part))).WriteTo(writer);
}

internal static class FloatsConverters
{
    public static readonly JsonConverter[] All =
    [
        new FloatsConverter<Vector2>(["x", "y"], v => [v.X, v.Y], p => new(p[0], p[1])),
        new FloatsConverter<Vector3>(["x", "y", "z"], v => [v.X, v.Y, v.Z], p => new(p[0], p[1], p[2])),
        new FloatsConverter<Vector4>(["x", "y", "z", "w"], v => [v.X, v.Y, v.Z, v.W], p => new(p[0], p[1], p[2], p[3])),
        new FloatsConverter<Rect>(["x", "y", "width", "height"], r => [r.X, r.Y, r.Width, r.Height], p => new(p[0], p[1], p[2], p[3])),
    ];
}
