using System;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Core;

/// <summary>A record as the text of its file: "$type" with its class first, then its members.</summary>
public sealed class DataSerializer
{
    private const string TypeKey = "$type";

    public string Serialize(Data data)
    {
        var json = JObject.FromObject(data, Json.Plain);
        json.AddFirst(new JProperty(TypeKey, data.GetType().FullName));
        return json.ToString(Formatting.None);
    }

    /// <summary>Null when the text holds no object. The file must be one of the asked class: its text picks no class.</summary>
    public Data? Deserialize(string json, Type type)
    {
        if (Json.Plain.Read<JToken>(json) is not JObject record)
        {
            return null;
        }
        var name = (string?)record[TypeKey];
        return name == type.FullName
            ? (Data?)record.ToObject(type, Json.Plain)
            : throw new JsonSerializationException($"Expected a record of {type.FullName}, found {name ?? "none"}");
    }
}
