/*
 * Turns clicks on home's buttons, and calls from tutorials, into opened views, matches or popups.
 * The play button either goes straight to PvP or passes the checks of ShowPlayPopup, which opens
 * panelPlay; the two choices there close the panel again before they lead on. Most other handlers
 * just open a view, through HomeCentreUtils or UIManager. The panel and the news button are shared
 * with the rest of this class, which sets their first state.
 */
using System.Globalization;
using Core;
using Engine;
using Mobu.Tutorial;
using UIManagement;

namespace Mobu;

/// <summary>Where the buttons of home lead.</summary>
public partial class HomeCentreView
{
    /// <summary>The collection that was open last opens again.</summary>
    public static string collectionView { get; set; } = UINames.Home.RuneCollection;

    public void OnPlayButtonClicked()
    {
        // With the roguelike locked there is only one way to play, so the choice is skipped.
        if (HttpConstants.Current.common.lockRoguelike)
        {
            OnPvPButtonClick();
        }
        else
        {
            ShowPlayPopup();
        }
    }

    public void OnPvPButtonClick()
    {
        // Also reached from OnPlayButtonClicked with the panel never opened; hiding it is harmless
        // then.
        OnClosePlay();
        HomeCentreUtils.OpenPVPLobby();
    }

    public void OnPvEButtonClicked()
    {
        OnClosePlay();
        OnClick_Roguelike();
    }

    [ForTutorials]
    public void StartTutorialBattle(string node)
    {
        // The node must be a whole number, else int.Parse throws. A match is queued only when
        // GoOnAfter returns false for that id.
        var id = int.Parse(node, CultureInfo.InvariantCulture);
        if (!BattleTutorialManager.GoOnAfter(id))
        {
            MatchMaker.QueueTutorialPvE(id, 1);
        }
    }

    /// <param name="data">"battle type,file"</param>
    [ForTutorials]
    public void StartTutorialFromReplay(string data)
    {
        // Needs exactly one comma: "a,b" gives the type "a" and the file "b", while "a" or "a,b,c"
        // does nothing at all.
        if (data.Split(',') is [var battleType, var file])
        {
            TutorialManager.StartTutorialFromReplay(battleType, file);
        }
    }

    [ForTutorials]
    public void TrackTutorial(string id) => TutorialManager.TrackTutorial(id);

    public void OnClosePlay() => panelPlay.SafeActive(false);

    public void OnInventoryClicked() => HomeCentreUtils.Open(UINames.Home.Inventory, "lobby_inventory");

    public void OnClickCollections() => HomeCentreUtils.Open(collectionView, "lobby_collection");

    public void OnMyMobusButtonClicked() =>
        HomeCentreUtils.Open(UINames.Home.MyMobus, "lobby_mobu", initData: new MyMobusView.ViewData { onSelectMobu = MobuProfileView.OpenFrom });

    public void OnMyTeamsButtonClicked()
    {
        HomeCentreUtils.Open(UINames.Home.MyTeam, "lobby_team");
        SignalHub.Emit(new HomeButtonMobuClick());
    }

    public void OnSettingButtonClicked() => HomeCentreUtils.Open(UINames.Home.HomeSetting, "lobby_settings");

    public void OnCraftClicked() => HomeCentreUtils.OpenCrafting();

    /// <summary>
    /// The shop gets what follows the last colon: "x:y" gives "y", and a text without a colon is
    /// passed whole.
    /// </summary>
    public void OnShopClicked() => HomeCentreUtils.Open(UINames.Home.Shop, "lobby_shop", initData: HttpConstants.Current.common.tovrensShop.Split(':')[^1]);

    public void OnMissionsClicked() => UIManager.Open(UINames.Home.MissionHub);

    public void OnFindsClicked() => UIManager.Open(UINames.PvE.AfkRewards);

    public void OnClickLevelProgression() => UIManager.Open(UINames.Home.LevelProgression);

    public void OnMailBoxClicked() => HomeCentreUtils.Open(UINames.Home.MailBox, "lobby_mail");

    public void OnFriendsButtonClicked() => HomeCentreUtils.Open(UINames.Home.Friends, "lobby_friends");

    public void OnWebClicked() => UIManager.Open(UINames.Home.AppDotMobu);

    public void OnWatchClicked() => UIManager.Open(UINames.Home.DirectConnectPlayers);

    public void OnClickAvatar() => HomeCentreUtils.OpenProfile();

    /// <summary>
    /// Closing the news runs CheckAlertNews again, so the button follows the items as they stand by
    /// then.
    /// </summary>
    public void OnNewsClicked() => UIManager.Open(UINames.Home.News, onHidden: _ => CheckAlertNews());

    public void OnExitButtonClicked() =>
        UIManager.ShowConfirmPopup(I2L.warning, I2L.confirm_exit_app, false, I2L.exit, I2L.keep_playing, isConfirmed =>
        {
            if (isConfirmed)
            {
                Main.Quit();
            }
        }, false);

    /// <summary>Asks where to play, when the player may play at all.</summary>
    private void ShowPlayPopup()
    {
        // Both sides are Unix seconds in UTC, and the ban is over at banUntil itself. Without a
        // matchmaker or a ban entry the check is passed and the team is looked at next.
        if (MatchMaker.InstanceExists && MatchMaker.instance.remoteState.ban is { banStatus: true } ban && Time.UtcNow.ToUnixTimeS() < ban.banUntil)
        {
            // Only the shown text is in local time; the comparison above stays in UTC.
            var end = DateTimeExtension.FromUnixTimeS(ban.banUntil).ToLocalTime();
            UIManager.ShowMessagePopup(I2L.error, I2L.you_were_banned_until.Replace("{time}", $"{end:dddd, dd MMMM yyyy HH:mm:ss}"));
        }
        else if (GameServerAPI.TeamsState.Find(ClientData.CommonData.CurrentTeam.ToString(CultureInfo.InvariantCulture)) == null)
        {
            UIManager.ShowMessagePopup(I2L.error, I2L.no_team_to_play);
        }
        else
        {
            // Created and OnClosePlay leave the panel inactive, so it is activated before it
            // opens.
            panelPlay.SafeActive(true);
            panelPlay.Open();
            SignalHub.Emit(new ScreenChangeSignal("lobby_play", "lobby_home"));
        }
    }
}
