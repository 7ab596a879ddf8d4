/*
 * Keeps what the server last reported about the player in remoteState. GetMyState asks once,
 * unless a request is still under way, the pausing component's object is active or the login is
 * incomplete. An empty answer, or one that reads as null, leaves the old state in place.
 */
using Core;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>Follows the player's state on the server. It stands in the home scene.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.ExistsInScene)]
public partial class MatchMaker : VessaSingleton<MatchMaker>
{
    private bool fetching;
    private Component pauser;

    public RemoteStateData remoteState = RemoteStateData.Unknown;

    public static void GetMyState() => UnsafeInstance?.Poll();

    /// <summary>Until that component's object is gone or switched off.</summary>
    public static void Pause(Component component)
    {
        Log.Info("Match maker pause");
        if (UnsafeInstance is { } own)
        {
            // There is room for one pauser, so a later call replaces the earlier one.
            own.pauser = component;
        }
    }

    private void Poll()
    {
        var login = GameServerAPI.LoginState;
        if (fetching || pauser.OrNull() is { Owner.ActiveInHierarchy: true } || string.IsNullOrEmpty(login.userID) || string.IsNullOrEmpty(login.accessToken))
        {
            return;
        }
        // Set before the dispatch, or an answer that came at once would clear it too early and
        // block later polls.
        fetching = true;
        GameServerAPI.Dispatch(FluxActions.GetMyState(), action =>
        {
            fetching = false;
            if (!string.IsNullOrEmpty(action.response))
            {
                remoteState = Json.Shared.Read<RemoteStateData>(action.response) ?? remoteState;
            }
        });
    }
}
