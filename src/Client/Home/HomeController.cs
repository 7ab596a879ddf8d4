using System;
using System.Collections;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Looks after home while the player is there: addresses that were called, the configuration, and the way out.</summary>
public partial class HomeController : Component, IBaseLauncher
{
    private const float RetryDelay = 30;

    private static DateTime _today;

    private bool _hasShowUpdate;
    private bool _isFetchingRemoteConfig;

    public bool enabled
    {
        get => IsEnabled;
        set => IsEnabled = value;
    }

    public string name => Owner.Name;

    /// <summary>Logs the player out and starts anew.</summary>
    public static void Logout(Action callback = null)
    {
        SignalHub.Emit(new UserLogoutSignal { userId = GameServerAPI.LoginState.userID });
        CleanBeforeLogout();
        UIManager.ShowLoading("logout");
        GameServerAPI.instance.Logout(() =>
        {
            UIManager.HideLoading("logout");
            ForceToSplashScreen(CleanAfterLogout);
            callback?.Invoke();
        });
    }

    /// <summary>A guest has become an account.</summary>
    public static void AfterLinkAccount()
    {
        SignalHub.Emit(new AccountLinkSignal());
        StartAnew();
    }

    public static void AfterRegisterAccount(FluxActions.Type method)
    {
        SignalHub.Emit(new UserRegisterSignal(GameServerAPI.LoginState.userID, method));
        StartAnew();
    }

    public static void ForceToSplashScreen(Action onComplete) => Main.LoadScene("Splash", onComplete);

    protected override void Start()
    {
        BattleConnector.instance.Disconnect();
        BattleConnector.instance.onRetryConfirm = OnRetryConnectConfirm;
        this.RegisterHomeListener(HomeEventID.CursorChange, static cursor => CursorManager.instance?.OnCursorChange(cursor));
    }

    protected override void Update()
    {
        if (Input.Control && Input.IsPressed(Key.F))
        {
            UIManager.Open(UINames.Home.DirectConnectPlayers);
        }
        if (Main.deepLinks.TryDequeue(out var link))
        {
            // Whoever goes on to the next match is asked when he is back from it.
            HomeJobSystem.AddJob(() => Follow(link), HomeJobPriority.Last);
        }
        if (Time.UtcNow.Date is var today && today != _today)
        {
            if (_today != default)
            {
                // Who goes into a battle meanwhile comes back to the new day all the same.
                Runner.StartCoroutine(StartDay());
            }
            _today = today;
        }
    }

    /// <summary>
    /// Midnight brings new missions and gifts, and home's marks tell of them. Creatures can learn anew. With a season go the runes
    /// and charms that they wear from it, and the rewards of its ranks.
    /// </summary>
    private static IEnumerator StartDay()
    {
        yield return MobusLoader.LoadAllMobuConfigs();
        yield return MobusLoader.LoadAllKavriMobus();
        yield return new FetchStartUserData().StartAsync();
        yield return GameServerAPI.DispatchAsync(FluxActions.GetPlayerStats());
        yield return new GetMissionListJob().StartAsync();
        yield return InitMobuCheckinJob.LoadEvents();
        yield return new PreloadDailyEventDataJob().StartAndWait();
        yield return DailyEventService.GetUserDataDaily();
        ShopService.instance.ForgetYesterday();
        yield return new PreloadShopDataJob().StartAndWait();
        SignalHub.Emit(new DayStartSignal());
    }

    protected override void LateUpdate()
    {
        if (!_isFetchingRemoteConfig && Time.UtcNow.ToUnixTimeMS() - FetchRemoteConfigJob.lastCheckRemoteConfigMS > HttpConstants.Current.updateInterval)
        {
            _isFetchingRemoteConfig = true;
            Run(RefreshConfiguration());
            CheckForNewContent().Watch();
        }
    }

    private static void StartAnew()
    {
        CleanBeforeLogout();
        ForceToSplashScreen(CleanAfterLogout);
    }

    private static void CleanBeforeLogout()
    {
        // A question on behalf of somebody who is leaving would only bring an error.
        MatchMaker.LockChecking();
        BattleConnector.instance.Disconnect();
        StageManager.instance.ClearAllStage();
        StageManager.instance.PushStage(new HomeStage());
    }

    private static void CleanAfterLogout()
    {
        HomeCentreView.CleanFetchTimes();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }

    private IEnumerator RefreshConfiguration()
    {
        var last = FetchRemoteConfigJob.lastCheckRemoteConfigMS;
        yield return new FetchRemoteConfigJob().StartAndWait();
        if (FetchRemoteConfigJob.lastCheckRemoteConfigMS == last)
        {
            // A service in trouble is not asked again in every frame.
            yield return new WaitRealSeconds(RetryDelay);
        }
        var config = GameServerAPI.RemoteConfigData;
        var needsUpdate = config?.GetCurrentVersionData() is { } version && GlobalFlags.ShouldUpdateToVersion(version.rver);
        if (config?.qj is { isInMaintenance: true } || needsUpdate)
        {
            if (needsUpdate)
            {
                Log.Error("Update Client Version > Reload Splash");
            }
            ForceToSplashScreen(null);
        }
        _isFetchingRemoteConfig = false;
    }

    private async Task CheckForNewContent()
    {
        if (!HttpConstants.Current.home.checkAddressableAtHome || _hasShowUpdate)
        {
            return;
        }
        var assets = Locator<AddressableSystem>.Instance;
        var found = await Task.WhenAll(assets.CheckForUpdateAsync(), Locator<IRemoteDataSystem>.Instance.CheckForUpdateAsync());
        var hasUpdate = found.Contains(true) || Locators.DataSystem.Get<InvalidConfigDataList>().configs.Exists(config => config.IsValid());
        Log.Info($"Check new assets - has update? [{hasUpdate}]");
        if (!hasUpdate || this.IsMissing())
        {
            return;
        }
        _hasShowUpdate = true;
        UIManager.ShowMessagePopup(I2L.notice, I2L.notice_restart_to_apply, true, async () =>
        {
            if (assets.HasUpdate)
            {
                await assets.UpdateCatalogAsync();
            }
            ForceToSplashScreen(null);
        });
    }
}
