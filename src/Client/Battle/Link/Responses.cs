/*
 * Turns what comes from the battle's server into response objects. ResponseJson.Create reads text
 * and tells two kinds apart: a non-empty "message" makes a push, anything else is taken as an
 * answer and matched by its "id". Both kinds share messageType, so a reader has to compare it with
 * RequestMessageType.max before casting it to one of the two enums. ResponseBinary.Create does the
 * same work for bytes. Input that can't be parsed gives null, which callers must expect.
 */
#nullable enable
using System;
using Core;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Plenk.Codec;
using Tovren.State;

namespace Mobu;

public interface IResponse
{
    string ResponseType();
}

public interface IResponseJson : IResponse
{
    string json { get; }

    JObject? jData { get; }

    /// <summary>0 when nobody asked.</summary>
    long requestId { get; }

    bool success { get; }

    string? error { get; }

    /// <summary>That of the request for an answer, else a <see cref="ResponseMessageType"/>.</summary>
    int messageType { get; }

    string messageName { get; }
}

/// <summary>What the battle's server tells by itself.</summary>
public enum ResponseMessageType
{
    /// <summary>
    /// Create looks these up by name, so each must match the server's "message" text letter for
    /// letter. The numbers share messageType with the requests and must stay out of their range.
    /// </summary>
    none = 128,
    connection_terminated,
    connection_duplicated,
    rps_started,
    rps_go,
    rps_result,
    choose_order_go,
    game_started,
    game_canceled,
    reward_items,
    break_afk,
    direct_message,
    viewer_joined,
    viewer_left,
    game_buff_started,
    game_buff_renewed,
    max = 255,
}

/// <summary>An answer, or something that the server tells by itself.</summary>
public sealed class ResponseJson : IResponseJson
{
    public required string json { get; init; }

    public JObject? jData { get; init; }

    public long requestId { get; init; }

    public bool success { get; init; }

    public string? error { get; init; }

    public int messageType { get; init; }

    /// <summary>
    /// A number that has no name in the chosen enum comes out as its digits.
    /// </summary>
    public string messageName => messageType < (int)RequestMessageType.max
        ? ((RequestMessageType)messageType).ToString()
        : ((ResponseMessageType)messageType).ToString();

    public string ResponseType() => nameof(ResponseJson);

    /// <returns>Null for a text that is no JSON object.</returns>
    public static ResponseJson? Create(string text)
    {
        JObject? read;
        try
        {
            read = Json.Plain.Read<JObject>(text);
        }
        catch (JsonException)
        {
            return null;
        }
        if (read == null)
        {
            return null;
        }
        // An array is wrapped so that readers find an object here too: [1,2] becomes
        // {"items":[1,2]}. Missing data or a plain value becomes null.
        var data = read["data"] switch
        {
            JObject known => known,
            JArray items => new JObject { ["items"] = items },
            _ => null,
        };
        if (JsonHelper.GetString(read, "message", "") is { Length: > 0 } push)
        {
            // A push counts as a success and keeps requestId 0. TryParse would also take "131" for
            // rps_started, so the result is turned back into text and compared: "131" ends as 0,
            // like an unknown name.
            return new()
            {
                json = text,
                jData = data,
                success = true,
                messageType = Enum.TryParse<ResponseMessageType>(push, out var type) && type.ToString() == push ? (int)type : 0,
            };
        }
        var id = JsonHelper.GetLong(read, "id", 0);
        var isSuccess = JsonHelper.GetBool(read, "success", false);
        // An answer doesn't name its type, which is worked out from the request's id. A missing
        // "success" counts as a failure, and a failure without a text gets "Error" and the type.
        return new()
        {
            json = text,
            jData = data,
            requestId = id,
            success = isSuccess,
            messageType = RequestingJson.IdToMessageType(id),
            error = isSuccess ? null : JsonHelper.GetString(read, "error", $"Error {RequestingJson.IdToMessageType(id)}"),
        };
    }
}

public interface IResponseBinary : IResponse
{
    byte[] data { get; }
}

/// <summary>A message of the battle itself.</summary>
public sealed class ResponseBinary : IResponseBinary
{
    /// <summary>-1 when the frame holds no single message.</summary>
    public int messageIndex { get; init; } = -1;

    public string? messageName { get; init; }

    public required BinaryMessage binaryMessage { get; init; }

    public byte[] data { get; init; } = [];

    public string ResponseType() => nameof(ResponseBinary);

    /// <returns>Null for bytes that are no message.</returns>
    public static ResponseBinary? Create(byte[] bytes)
    {
        try
        {
            var message = BinaryMessage.Deserialize(new ByteReader(bytes));
            // The caller's array is kept, not copied, so it must not be written to afterwards.
            return new()
            {
                binaryMessage = message,
                data = bytes,
                messageName = message.CaseName,
                messageIndex = message.TheActionMessageVariant is { } single ? (int)single.Message.Index : -1,
            };
        }
        catch (Exception e)
        {
            Log.Error("Can not deserialize BinaryMessage: " + e.Message);
            return null;
        }
    }
}
