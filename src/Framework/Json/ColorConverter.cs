using System;
using Engine;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>A colour as "#RRGGBBAA". It is read from any HTML colour; what is none is transparent.</summary>
public sealed class ColorConverter : JsonConverter<Color>
{
    public override Color ReadJson(JsonReader reader, Type objectType, Color existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        reader.TokenType == JsonToken.Null ? throw new JsonSerializationException("A colour can't be null") : $"{reader.Value}".HexToColor();

    public override void WriteJson(JsonWriter writer, Color value, JsonSerializer serializer)
    {
        static byte Byte(float part) => (byte)Math.Round(Math.Clamp(part, 0, 1) * 255);
        writer.WriteValue($"#{Byte(value.R):X2}{Byte(value.G):X2}{Byte(value.B):X2}{Byte(value.A):X2}");
    }
}
