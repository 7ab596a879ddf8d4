using Core;

namespace Mobu;

public sealed class ClientDataReducer : TheReducer<ClientData>
{
    protected override ClientData Reduce(ClientData state, FluxAction action)
    {
        if (action.Type is not (FluxActions.Type.GetClientData or FluxActions.Type.SetClientData) || string.IsNullOrEmpty(action.response))
        {
            return state;
        }
        var reply = Json.Plain.Read<ClientData>(action.response) ?? new();
        // A reply without settings differs from what it becomes here, so the next check sends the new ones.
        reply.json = Json.Plain.Write(reply);
        reply.data ??= new();
        return reply;
    }
}
