using System;
using System.Collections;
using System.Linq;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The makers' launcher may hand over who plays. That counts once, not again after a logout.</summary>
public class CheckHUBAccessTokenJob : CoroutineJob
{
    private const string Refresh = "-refresh";
    private const string Tag = "hub_token";

    private static bool firstLaunch = true;

    protected override IEnumerator ExecuteCoroutine()
    {
        if (!firstLaunch)
        {
            yield break;
        }
        firstLaunch = false;
        var access = Utils.GetArg("token");
        if (!HttpConstants.Current.common.checkHubTokens || string.IsNullOrEmpty(access))
        {
            yield break;
        }
        var refresh = Utils.GetArg("refresh");
        if (string.IsNullOrEmpty(refresh))
        {
            refresh = Platform.Arguments.FirstOrDefault(argument => argument.StartsWith(Refresh, StringComparison.Ordinal))?[Refresh.Length..];
        }
        UIManager.ShowLoading(Tag);
        var check = GameServerAPI.DispatchAsync(FluxActions.VerifyAccessToken(access));
        yield return check;
        if (check.Result.IsSucceed)
        {
            yield return GameServerAPI.DispatchAsync(FluxActions.OverrideTokens(access, refresh));
            yield return GameServerAPI.DispatchAsync(FluxActions.GetMyProfile());
        }
        UIManager.HideLoading(Tag);
    }
}

/// <summary>Until the saved login is back.</summary>
public class WaitForInitGameServerAPIJob : CoroutineJob
{
    protected override IEnumerator ExecuteCoroutine()
    {
        yield return new WaitUntil(() => GameServerAPI.instance.isBeforeLoginLoaded);
    }
}

/// <summary>Begins a login, and waits until somebody is logged in.</summary>
public class AutoLoginJob(Action function, Func<bool> isCompleted) : CoroutineJob
{
    protected override IEnumerator ExecuteCoroutine()
    {
        function?.Invoke();
        yield return new WaitUntil(isCompleted);
    }
}

/// <summary>The newer client of the game API, for the player who is logged in.</summary>
public class InitAPIService : Job
{
    public override float Weight => 0;

    protected override void Execute() => GameAPIService.Start();
}
