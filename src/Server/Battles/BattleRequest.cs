using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mobu.Server;

/// <summary>What a client asks of the battle server. Nothing that it holds is believed before it is checked.</summary>
internal sealed class BattleRequest
{
    private readonly Line line;
    private readonly JObject data;

    private BattleRequest(Line line, long id, JObject data) => (this.line, ID, this.data) = (line, id, data);

    /// <summary>The answer names it. Its lowest byte is the kind of request.</summary>
    public long ID { get; }

    /// <summary>What is wanted, by its innermost name, as "ping", "get_battle_state" or "play_card".</summary>
    public string Wish
    {
        get
        {
            string? action = Text("action");
            return (Text("type") == "rps_input" ? "rps_" + action : Text("input") ?? action ?? Text("type") ?? Text("module")) ?? "";
        }
    }

    /// <summary>A lost line may still bring what its player has meanwhile said again on a new one.</summary>
    public bool IsFrom(Line? current) => line == current;

    /// <summary>The player wants to fight.</summary>
    public bool IsStart => Wish.StartsWith("start_", System.StringComparison.Ordinal);

    /// <returns>None for a frame that holds no request; its sender is told so.</returns>
    public static BattleRequest? Read(string frame, Line line)
    {
        try
        {
            if (Json.Read<JObject>(frame) is { } envelope && envelope["id"] is JValue { Value: long id } && envelope["data"] is JObject data)
            {
                return new(line, id, data);
            }
        }
        catch (JsonException)
        {
            // Told below.
        }
        new BattleRequest(line, 0, []).Refuse("This is no request.");
        return null;
    }

    public void Grant(object? data = null, long? id = null) => line.Send(Json.Write(new { id = id ?? ID, success = true, data }));

    public void Refuse(string error) => line.Send(Json.Write(new { id = ID, success = false, error }));

    public string? Text(string name) => data[name] is JValue { Value: string text } ? text : null;

    public long? Number(string name) => NumberOf(data[name]);

    /// <returns>None unless the member is a list of card or fighter numbers. No list is an empty one.</returns>
    public List<uint>? Numbers(string name)
    {
        if (data[name] is not { Type: not JTokenType.Null } member)
        {
            return [];
        }
        var numbers = member is JArray list ? list.Select(NumberOf).ToList() : [null];
        return numbers.TrueForAll(number => number is >= 0 and <= uint.MaxValue) ? numbers.ConvertAll(number => (uint)number!) : null;
    }

    public string[] Texts(string name) => data[name] is JArray list ? [.. list.OfType<JValue>().Select(value => value.Value).OfType<string>()] : [];

    /// <exception cref="JsonException">The member has another form.</exception>
    public T? Record<T>(string name) where T : class => (data[name] as JObject)?.ToObject<T>(Json.Serializer);

    private static long? NumberOf(JToken? token) => token is JValue { Value: long number } ? number : null;
}
