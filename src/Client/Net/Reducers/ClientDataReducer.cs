using Core;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mobu;

public sealed class ClientDataReducer : TheReducer<ClientData>
{
    /// <summary>A value that doesn't fit costs only itself: there the player has what a new one has.</summary>
    private static readonly JsonSerializer Tolerant = Json.CreateShared((_, error) =>
    {
        Log.Warning("Settings", error.ErrorContext.Error.Message);
        error.ErrorContext.Handled = true;
    });

    protected override ClientData Reduce(ClientData state, FluxAction action)
    {
        if (!action.IsSucceed)
        {
            return state;
        }
        switch (action.Type)
        {
            case FluxActions.Type.SetClientData:
                // The server has what it was sent, even if it only nods. What the player has chosen meanwhile stays.
                state.json = $"{action.data}";
                if (Json.Shared.Write(state) == state.json && Read(action) is { data: not null } kept)
                {
                    return kept;
                }
                state.forceChanges = true;
                return state;
            // A server that has no settings of a new player yet answers with nothing.
            case FluxActions.Type.GetClientData when state.data == null || !string.IsNullOrEmpty(action.response):
                var loaded = Read(action);
                loaded.data ??= new();
                return loaded;
            default:
                return state;
        }
    }

    /// <summary>An answer that is no record at all fails here, so that nothing takes the place of what the server keeps.</summary>
    private static ClientData Read(FluxAction action)
    {
        var record = action.Reply<JObject>(Json.Plain)?.ToObject<ClientData>(Tolerant) ?? new();
        // One without settings differs from what it becomes, so the next check sends the new ones.
        record.json = Json.Shared.Write(record);
        return record;
    }
}
