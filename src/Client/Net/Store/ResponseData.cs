using System;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mobu;

/// <summary>
/// The base of every reply and of every state that the store keeps. The services name the members of an error in three ways;
/// the first one that is there counts.
/// </summary>
public abstract class ResponseData
{
    [JsonProperty("_error")]
    [JsonConverter(typeof(NumberOrNothingConverter))]
    private int? _error1;

    [JsonProperty("error")]
    [JsonConverter(typeof(NumberOrNothingConverter))]
    private int? _error2;

    [JsonProperty("_errorStatus")]
    private string _errorStatus1;

    [JsonProperty("errorStatus")]
    private string _errorStatus2;

    [JsonProperty("error_status")]
    private string _errorStatus3;

    [JsonProperty("_errorMessage")]
    private string _errorMessage1;

    [JsonProperty("errorMessage")]
    private string _errorMessage2;

    [JsonProperty("error_message")]
    private string _errorMessage3;

    [JsonProperty("_errorDetails")]
    private JToken _errorDetail1;

    [JsonProperty("errorDetails")]
    private JToken _errorDetail2;

    [JsonProperty("error_details")]
    private JToken _errorDetail3;

    /// <summary>Unix seconds, where a reducer sets them.</summary>
    [JsonProperty("_lastUpdate")]
    public long lastUpdate;

    /// <summary>Set by a reducer that changed its state in place.</summary>
    public bool forceChanges;

    public int? error => _error1 ?? _error2;

    public string errorStatus => _errorStatus1 ?? _errorStatus2 ?? _errorStatus3;

    public string errorMessage => _errorMessage1 ?? _errorMessage2 ?? _errorMessage3;

    public JToken errorDetail => Given(_errorDetail1) ?? Given(_errorDetail2) ?? Given(_errorDetail3);

    private static JToken Given(JToken detail) => detail is null or { Type: JTokenType.Null } ? null : detail;

    /// <summary>Some services send a word where others send a code; it counts as none.</summary>
    private sealed class NumberOrNothingConverter : JsonConverter<int?>
    {
        public override int? ReadJson(JsonReader reader, Type objectType, int? existingValue, bool hasExistingValue, JsonSerializer serializer)
        {
            if (reader.TokenType == JsonToken.Integer && reader.Value is long number and >= int.MinValue and <= int.MaxValue)
            {
                return (int)number;
            }
            reader.Skip();
            return null;
        }

        public override void WriteJson(JsonWriter writer, int? value, JsonSerializer serializer) => writer.WriteValue(value);
    }
}

/// <summary>A record with a name of its own within its list.</summary>
public interface IUserData
{
    string Id { get; }
}
