using System;
using System.Collections;
using Core;
using Engine;
using MobuCore.Singleton;
using UIManagement;

namespace Mobu;

/// <summary>Follows the player's state on the server, and brings him into battles. It stands in the home scene.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.ExistsInScene)]
public partial class MatchMaker : VessaSingleton<MatchMaker>
{
    private const float FirstPollDelay = 1;
    private const string WaitingTag = "wait_check";

    private static bool isLockCheck;

    [NotInTemplate] public RemoteStateData remoteState = RemoteStateData.Unknown;

    private bool fetching;
    private Component pauser;
    private BaseUIView _errorPopup;

    public static string stateType => instance.remoteState.state;

    /// <summary>The player does nothing on the server, as far as was heard.</summary>
    public static bool IsIdle => UnsafeInstance is { fetching: false, remoteState.state: RemoteStateType.idle };

    /// <summary>The player is on his way out of home.</summary>
    public static bool IsLeaving => isLockCheck;

    /// <summary>Some view that waits for its own answer is open.</summary>
    public static bool isPaused() => UnsafeInstance?.pauser is { KeepsRoutines: true };

    /// <summary>Until that view closes, or that component's object is gone or switched off.</summary>
    public static void Pause(Component component)
    {
        Log.Info("Match maker pause");
        if (UnsafeInstance is not { } own)
        {
            return;
        }
        if (own.pauser != component && isPaused())
        {
            Log.Error("Already paused");
        }
        own.pauser = component;
    }

    public static void LockChecking() => isLockCheck = true;

    public static void UnlockChecking() => isLockCheck = false;

    /// <summary>Asks now, without waiting for the next turn.</summary>
    public static void GetMyState() => UnsafeInstance?.Poll();

    /// <summary>Shows a waiting sign until something holds.</summary>
    /// <param name="exit">Ends the wait without a word.</param>
    /// <param name="limit">Seconds for the match maker to appear, and again for the condition.</param>
    public static void WaitForOK(Func<bool> ready, Func<bool> exit, Action then, int limit, Action onTimeOut) =>
        Runner.RunAfterCheck(() => InstanceExists, () => instance.Run(Wait(ready, exit, then, limit, onTimeOut)), timeout: limit, onTimeout: onTimeOut);

    protected override void Enabled()
    {
        TouchInstance();
        isLockCheck = false;
        Run(KeepPolling());
    }

    /// <summary>A battle may take the player along while something else waits.</summary>
    protected override void Disabled()
    {
        if (UIManager.InstanceExists)
        {
            UIManager.HideLoading(WaitingTag);
        }
    }

    private static IEnumerator Wait(Func<bool> ready, Func<bool> exit, Action then, int limit, Action onTimeOut)
    {
        for (var seconds = 0; !ready(); seconds++)
        {
            if (seconds == 0)
            {
                UIManager.ShowLoading(WaitingTag);
            }
            else if (seconds >= limit)
            {
                UIManager.HideLoading(WaitingTag);
                onTimeOut?.Invoke();
                yield break;
            }
            else if (exit())
            {
                UIManager.HideLoading(WaitingTag);
                yield break;
            }
            yield return new WaitSeconds(1);
        }
        UIManager.HideLoading(WaitingTag);
        then();
    }

    private IEnumerator KeepPolling()
    {
        yield return new WaitSeconds(FirstPollDelay);
        while (true)
        {
            if (!isPaused() && !isLockCheck)
            {
                Poll();
            }
            yield return new WaitSeconds(HttpConstants.Current.common.loadStateInterval);
        }
    }

    private void Poll()
    {
        var login = GameServerAPI.LoginState;
        if (fetching || string.IsNullOrEmpty(login?.userID) || string.IsNullOrEmpty(login.accessToken))
        {
            return;
        }
        fetching = true;
        GameServerAPI.Dispatch(FluxActions.GetMyState(), action =>
        {
            if (this.IsMissing())
            {
                return;
            }
            fetching = false;
            if (action.IsSucceed)
            {
                _errorPopup.OrNull()?.Hide();
                remoteState = Json.TryRead<RemoteStateData>(action.response) ?? remoteState;
                OnGotRemoteState(remoteState);
            }
            else if (UIManager.GetTopView(LayerType.Sytem) == null)
            {
                // Whatever stands there already tells the same, or is more urgent.
                _errorPopup = UIManager.ShowMessagePopup(I2L.error, action.error.errorMessage2L);
                _errorPopup.SetOnHidden(_ => _errorPopup = null);
            }
        });
    }
}
