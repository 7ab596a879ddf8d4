using System.IO;
using Core;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>What any reply may say about an error.</summary>
internal sealed class ReplyEnvelope : ResponseData
{
    /// <summary>False when the text is neither empty nor a JSON object or list. A list and an empty text have no envelope.</summary>
    public static bool TryRead(string text, out ReplyEnvelope envelope)
    {
        envelope = null;
        if (text.Length == 0)
        {
            return true;
        }
        try
        {
            using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
            reader.Read();
            switch (reader.TokenType)
            {
                case JsonToken.StartObject:
                    envelope = Json.Shared.Deserialize<ReplyEnvelope>(reader);
                    break;
                case JsonToken.StartArray:
                    reader.Skip();
                    break;
                default:
                    return false;
            }
            // A text that goes on behind its end is damaged.
            return !reader.Read();
        }
        catch (JsonException)
        {
            return false;
        }
    }
}
