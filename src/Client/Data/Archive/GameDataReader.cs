using System.Collections.Generic;
using System.IO;
using System.Text;
using System.Threading.Tasks;
using Core;
using Newtonsoft.Json;
using ErrorEventArgs = Newtonsoft.Json.Serialization.ErrorEventArgs;

namespace Mobu;

/// <summary>Turns the archive's "game_data.json" into the tables of the data system. Whatever is broken costs only itself.</summary>
public static class GameDataReader
{
    public const string Entry = "game_data.json";

    private static readonly JsonSerializer tolerant = CreateTolerant();

    /// <summary>Reads beside the main thread, since that takes longer than a frame, and then sets the tables.</summary>
    public static async Task LoadAsync(byte[] content, DataSystem system) => Apply(await Task.Run(() => Read(content)), system);

    public static List<Data> Read(byte[] content)
    {
        using var reader = new JsonTextReader(new StreamReader(new MemoryStream(content), Encoding.UTF8));
        var tables = tolerant.Deserialize<List<Data>>(reader) ?? [];
        tables.RemoveAll(table => table == null);
        return tables;
    }

    public static void Apply(List<Data> tables, DataSystem system)
    {
        var overrides = new List<ConfigData>();
        foreach (var data in tables)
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

    private static JsonSerializer CreateTolerant()
    {
        var serializer = Json.CreateShared(GoOn);
        serializer.TypeNameHandling = TypeNameHandling.Auto;
        return serializer;
    }

    private static void GoOn(object sender, ErrorEventArgs error)
    {
        // A configuration that lost one of its conditions would hold when it shouldn't, so it is lost as a whole.
        if (error.CurrentObject is ConfigData or List<IAppCondition> or IAppCondition)
        {
            return;
        }
        Log.Warning("Data", error.ErrorContext.Error.Message);
        error.ErrorContext.Handled = true;
    }
}
