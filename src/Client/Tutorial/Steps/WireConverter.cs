using System;
using Newtonsoft.Json;
using Plenk.Codec;
using Plenk.State;

namespace Mobu.Tutorial;

/// <summary>Reads a part of a battle as it travels, written in base 64. So a downloaded lesson can name no other type.</summary>
public sealed class WireConverter<T> : JsonConverter<T>
    where T : class, IState
{
    public override bool CanWrite => false;

    public override T ReadJson(JsonReader reader, Type objectType, T existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        reader.Value is string text ? StateFactory.Deserialize<T>(new ByteReader(Convert.FromBase64String(text)), default) : null;

    public override void WriteJson(JsonWriter writer, T value, JsonSerializer serializer) => throw new NotSupportedException();
}
