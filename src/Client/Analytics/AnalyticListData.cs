/*
 * Keeps the queue of unsent events as one JSON file in the data folder, so that a restart goes on
 * where the last run ended. LoadFromDevice builds the list, its owner changes it in memory, and
 * SaveToDevice writes it whole. Copy gives a save on another thread a list of its own.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Core;
using Engine;
using Mobu;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;
using Newtonsoft.Json.Linq;

namespace Analytic;

public class AnalyticEvent
{
    public EventTypes type;
    public JObject data;
}

/// <summary>The events that the collector doesn't have yet, oldest first. They outlive the program.</summary>
public class AnalyticListData
{
    public static readonly string analyticListData = "analytic_data.json";

    /// <summary>
    /// Requests use these settings too. Event types are written by name, such as "track", and text
    /// that looks like an ISO date stays text when it is read back.
    /// </summary>
    internal static readonly JsonSerializerSettings serializerSettings = new()
    {
        NullValueHandling = NullValueHandling.Ignore,
        DateParseHandling = DateParseHandling.None,
        Converters = [new StringEnumConverter()],
    };

    public string savePath = analyticListData;
    public List<AnalyticEvent> listEventDatas = [];

    private static string FilePath => Path.Combine(DataStorageUtils.DataFolder, analyticListData);

    /// <summary>
    /// A file that is missing, unreadable or not valid JSON gives an empty list, so a first start
    /// needs no case of its own.
    /// </summary>
    public static AnalyticListData LoadFromDevice()
    {
        try
        {
            var stored = JsonConvert.DeserializeObject<AnalyticListData>(File.ReadAllText(FilePath), serializerSettings);
            if (stored?.listEventDatas != null)
            {
                stored.listEventDatas = stored.listEventDatas.Where(stored => stored?.data != null).ToList();
                return stored;
            }
        }
        catch (System.Exception exception) when (exception is IOException or System.UnauthorizedAccessException or JsonException)
        {
        }
        return new();
    }

    /// <summary>Stays as it is while more events come.</summary>
    public AnalyticListData Copy() => new() { savePath = savePath, listEventDatas = [.. listEventDatas] };

    /// <summary>What can't be written waits in memory.</summary>
    public void SaveToDevice()
    {
        try
        {
            // They name the device, which lets a guest in.
            AtomicFile.Write(FilePath, JsonConvert.SerializeObject(this, serializerSettings), isPrivate: true);
        }
        catch (System.Exception exception) when (exception is IOException or System.UnauthorizedAccessException)
        {
            EngineLog.Exception(exception, "Statistics can't be kept");
        }
    }
}
