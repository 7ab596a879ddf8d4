using System;
using System.IO;
using Mobu;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Newtonsoft.Json.Linq;
using ErrorEventArgs = Newtonsoft.Json.Serialization.ErrorEventArgs;

namespace Core;

/// <summary>
/// All JSON goes through one of these two, so that every file and reply follows the same rules:
/// public fields by their names, keys matched exactly first and then without regard to case,
/// date-like texts left alone, lists of an existing object appended to, maps merged by key.
/// </summary>
public static class Json
{
    /// <summary>Leaves out nulls, lets a null in the text keep what the object has, and writes enums by name.</summary>
    public static readonly JsonSerializer Shared = CreateShared();

    /// <summary>Writes nulls, takes them over when reading, and writes enums as numbers.</summary>
    public static readonly JsonSerializer Plain = JsonSerializer.Create(CommonRules());

    private static readonly JsonSerializer Exact = CreateExact();

    /// <summary>Another <see cref="Shared"/>, for a reader that goes on after an error.</summary>
    public static JsonSerializer CreateShared(EventHandler<ErrorEventArgs>? onError = null)
    {
        var settings = CommonRules();
        settings.NullValueHandling = NullValueHandling.Ignore;
        settings.Converters.Add(new StringEnumConverter());
        settings.Error = onError;
        return JsonSerializer.Create(settings);
    }

    public static T Read<T>(this JsonSerializer serializer, string text) => (T)serializer.Read(text, typeof(T))!;

    public static object? Read(this JsonSerializer serializer, string text, Type type)
    {
        using var reader = new JsonTextReader(new StringReader(text));
        return serializer.Deserialize(reader, type);
    }

    /// <summary>Null for a text that doesn't hold such an object, which is noted in the log.</summary>
    public static T? TryRead<T>(string? text)
        where T : class
    {
        try
        {
            return string.IsNullOrEmpty(text) ? null : Shared.Read<T>(text);
        }
        catch (JsonException e)
        {
            Log.Exception(e);
            return null;
        }
    }

    /// <summary>Reads the text into an object that exists: what the text does not name stays as it is.</summary>
    public static void Fill(this JsonSerializer serializer, string text, object target)
    {
        using var reader = new JsonTextReader(new StringReader(text));
        serializer.Populate(reader, target);
    }

    public static string Write(this JsonSerializer serializer, object value, Formatting formatting = Formatting.None)
    {
        var text = new StringWriter();
        using (var writer = new JsonTextWriter(text) { Formatting = formatting })
        {
            serializer.Serialize(writer, value);
        }
        return text.ToString();
    }

    /// <summary>An equal object that has nothing in common with the value.</summary>
    public static T Copy<T>(T value)
        where T : notnull => (T)JToken.FromObject(value, Exact).ToObject(value.GetType(), Exact)!;

    private static JsonSerializer CreateExact()
    {
        var settings = CommonRules();
        settings.ObjectCreationHandling = ObjectCreationHandling.Replace;
        return JsonSerializer.Create(settings);
    }

    private static JsonSerializerSettings CommonRules() => new()
    {
        ContractResolver = FieldContractResolver.Instance,
        SerializationBinder = JsonTypeBinder.Instance,
        DateParseHandling = DateParseHandling.None,
        DateTimeZoneHandling = DateTimeZoneHandling.Utc,
        Converters = [new ColorConverter(), .. FloatsConverters.All],
    };
}
