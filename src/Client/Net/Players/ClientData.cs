using System;
using Core;
using Engine;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>
/// What the client remembers of a player on every machine: the server keeps it and does not read it. Screens change it in place and
/// then ask for a save.
/// </summary>
public class ClientData : ResponseData
{
    private const float RepeatDelay = 10;

    private static Routine repeating;

    [JsonProperty("setting")]
    public Data data;

    /// <summary>The text of this record as it came, to see later whether something was changed.</summary>
    [JsonIgnore]
    public string json;

    // Null while nothing was loaded.
    public static CommonData CommonData => GameServerAPI.ClientData?.data?.common;
    public static ProgressionData Progression => GameServerAPI.ClientData?.data?.progression;
    public static DelegationData Delegation => GameServerAPI.ClientData?.data?.delegation;

    /// <summary>
    /// Sends it when something has changed. Before it is loaded, and after a login has ended, there is nothing that may replace what
    /// the server keeps.
    /// </summary>
    public static void CheckSave()
    {
        if (GameServerAPI.ClientData is { data: not null } own && Json.Shared.Write(own) != own.json)
        {
            Save();
        }
    }

    public static void Save(Action<FluxAction> callback = null) => GameServerAPI.Dispatch(FluxActions.SetClientData(GameServerAPI.ClientData), saved =>
    {
        callback?.Invoke(saved);
        if (saved.IsSucceed)
        {
            // A choice that was taken back before this answer came looked as if there had been none.
            CheckSave();
        }
        else if (!saved.error.isRefusal())
        {
            // Nobody knows which settings the server has now.
            GameServerAPI.ClientData.json = null;
            repeating?.Stop();
            repeating = Runner.RunAfterSeconds(RepeatDelay, CheckSave);
        }
    });

    public class Data
    {
        public CommonData common = new();
        public ProgressionData progression = new();
        public DelegationData delegation = new();
    }
}

public class ProgressionData
{
    /// <summary>1 while the first tutorial is still to come, 2 after it.</summary>
    public int tutorial = 1;
}
