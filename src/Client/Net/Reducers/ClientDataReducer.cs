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
        if (action.Type is not (FluxActions.Type.GetClientData or FluxActions.Type.SetClientData))
        {
            return state;
        }
        if (string.IsNullOrEmpty(action.response))
        {
            // A server that has no settings of a new player yet answers with nothing.
            return action is { Type: FluxActions.Type.GetClientData, IsSucceed: true } && state.data == null ? new() { data = new() } : state;
        }
        // An answer that is no record at all fails here, so that nothing takes the place of what the server keeps.
        var reply = Json.Plain.Read<JObject>(action.response)?.ToObject<ClientData>(Tolerant) ?? new();
        // A reply without settings differs from what it becomes here, so the next check sends the new ones.
        reply.json = Json.Plain.Write(reply);
        if (action.Type == FluxActions.Type.SetClientData)
        {
            // What the player has chosen meanwhile stays, and the next check sends it.
            var isNewer = Json.Shared.Write(state) != $"{action.data}";
            if (isNewer || reply.data == null)
            {
                // A service that only nods has kept what it got.
                state.json = isNewer ? reply.json : Json.Plain.Write(state);
                return state;
            }
        }

        reply.data ??= new();
        return reply;
    }
}
