using System;
using System.Collections.Generic;
using System.IO;
using System.Text;
using Core;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using ErrorEventArgs = Newtonsoft.Json.Serialization.ErrorEventArgs;

namespace Mobu;

/// <summary>Turns the archive's "game_data.json" into the tables of the data system. Whatever is broken costs only itself.</summary>
public static class GameDataReader
{
    public const string Entry = "game_data.json";

    private static readonly JsonSerializer tolerant = Json.CreateShared(GoOn);

    public static void Apply(byte[] content, DataSystem system)
    {
        var overrides = new List<ConfigData>();
        foreach (var data in Read(content))
        {
            if (data is ConfigData { IsOverride: true } config)
            {
                overrides.Add(config);
            }
            else
            {
                system.Set(data);
            }
        }
        foreach (var config in overrides)
        {
            if (config.IsValid())
            {
                Log.Info("DataSystem", "Override data config: " + config.GetType().Name);
                system.Set(config);
            }
            else
            {
                system.Get<InvalidConfigDataList>().configs.Add(config);
            }
        }
    }

    public static IEnumerable<Data> Read(byte[] content)
    {
        using var reader = new JsonTextReader(new StreamReader(new MemoryStream(content), Encoding.UTF8)) { DateParseHandling = DateParseHandling.None };
        reader.Read();
        while (reader.Read() && reader.TokenType != JsonToken.EndArray)
        {
            if (ReadOne(JToken.Load(reader)) is { } data)
            {
                yield return data;
            }
        }
    }

    private static Data ReadOne(JToken element)
    {
        try
        {
            var type = JsonTypeBinder.Instance.BindToType(null, (string)element["$type"] ?? "");
            // A configuration that lost one of its conditions would hold when it shouldn't.
            var isConfiguration = typeof(ConfigData).IsAssignableFrom(type);
            return (Data)element.ToObject(type, isConfiguration ? Json.Shared : tolerant);
        }
        catch (Exception exception)
        {
            Log.Warning("Data", exception.Message);
            return null;
        }
    }

    private static void GoOn(object sender, ErrorEventArgs error)
    {
        Log.Warning("Data", error.ErrorContext.Error.Message);
        error.ErrorContext.Handled = true;
    }
}
