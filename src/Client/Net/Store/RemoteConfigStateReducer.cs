/*
 * Keeps the remote configuration from the latest reply that had one, and moves on to the next
 * address index after a 404.
 */
using Core;

namespace Mobu;

public sealed class RemoteConfigStateReducer() : BaseReducer(StateName, () => new RemoteConfigData())
{
    public static readonly string StateName = NameOf("remote_config");

    public override ResponseData Reduce(ResponseData state, FluxAction action)
    {
        if (action.Type != FluxActions.Type.GetRemoteConfig)
        {
            return state;
        }
        if (action.error?.errorCode == 404)
        {
            // The next request looks in the next folder.
            HttpConstants.RemoteConfigUrlIndex++;
        }
        // When the reply yields no configuration, the previous one stays in use.
        return action.Reply<RemoteConfigData>(Json.Shared) ?? state;
    }
}
