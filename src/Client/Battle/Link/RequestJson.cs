#nullable enable
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mobu;

public interface IRequest;

/// <summary>What is asked of the battle's server.</summary>
public sealed class RequestJson(RequestMessageType type) : IRequest
{
    public RequestMessageType messageType { get; } = type;

    public JObject data { get; } = [];
}

/// <summary>A request as it is sent. Its number also tells its type, and the answer repeats it.</summary>
public sealed class RequestingJson(RequestMessageType type, JObject data)
{
    private const int Types = 256;

    /// <summary>One for the whole program, so that no late answer is taken for another's.</summary>
    private static long sequenceId = 1;

    [JsonProperty(Order = 0)]
    public JObject data { get; } = data;

    [JsonProperty(Order = 1)]
    public long id { get; } = MessageTypeToId(type);

    public static long MessageTypeToId(RequestMessageType type) => sequenceId++ * Types + (int)type;

    public static int IdToMessageType(long id) => (int)(id % Types);
}
