using System.Globalization;
using System.IO;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Newtonsoft.Json.Linq;
using Newtonsoft.Json.Serialization;

namespace Mobu.Server;

/// <summary>The one form in which the server reads and writes: camel case, nulls left out, enumerations by name.</summary>
internal static class Json
{
    public static readonly JsonSerializer Serializer = Make(deepest: 32);

    /// <summary>The world keeps some of what requests hold, and is therefore nested deeper than they may be.</summary>
    private static readonly JsonSerializer deepSerializer = Make(deepest: 128);

    private static JsonSerializer Make(int deepest) => JsonSerializer.Create(new()
    {
        MaxDepth = deepest,
        NullValueHandling = NullValueHandling.Ignore,
        DateParseHandling = DateParseHandling.None,
        Culture = CultureInfo.InvariantCulture,
        ContractResolver = new DefaultContractResolver { NamingStrategy = new CamelCaseNamingStrategy() },
        Converters = { new StringEnumConverter() },
    });

    public static string Write(object value)
    {
        var text = new StringWriter(new StringBuilder(1024), CultureInfo.InvariantCulture);
        Serializer.Serialize(text, value);
        return text.ToString();
    }

    public static T? Read<T>(TextReader text) => (T?)Serializer.Deserialize(text, typeof(T));

    public static T? ReadDeep<T>(TextReader text) => (T?)deepSerializer.Deserialize(text, typeof(T));

    public static T? Read<T>(string text) => Read<T>(new StringReader(text));

    public static T ReadFile<T>(string path)
    {
        using var file = File.OpenText(path);
        return Read<T>(file) ?? throw new InvalidDataException($"{path} is empty");
    }

    public static T Copy<T>(T value) where T : notnull => JToken.FromObject(value, Serializer).ToObject<T>(Serializer)!;
}
