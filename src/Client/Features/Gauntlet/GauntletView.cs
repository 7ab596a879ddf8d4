/*
 * Runs the gauntlet's screen on two things: _config, the open event that OnBeforeShow looks up,
 * and Session, the player's run in the latest stats. Refresh draws from both when the view opens,
 * when stats arrive and after a purchase. To buy, BuyGauntletTicketPopup calls back StartSession,
 * which asks the server and notes the new run in the saved data. TellEndedSession later compares
 * that note with Session. A timer keeps the clock going and closes the view when the event is
 * over.
 */
using System.Collections.Generic;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The gauntlet: the player pays for a run, and fights on until his last win or his last loss.</summary>
public partial class GauntletView : BaseUIView
{
    private const int IdleWait = 12;

    /// <summary>Lies over the usual evening.</summary>
    public Image background;

    public Label txtTime;
    public SceneObject progressContent;
    public SceneObject buffContent;
    public SceneObject imgBuffNoti;
    public Toggle progressTab;
    public BoonShelf buffs;

    /// <summary>What is there only while the event runs.</summary>
    public List<SceneObject> bottomButtons = [];
    public SceneObject incomingNotice;
    public Label txtIncoming;

    public SceneObject tfRun;
    public Label textRunCount;
    public Label txtBattleCount;
    public Button btnPlay;

    public SceneObject tfBuyTicket;
    public Button btnBuyTicket;
    public Image imgTicketPrice;
    public Label textTicketPrice;
    public Label txtEntry;
    public Color payable;
    public Color tooMuch;

    public BalanceView balance;
    public TeamAvatarView teamView;

    private GauntletConfigInfo _config;
    private GameModeBuffInfo _buffInfo;

    public override Opening Opening => Opening.Screen;

    /// <summary>
    /// Read anew at each use, so it can differ before and after an await. It is null without a run,
    /// and also while the stats are missing.
    /// </summary>
    private static GauntletData Session => GameServerAPI.PlayerStats?.gauntletData;

    private static CommonData Saved => ClientData.CommonData;

    public void OnClick_Play()
    {
        var mode = HttpConstants.Current.gameModeDictV2[QueueModeType.gauntlet];
        MatchMaker.QueueMode(mode, IdleWait, null);
        SignalHub.Emit(new ScreenChangeSignal(mode.analyticEvent, "lobby_arena"));
    }

    /// <summary>
    /// Nothing is paid yet: StartSession runs when the player confirms in the popup.
    /// </summary>
    public void OnClick_BuyTicket() => UIManager.Open(UINames.PvP.BuyGauntletTicketPopup, new BuyGauntletTicketPopup.ViewData(_config, StartSession));

    public void OnClick_Info()
    {
        // For a draw, exactly .5 reads as half a light and any other value as a whole one. A float
        // holds .5 exactly, so the comparison with == works.
        var text = I2L.gauntlet_info_desc
            .Replace("{stamina}", _config.consumeStaminaPerMatch.Format())
            .Replace("{choose_time}", _buffInfo.chooseBuffTime.Format())
            .Replace("{num_lose}", _config.losePoint.Format())
            .Replace("{lose_point}", I2L.gauntlet_one_light)
            .Replace("{draw_point}", _config.losePointPerDrawMatch == .5f ? I2L.gauntlet_half_light : I2L.gauntlet_one_light);
        UIManager.Open(UINames.Guide.Gauntlet, new GauntletGuidePopup.ViewData(text));
    }

    public void OnProgressTab(bool isOn) => progressContent.SafeActive(isOn);

    public void OnBuffsTab(bool isOn)
    {
        buffContent.SafeActive(isOn);
        // The first look at this tab is saved at once, so OnBeforeShow leaves the mark off from
        // then on.
        if (isOn && !Saved.hasViewedGauntletBuff)
        {
            Saved.hasViewedGauntletBuff = true;
            ClientData.Save();
            imgBuffNoti.SafeActive(false);
        }
    }

    /// <summary>An event may bring its own world: a picture, or a whole scene.</summary>
    protected override async void Created()
    {
        GameServerAPI.On<PlayerStats>(this, (_, _) =>
        {
            // Stats can arrive while the view is closed or no event was found, and Refresh would
            // throw on a null _config.
            if (IsOpen && _config != null)
            {
                Refresh();
            }
        });
        var config = HttpConstants.Current.gauntlet;
        if (string.IsNullOrEmpty(config.bgAddress))
        {
            return;
        }
        if (!config.bgPrefab)
        {
            background.Owner.Active = true;
            UIHelper.LoadSpriteAsync(background, config.bgAddress);
        }
        else if (await Locators.AssetDB.GetAsync<SceneObject>(config.bgAddress) is { } world && !this.IsMissing())
        {
            // The view may have gone while the scene was loading, hence the check above. Just the
            // picture is switched off here; its owner stays active for the copy.
            background.Owner.Active = true;
            background.SafeEnable(false);
            world.Copy(background.Owner).Active = true;
        }
    }

    /// <summary>The player may come back with another team.</summary>
    protected override void Enabled() => teamView.ShowOwn(1);

