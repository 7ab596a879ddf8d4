/*
 * Builds the home screen, keeps its data fresh and shows the player's team standing in the
 * background. Start sends the first requests and loads the background; until that is there,
 * RequestShowMainTeam does nothing. After that, changes of the teams, the client data or the main
 * team lead through RequestShowMainTeam to InitMainTeamData, which fills the views. Update repeats
 * the requests at configured intervals, with fetch times that are static and so outlast a single
 * view. OnShown renews what can change between visits: esport mode, news, the avatar and some
 * buttons.
 */
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;
using Mobu.Notice;
using Mobu.Toast.Core;
using UIManagement;

namespace Mobu;

/// <summary>Home: the player's team in its world, and the ways to everything else.</summary>
public partial class HomeCentreView : BaseUIView
{
    public override Opening Opening => new(LayerType.Panel);

    private const int PageSize = 100;

    /// <summary>
    /// Now minus negative infinity is infinite, so any finite interval counts as over and the next
    /// Update sends the request.
    /// </summary>
    private static double lastTimeLoadFriends = double.NegativeInfinity;
    private static double lastTimeLoadMails = double.NegativeInfinity;
    /// <summary>
    /// Below zero means that the interval hasn't begun yet; see Update.
    /// </summary>
    private static double lastTimeLoadBlessings = -1;
    private static bool _sFirstLoadAsset;

    public Transform backgroundParent;
    public List<MobuView> mobuViews = [];
    public Button btnPlay;

    /// <summary>The choice between the ways to play.</summary>
    public ExpandGroup panelPlay;
    public Button btnCrafting;
    public Button btnInventory;
    public Button buttonNews;
    public Button btnLevelProgression;
    public Button buttonAppDotMobu;
    public List<SceneObject> esportStuffs = [];

    /// <summary>On the way to the teams.</summary>
    [InTemplate] private NoticeBubble_ButtonMobu _noticeButtonMobu;

    /// <summary>
    /// Null until PlaceBackground has finished, which is what holds back RequestShowMainTeam.
    /// </summary>
    private HomeBGPositions _homeBGPositions;
    private FunnyMobusController _idles;
    private MobuTeamFiguresDetail _details;

    /// <summary>The world is there, and the team in it.</summary>
    public bool IsStanding => !_homeBGPositions.IsMissing() && mobuViews.TrueForAll(view => !view.Owner.Active || !view.renderer.IsLoading);

    /// <summary>The next home screen asks for friends and mails at once.</summary>
    public static void CleanFetchTimes() => lastTimeLoadFriends = lastTimeLoadMails = double.NegativeInfinity;

    public static void RequestReloadFriendData()
    {
        // Stamped on sending, not on the answer, or Update would send again in every frame until
        // the answer came. A failed request therefore also waits a full interval.
        lastTimeLoadFriends = Time.RealNow;
        GameServerAPI.Dispatch(FluxActions.GetFriends(0, PageSize));
        GameServerAPI.Dispatch(FluxActions.GetFriendsWithState(0, PageSize));
    }

    public static void RequestReloadMailsData()
    {
        lastTimeLoadMails = Time.RealNow;
        GameServerAPI.Dispatch(FluxActions.GetMails(0, PageSize));
    }

    protected override void Created()
    {
        GameServerAPI.On<TeamsData>(this, (_, _) => RequestShowMainTeam());
        GameServerAPI.On<ClientData>(this, OnClientDataChanged);
        CommonData.OnMainTeamChange.Add(this, _ => RequestShowMainTeam());
        // Closed at first; ShowPlayPopup opens it.
        panelPlay.SafeActive(false);
        btnLevelProgression.SafeActive(false);
    }

    protected override void Start()
    {
        RequestReloadFriendData();
        BelongingsKeeper.instance.Renew(Belongings.Blocked).Watch();
        RequestReloadMailsData();
        PlaceBackground();
        ToastManager.Unlock();
        RequestRoguelikeLevel();
    }

