/*
 * Two JSON converters for DateTime: one fixes the text format to a day and leaves the rest to its
 * base class, the other goes through DateTimeExtension.
 */
using System;
using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace Mobu;

/// <summary>A day, as "2025-01-31".</summary>
public sealed class DateTimeConverterYYYYMMDD : IsoDateTimeConverter
{
    public DateTimeConverterYYYYMMDD() => DateTimeFormat = "yyyy-MM-dd";
}

/// <summary>A moment, as whole Unix seconds.</summary>
public sealed class UTCDateTimeConverter : JsonConverter<DateTime>
{
    /// <summary>
    /// A JSON null keeps the existing value. A number and a text of digits are both accepted; other
    /// text throws.
    /// </summary>
    public override DateTime ReadJson(JsonReader reader, Type objectType, DateTime existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        reader.Value == null
            ? existingValue
            : DateTimeExtension.FromUnixTimeS(Convert.ToInt64(reader.Value, CultureInfo.InvariantCulture));

    public override void WriteJson(JsonWriter writer, DateTime value, JsonSerializer serializer) => writer.WriteValue(value.ToUnixTimeS());
}
