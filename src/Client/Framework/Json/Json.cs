using System;
using System.IO;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace Core;

/// <summary>
/// All JSON goes through one of these two, so that every file and reply follows the same rules:
/// public fields by their names, keys matched exactly first and then without regard to case,
/// date-like texts left alone, lists of an existing object appended to, maps merged by key.
/// </summary>
public static class Json
{
    /// <summary>Leaves out nulls, lets a null in the text keep what the object has, and writes enums by name.</summary>
    public static readonly JsonSerializer Shared = Create(settings =>
    {
        settings.NullValueHandling = NullValueHandling.Ignore;
        settings.Converters.Add(new StringEnumConverter());
    });

    /// <summary>Writes nulls, takes them over when reading, and writes enums as numbers.</summary>
    public static readonly JsonSerializer Plain = Create();

    /// <summary>A serializer with the same rules and one thing more, such as an error handler.</summary>
    public static JsonSerializer Create(Action<JsonSerializerSettings> change = null)
    {
        var settings = new JsonSerializerSettings
        {
            ContractResolver = FieldContractResolver.Instance,
            SerializationBinder = JsonTypeBinder.Instance,
            DateParseHandling = DateParseHandling.None,
            DateTimeZoneHandling = DateTimeZoneHandling.Utc,
        };
        change?.Invoke(settings);
        return JsonSerializer.Create(settings);
    }

    public static T Read<T>(this JsonSerializer serializer, string text) => (T)serializer.Read(text, typeof(T));

    public static object Read(this JsonSerializer serializer, string text, Type type)
    {
        using var reader = new JsonTextReader(new StringReader(text));
        return serializer.Deserialize(reader, type);
    }

    /// <summary>Reads the text into an object that exists: what the text does not name stays as it is.</summary>
    public static void Fill(this JsonSerializer serializer, string text, object target)
    {
        using var reader = new JsonTextReader(new StringReader(text));
        serializer.Populate(reader, target);
    }

    public static string Write(this JsonSerializer serializer, object value)
    {
        var text = new StringWriter();
        using (var writer = new JsonTextWriter(text))
        {
            serializer.Serialize(writer, value);
        }
        return text.ToString();
    }
}