    protected override void OnShown()
    {
        SetupEsport();
        CheckNews();
        Run(CheckExpiredAvatar());
        buttonAppDotMobu.SafeActive(HttpConstants.Current.appDotMobu.enable);
        btnLevelProgression.SafeActive(HttpConstants.Current.common.enableLevelProgression);
        JugglingConfirmPopup.TryToShow(null);
    }

    protected override void Update()
    {
        var (now, common) = (Time.RealNow, HttpConstants.Current.common);
        if (now - lastTimeLoadFriends >= common.loadFriendsInterval)
        {
            RequestReloadFriendData();
        }
        if (now - lastTimeLoadMails >= common.loadMailsInterval)
        {
            RequestReloadMailsData();
        }
        // The first pass only notes the time and loads nothing. With an interval of 60, a first
        // pass at 10 stores 10, and the first load comes at 70.
        if (common.enableBlessings && (lastTimeLoadBlessings < 0 || now - lastTimeLoadBlessings >= common.loadBlessingsInterval))
        {
            var isFirst = lastTimeLoadBlessings < 0;
            lastTimeLoadBlessings = now;
            if (!isFirst)
            {
                new LoadBlessingData().Start();
            }
        }
        // Static, so the pictures are requested once for all home views together. The flag is set
        // first, so that an exception in PreloadAsset isn't repeated in every frame.
        if (!_sFirstLoadAsset)
        {
            _sFirstLoadAsset = true;
            PreloadAsset();
        }
    }

    /// <summary>The pictures that each shop opens with.</summary>
    private static void PreloadAsset() => Locators.AssetDB.PreDownloadAssets(ShopService.instance.shopsData.Items
        .SelectMany(shop => shop.tabs.FirstOrDefault()?.products ?? [])
        .Where(product => !string.IsNullOrEmpty(product.image))
        .Select(product => Path.ChangeExtension(product.image, null)));

    private void OnClientDataChanged(ClientData old, ClientData now)
    {
        if (now == null)
        {
            return;
        }
        // The team is placed again only if the old data had no common part or another CurrentTeam.
        // From team 2 to team 2 only the esport state is refreshed.
        if (old?.data?.common is not { } before || before.CurrentTeam != now.data?.common?.CurrentTeam)
        {
            RequestShowMainTeam();
        }
        SetupEsport();
    }

    private async void PlaceBackground()
    {
        var template = await Locators.AssetDB.GetAsync<SceneObject>(Locators.DataSystem.Get<HomeBGMusicConfig>().bg);
        // The view may have been destroyed during the wait, and then has no parent left to copy
        // into.
        if (template != null && !this.IsMissing())
        {
            _homeBGPositions = template.Copy(backgroundParent.Owner).Get<HomeBGPositions>();
            // Earlier requests returned early for want of positions, so the team is asked for here
            // once more.
            RequestShowMainTeam();
        }
    }

    private void RequestShowMainTeam()
    {
        // InitMainTeamData reads a position for each view by index, so there must be at least as
        // many positions as views. Returning is enough: the background, new teams or a change of
        // main team call this again.
        if (_homeBGPositions.IsMissing() || _homeBGPositions.positions.Count < mobuViews.Count || GameServerAPI.TeamsState is not { } teams)
        {
            return;
        }
        var team = teams.Items.FirstOrDefault(entry => entry.id == ClientData.CommonData?.CurrentTeam);
        // When CurrentTeam matches no team, the active team id is tried, with 0 standing in for
        // missing data. If that finds nothing either, team stays null and all the views are
        // hidden.
        if (team == null && teams.Find(ClientData.CommonData?.GetActiveTeamId() ?? 0) is { } first)
        {
            team = first;
            ClientData.CheckSave();
        }
        InitMainTeamData(team);
    }