    protected override async void OnBeforeShow(object initData)
    {
        _config = GauntletUtils.FindOpen();
        // The empty record spares the balance and OnClick_Info a null.
        _buffInfo = Locators.DataSystem.Get<GameModeBuffInfos>().Get(QueueModeType.gauntlet) ?? new();
        progressTab.IsOn = true;
        imgBuffNoti.SafeActive(!Saved.hasViewedGauntletBuff);
        // Without an event nothing is drawn. The timer in OnShown then closes the view.
        if (_config == null)
        {
            return;
        }
        balance.Show(_buffInfo.rerollItemId);
        buffs.Show(GauntletUtils.FindBoons(QueueModeType.gauntlet), QueueModeType.gauntlet);
        // Draws the stats at hand, so the player needn't wait for the request below.
        Refresh();
        var asked = await AwaitedRequest.Until(GameServerAPI.DispatchAsync(FluxActions.GetPlayerStats()));
        // After a failed request, Session may be missing or out of date, and a run that still goes
        // on would be reported as ended.
        if (IsOpen && asked.IsSucceed)
        {
            TellEndedSession();
        }
    }

    /// <summary>The event may have ended during a battle, or it ends before the player's eyes.</summary>
    protected override void OnShown() => this.RunEachSecond(() =>
    {
        // With no event the comparison with null is false, so that case closes the view as well.
        // The end itself is already too late: at exactly endTime the view closes.
        if (_config?.endTime > Time.UtcNow.ToUnixTimeS())
        {
            UpdateTime();
        }
        else if (Active)
        {
            Hide();
            // The ticket popup may still be open and would go on offering a run of an event that
            // is over.
            UIManager.Hide(UINames.PvP.BuyGauntletTicketPopup, LayerType.Popup);
            UIManager.ShowMessagePopup(I2L.notice, I2L.gauntlet_closed);
        }
    });

    private void Refresh()
    {
        UpdateProgress();
        UpdateButtons();
        UpdateTime();
    }

    private void UpdateButtons()
    {
        // Session decides which half shows: the run with its play button, or the ticket.
        tfRun.SafeActive(Session != null);
        btnPlay.SafeActive(Session != null);
        tfBuyTicket.SafeActive(Session == null);
        // StartSession keeps this count in the saved data under the event's id. An event without
        // an entry shows 0.
        textRunCount.SafeText(I2L.gauntlet_session.Replace("{num}", Saved.gauntletSessionCount.GetValueOrDefault(_config.id).Format()));
        txtBattleCount.SafeText(I2L.gauntlet_battle_count.Replace("{num}", (Session?.totalBattle ?? 0).Format()));
        textTicketPrice.SafeText(_config.entryFeeQuantity);
        UIHelper.LoadSpriteAsync(imgTicketPrice, Locators.DataSystem.Get<ItemInfos>().Get(_config.currency)?.image);
        // The fee isn't checked here. A player who lacks the currency can still open the popup,
        // which checks both costs and shows the balance.
        var canEnter = (GameServerAPI.PlayerStats?.stamina?.remaining ?? 0) >= _config.entryStaminaCost;
        txtEntry.SafeActive(_config.entryStaminaCost > 0);
        txtEntry.SafeText(I2L.gauntlet_button_entry.Replace("{number}", _config.entryStaminaCost.Format()));
        txtEntry.Color = canEnter ? payable : tooMuch;
        btnBuyTicket.Interactable = canEnter;
    }

    private void UpdateTime()
    {
        var now = Time.UtcNow.ToUnixTimeS();
        // The timer comes by here each second, so the notice gives way to the buttons as soon as
        // the event starts. For a start at 1000 and an end at 5000, 400 leaves 600 until the
        // start, and 1000 leaves 4000 until the end.
        var hasBegun = now >= _config.startTime;
        var left = ExtensionUtils.GetTimeLeft((hasBegun ? _config.endTime : _config.startTime) - now);
        txtTime.SafeText((hasBegun ? I2L.gauntlet_time_end : I2L.gauntlet_time_start).Replace("{time}", left));
        txtIncoming.SafeText(I2L.gauntlet_incoming_text.Replace("{time}", left));
        incomingNotice.SafeActive(!hasBegun);
        bottomButtons.ForEach(part => part.SafeActive(hasBegun));
    }

    /// <summary>The run that was begun here, and that the server doesn't know any more.</summary>
    private static void TellEndedSession()
    {
        // Nothing is told if no run was noted, or if the noted one is still the current one. A
        // different run or none at all means that the noted one has ended.
        if (string.IsNullOrEmpty(Saved.lastGauntletSessionId) || Saved.lastGauntletSessionId == Session?.sessionId)
        {
            return;
        }
        // Forgotten and saved before the popup opens, so that the next opening doesn't tell it
        // again.
        Saved.lastGauntletSessionId = "";
        ClientData.Save();
        UIManager.Open(UINames.PvP.GauntletSessionEndedPopup);
    }

    private async void StartSession()
    {
        var started = await AwaitedRequest.Until(GameServerAPI.DispatchAsync(FluxActions.StartGauntletSession(Saved.GetActiveTeamId())));
        if (started.IsSucceed)
        {
            // Awaited because Session is read from the stats right below, and a new run has to be
            // in them by then to be noted.
            await AwaitedRequest.Until(BelongingsKeeper.instance.Renew(Belongings.Items | Belongings.Statistics));
        }
        else
        {
            UIManager.ShowMessagePopup(I2L.error, started.error.errorMessage2L);
        }
        // Without an answer it may have begun all the same.
        if (Session is { } session && session.sessionId != Saved.lastGauntletSessionId)
        {
            // This id serves twice: TellEndedSession looks for it later, and the condition above
            // uses it to count a run once, even if StartSession meets the same run again.
            Saved.lastGauntletSessionId = session.sessionId;
            Saved.gauntletSessionCount[_config.id] = Saved.gauntletSessionCount.GetValueOrDefault(_config.id) + 1;
            ClientData.Save();
        }
        // The view may have gone during the requests. The note above is made regardless, as it
        // needs just the config and the saved data, but drawing needs the view.
        if (!this.IsMissing())
        {
            Refresh();
        }
    }
}
