using System.Collections;
using System.Linq;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>What opens by itself when the player comes home, and what other parts of the game queue for home.</summary>
public partial class HomeBoostrap
{
    private const float ViewDelay = .5f;

    /// <summary>The notice about lent creatures comes once in a run; a push message asks for it again.</summary>
    public static bool checkDelegatingUnequipRC { get; set; }

    public static long LastTimeShowBlessings
    {
        get => Markers.lastShownBlessingDay;
        set
        {
            Markers.lastShownBlessingDay = value;
            Markers.MarkDirty();
        }
    }

    private static bool IsElsewhere => UIManager.GetTopView(LayerType.Panel) is not (null or HomeCentreView);

    private static bool HasPopup => UIManager.GetTopView(LayerType.Popup) != null;

    private static UserFeatureMarkerData Markers => Locators.DataSystem.Get<UserFeatureMarkerData>();

    public static void JobShowHomeCenter() => UIManager.Open(UINames.Home.HomeCentre);

    /// <summary>A running battle takes the player along. What had opened just before would count as seen, and a question would stay.</summary>
    public static IEnumerator JobHearOfBattles()
    {
        var latest = Time.RealNow + IdleWait;
        yield return new WaitUntil(() => MatchMaker.IsIdle || Time.RealNow > latest);
    }

    /// <summary>Once a day, while there is something to take.</summary>
    public static IEnumerator JobShowDailyReward()
    {
        if (HttpConstants.Current.featureSetting.IsHidden(FeatureInfo.FeatureDailyReward))
        {
            yield break;
        }
        yield return new PreloadDailyEventDataJob().StartAndWait();
        yield return DailyEventService.GetUserDataDaily();
        if (DailyEventService.GetDailyEventAvailable() == null || IsToday(Markers.lastShownDailyReward))
        {
            yield break;
        }
        if (IsElsewhere)
        {
            Runner.StartCoroutine(QueueAtHome(JobShowDailyReward, HomeJobPriority.ShowDailyReward));
            yield break;
        }
        var isHidden = false;
        UIManager.Open(UINames.Home.DailyReward, onHidden: _ => isHidden = true);
        Markers.lastShownDailyReward = Time.UtcNow.ToUnixTimeS();
        Markers.MarkDirty();
        while (!isHidden)
        {
            // What the player takes there is shown there.
            yield return HomeJobSystem.RunNext(HomeJobPriority.ShowRewards);
        }
    }

    /// <summary>Once a day.</summary>
    public static IEnumerator JobShowBlessings()
    {
        if (!HttpConstants.Current.common.enableBlessings || IsToday(LastTimeShowBlessings) || !BlessingService.shouldShowButton)
        {
            yield break;
        }
        if (IsElsewhere)
        {
            Runner.StartCoroutine(QueueAtHome(JobShowBlessings, HomeJobPriority.ShowBlessings));
        }
        else
        {
            UIManager.Open(UINames.Home.Blessings);
            LastTimeShowBlessings = Time.UtcNow.ToUnixTimeS();
        }
    }

    /// <summary>The day's gifts come before them.</summary>
    public static IEnumerator JobShowNews()
    {
        if (IsElsewhere || HasPopup)
        {
            Runner.StartCoroutine(QueueAtHome(JobShowNews, HomeJobPriority.Last));
        }
        else if (UIManager.GetCurrentView() is HomeCentreView home && NewsService.instance.HasUnread)
        {
            home.OnNewsClicked();
        }
        yield break;
    }

    /// <summary>At some times all runes and charms come off, once for each player.</summary>
    public static IEnumerator JobUnequipAllRuneCharm()
    {
        var config = HttpConstants.Current.unequipAllConfig.GetActiveConfig();
        if (config == null || ClientData.CommonData.hasRunUnequipAllIds.Contains(config.id))
        {
            yield break;
        }
        // The store follows the answers. Where one fails, the next visit of home tries again.
        var actions = GameServerAPI.MobuConfigs.Items.Select(equipped =>
        {
            var bare = Json.Copy(equipped);
            bare.runes.Clear();
            bare.charmPoints.Clear();
            return FluxActions.UpsertMobuConfig(bare.mobuType, bare.mobuID, bare);
        }).ToArray();
        UIManager.ShowLoading();
        var sending = GameServerAPI.DispatchListAsync(actions);
        yield return sending;
        UIManager.HideLoading();
        if (!sending.Result)
        {
            yield break;
        }
        ClientData.CommonData.hasRunUnequipAllIds.Add(config.id);
        ClientData.Save(null);
        var hasPath = !string.IsNullOrEmpty(config.actionBtnPath);
        UIManager.ShowConfirmPopup(I2L.SafeGet(config.title), I2L.SafeGet(config.content), true,
            hasPath ? I2L.SafeGet(config.actionBtnText, I2L.ok) : "", "", isConfirmed =>
            {
                if (isConfirmed && hasPath)
                {
                    Main.GoToFeaturePath(config.actionBtnPath);
                }
            });
    }

    /// <summary>Tells which borrowed creatures have changed and so lost their runes and charms.</summary>
    public static IEnumerator JobShowDelegatingMobuUnequipRuneCharm()
    {
        var mobus = ClientData.Delegation?.GetWarningButNotNotifyMobus() ?? [];
        if (mobus.Count == 0)
        {
            yield break;
        }
        ClientData.Delegation.MarkAllAsNotified();
        ClientData.Save(null);
        bool? showsList = null;
        UIManager.ShowConfirmPopup(I2L.SafeGet("delegation_rc_remove_title"), I2L.SafeGet("delegation_rc_remove_desc"), true,
            I2L.SafeGet("delegation_rc_remove_view_list"), "", isConfirmed => showsList = isConfirmed);
        yield return new WaitUntil(() => showsList != null);
        if (showsList == true)
        {
            var isHidden = false;
            var list = new MyMobusView.ViewData { onSelectMobu = MobuProfileView.OpenFrom };
            list.filter.EnsureRule<MobuFilterByListMobus>().mobus = mobus;
            UIManager.Open(UINames.Home.MyMobus, list, _ => isHidden = true);
            yield return new WaitUntil(() => isHidden);
        }
    }

    public static IEnumerator ShowView(string viewName, object theInitData)
    {
        UIManager.Open(viewName, theInitData);
        yield return new WaitSeconds(ViewDelay);
    }

    /// <summary>Who is busy with something else isn't held up there, but meets it at home again. Other jobs get their turn meanwhile.</summary>
    private static IEnumerator QueueAtHome(System.Func<IEnumerator> job, HomeJobPriority priority)
    {
        yield return new WaitUntil(() => !IsElsewhere && !HasPopup && !Tutorial.TutorialManager.isPlaying);
        HomeJobSystem.AddJob(job(), priority, onePerPriority: true);
    }

    private static bool IsToday(long time) => DateTimeExtension.FromUnixTimeS(time).Date == Time.UtcNow.Date;
}
