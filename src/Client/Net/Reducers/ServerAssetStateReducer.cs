/*
 * Keeps a list of the files that the server offers, one for each type, and restores it from saved
 * data. The reducer relies on ServerAssetInfo being equal by type alone.
 */
using System.Collections.Generic;
using System.Linq;
using Core;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>A file that the server offers.</summary>
public class ServerAssetInfo
{
    public string type;

    [JsonProperty("downloadUrl")]
    public string url;
    public string checksum;
    public string version;

    /// <summary>
    /// Version and checksum don't count, so Distinct takes two versions of one type as the same
    /// file.
    /// </summary>
    public override bool Equals(object other) => other is ServerAssetInfo info && info.type == type;

    public override int GetHashCode() => type?.GetHashCode() ?? 0;
}

public class ServerAssetData : ResponseData
{
    [JsonProperty("_items")]
    public List<ServerAssetInfo> items = [];

    /// <summary>
    /// Null if no file of this type is known.
    /// </summary>
    public ServerAssetInfo GetInfo(string type) => items.Find(info => info.type == type);
}

/// <summary>Keeps the newest file of each type.</summary>
public sealed class ServerAssetStateReducer : TheReducer<ServerAssetData>
{
    protected override ServerAssetData Reduce(ServerAssetData state, FluxAction action)
    {
        switch (action.Type)
        {
            case FluxActions.Type.RestoreData:
                return Restored<ServerAssetData>(action) ?? state;
            case FluxActions.Type.CheckServerAssetVersion when action.Reply<ServerAssetData>(Json.Plain) is { } reply:
                // The reply stands first because Distinct keeps the first of equals: map 2 from
                // the reply beats map 1 in the state, while a sound file only in the state stays.
                reply.items = (reply.items ?? []).Concat(state.items).Distinct().ToList();
                return reply;
            default:
                return state;
        }
    }
}