    private void InitMainTeamData(TeamData team)
    {
        // Sorted before the loop, because the index of a fighter decides its view and its place.
        team?.SortMembers();
        for (var i = 0; i < mobuViews.Count; i++)
        {
            var view = mobuViews[i];
            view.Transform.SetParent(_homeBGPositions.positions[i], keepWorldPlace: false);
            // Null for a missing team, an empty slot or an index past the end: with two fighters
            // and three views, the third view is hidden.
            var member = team?.fighters.ElementAtOrDefault(i);
            view.SafeActive(member != null);
            if (member != null)
            {
                member.RenewOwnership();
                view.Setup(member);
            }
        }
        _noticeButtonMobu.SetData(team?.id ?? 0, team?.fighters.Select(member => member.Id) ?? []);
        (_details ??= Owner.GetOrAdd<MobuTeamFiguresDetail>()).Setup(mobuViews.ConvertAll(view => view.renderer), team);
        (_idles ??= Owner.GetOrAdd<FunnyMobusController>()).Setup(mobuViews.Select(view => view.Pexil).ToList());
    }

    private void SetupEsport()
    {
        // Missing CommonData counts as not esport, so the normal buttons stay.
        var isEsport = ClientData.CommonData is { IsEsportMode: true };
        btnPlay.SafeActive(!isEsport);
        btnCrafting.SafeActive(!isEsport);
        btnInventory.SafeActive(!isEsport);
        esportStuffs.ForEach(stuff => stuff.SafeActive(isEsport));
    }

    private void CheckNews()
    {
        // Shows the button from the items already at hand; the callback of Fetch checks again once
        // there may be new ones.
        CheckAlertNews();
        if (!NewsService.FeatureAvailable)
        {
            return;
        }
        NewsService.instance.Fetch(() =>
        {
            // The answer can come after the view is gone, and its button with it.
            if (this.IsMissing())
            {
                return;
            }
            CheckAlertNews();
            // While a tutorial is due, unread news doesn't open by itself; the button still leads
            // there.
            if (NewsService.instance.HasUnread && !Tutorial.TutorialManager.IsDue)
            {
                HomeJobSystem.AddJob(HomeBoostrap.JobShowNews(), HomeJobPriority.Last, onePerPriority: true);
            }
        });
    }

    private void CheckAlertNews() => buttonNews.SafeActive(NewsService.instance.Items.Count > 0);

    /// <summary>An avatar or border whose time is over gives way to one that the player may wear.</summary>
    private static IEnumerator CheckExpiredAvatar()
    {
        yield return null;
        var profile = GameServerAPI.ProfileState;
        var avatar = profile.avatarInfo;
        var border = profile.borderInfo;
        // Null means nothing to change: either the avatar is still valid, or no listed one may be
        // worn. Otherwise the first wearable one in the list is taken.
        var newAvatar = IsExpired(avatar) ? Locators.DataSystem.Get<AvatarInfos>().Items.FirstOrDefault(CanWear) : null;
        var newBorder = IsExpired(border) ? Locators.DataSystem.Get<BorderInfos>().Items.FirstOrDefault(CanWear) : null;
        // The request carries both ids, so the part that is still valid is sent along unchanged.
        // With only the border expired, it holds the old avatar and the new border. If either part
        // has neither an old nor a new value, nothing is sent.
        if ((newAvatar != null || newBorder != null) && (newAvatar ?? avatar) is { } wornAvatar && (newBorder ?? border) is { } wornBorder)
        {
            GameServerAPI.Dispatch(FluxActions.UpdateAvatar($"{wornAvatar.itemId};{wornBorder.itemId}"));
        }

        // Wearing nothing counts as expired, but a worn thing whose Item() is null doesn't.
        static bool IsExpired(IItemRef worn) => worn == null || worn.Item()?.IsExpired() == true;

        static bool CanWear(ICosmetic item) => item.CanUse() && !IsExpired(item);
    }
}
