using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>Gets a new access token before the old one ends, or when a service refuses it. One refresh serves everybody who waits.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false, destroyAtScenes: SceneNames.Splash)]
public sealed class TokenRefresher : VessaSingleton<TokenRefresher>
{
    private const int RefreshTokenExpired = 401019;
    private const int RefreshTokenInvalid = 401024;

    private readonly List<Action<bool>> callbacks = [];

    /// <summary>Real seconds since the start, the latest first.</summary>
    private readonly List<double> requestedTimes = [];
    private bool isRefreshing;

    private static Env.RefreshTokenConfig Config => HttpConstants.Current.refreshToken;

    private static bool IsDue => GameServerAPI.LoginState is { userID.Length: > 0, refreshToken.Length: > 0 } login && login.needRefreshToken();

    /// <summary>Calls back once, with whether the login has a new token.</summary>
    public static void RefreshToken(Action<bool> callback) => instance.Ask(callback);

    /// <summary>For what sends a token only once: it may have run out while the computer slept.</summary>
    public static Task RefreshIfDue() => IsDue ? instance.Refresh() : Task.CompletedTask;

    protected override void Start() => Run(Schedule());

    protected override void Destroyed()
    {
        base.Destroyed();
        Answer(false);
    }

    private Task Refresh()
    {
        // For a clock that runs ahead every token is over.
        if (!isRefreshing && requestedTimes.Count > 0 && Time.RealNow - requestedTimes[0] < Config.interval)
        {
            return Task.CompletedTask;
        }
        var refreshed = new TaskCompletionSource();
        Ask(_ => refreshed.SetResult());
        return refreshed.Task;
    }

    private IEnumerator Schedule()
    {
        var interval = Config.interval;
        while (true)
        {
            yield return new WaitRealSeconds(interval);
            if (IsDue)
            {
                Ask(null);
            }
        }
    }

    private void Ask(Action<bool> callback)
    {
        if (callback != null && !callbacks.Contains(callback))
        {
            callbacks.Add(callback);
        }
        if (!isRefreshing)
        {
            isRefreshing = true;
            Run(WaitRefreshToken());
        }
    }

    private IEnumerator WaitRefreshToken()
    {
        var wait = CheckRateLimit(Time.RealNow);
        if (wait > 0)
        {
            yield return new WaitRealSeconds(wait);
        }
        var login = GameServerAPI.LoginState;
        if (string.IsNullOrEmpty(login?.refreshToken) || string.IsNullOrEmpty(login.accessToken))
        {
            Answer(false);
            yield break;
        }
        GameServerAPI.Dispatch(FluxActions.RefreshToken(), OnRefreshed);
    }

    private void OnRefreshed(FluxAction action)
    {
        if (IsLoginOver(action.error) && !string.IsNullOrEmpty(GameServerAPI.LoginState?.userID))
        {
            // The service has ended it already: there is nothing to save, and a logout would only be told the same again.
            (action.next, GameServerAPI.LoginState.accessToken) = (null, null);
            SignalHub.Emit(new LoginLost());
        }
        Answer(action.IsSucceed);
    }

    private static bool IsLoginOver(ErrorMessage error) =>
        error?.errorCode is RefreshTokenExpired or RefreshTokenInvalid
        || error?.errorStatus is ErrorMessage.ERR_REFRESH_TOKEN_EXPIRED or ErrorMessage.ERR_REFRESH_TOKEN_INVALID;

    private void Answer(bool isRefreshed)
    {
        isRefreshing = false;
        var waiting = callbacks.ToArray();
        callbacks.Clear();
        foreach (var callback in waiting)
        {
            CallQueue.Guard(() => callback(isRefreshed));
        }
    }

    /// <returns>Seconds to wait, so that a service that refuses every token is not flooded.</returns>
    private double CheckRateLimit(double now)
    {
        var limits = Config.rateLimits;
        if (limits.Count == 0)
        {
            return 0;
        }
        for (var i = 0; i < requestedTimes.Count; i++)
        {
            var times = i + 2;
            var elapsed = now - requestedTimes[i];
            if (limits.TryGetValue(times, out var seconds) && elapsed < seconds)
            {
                Log.Error(string.Create(CultureInfo.InvariantCulture, $"Rate limited: {times} times in {elapsed:F2}s"));
                return seconds - elapsed;
            }
        }
        requestedTimes.Insert(0, now);
        if (requestedTimes.Count > limits.Keys.Max() + 2)
        {
            requestedTimes.RemoveAt(requestedTimes.Count - 1);
        }
        return 0;
    }
}
