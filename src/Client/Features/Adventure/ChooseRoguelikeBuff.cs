/*
 * Lets the player pair one offered boon with one creature and sends the pair to the server.
 * ShowPopup hands the ViewData to OnBeforeShow, which fills both rows; each click goes through
 * Choose to Refresh, which sets the marks and unlocks the buttons. The view closes after an
 * answer, at the end of the countdown, or at once when there is no pair to send. In each case
 * OnHided goes on: it queues the next stage if that was wanted, and polls the player's statistics
 * before it calls closeCallback.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu;
using UIManagement;

namespace Home.RoguelikePVE;

/// <summary>After a won battle one of a few boons goes to one of the creatures, for the rest of the run.</summary>
public class ChooseRoguelikeBuff : BaseUIView
{
    private const string Polling = "delay_get_player_stats";
    private const int MostPolls = 10;
    private const int Hurry = 10;

    public BuffItemView buffTemplate;
    public BoonCarrierView mobuTemplate;
    public Label txtBuffDesc;
    public Label txtHint;
    public Label txtCountdown;
    public Color hurryColor;
    public Graphic imgTimer;
    public OpacityGroup cvgSelecting;
    public Button btnNextStage;
    public Button btnGotoMap;

    private readonly List<BuffItemView> _buffViews = [];
    private readonly List<BoonCarrierView> _mobuViews = [];
    private ViewData _viewData;
    private BuffItemView _selectedBuffView;
    private BoonCarrierView _selectedMobuView;
    private bool _hasNextNode;
    /// <summary>
    /// Remembers which button was pressed, since the view closes only later and OnHided has to know
    /// it then.
    /// </summary>
    private bool _goesOn;

    public override Opening Opening => new(LayerType.Panel);

    public sealed class ViewData
    {
        public int level;
        public int nodeId;

        /// <summary>None when the server's offer never came.</summary>
        public GauntletChooseBuffData buffData;
        public List<RoguelikeBuffFighter> fighters = [];
        public Action<RequestJson> requester;
        public Action closeCallback;
    }

    private static int Stage => GameServerAPI.PlayerStats?.pveBattleStats?.pveStage ?? 0;

    /// <summary>
    /// Empty when there is no offer, which Refresh takes as leave to go on without a choice.
    /// </summary>
    private List<string> Candidates => _viewData.buffData?.game_buff_candidates ?? [];

    public static void ShowPopup(ViewData viewData) => UIManager.Open(UINames.Battle.ChooseRoguelikeBuff, viewData);

    public void OnClick_NextStage() => Confirm(goesOn: true);

    public void OnClick_GotoMap() => Confirm(goesOn: false);

    /// <summary>The server answers a choice, and the answer closes the view.</summary>
    private void Confirm(bool goesOn)
    {
        // Set before the check, because OnHided reads it on both ways out.
        _goesOn = goesOn;
        // Refresh unlocks the buttons without a pair only if there are no candidates, so this is
        // the way out when nothing can be chosen.
        if (_selectedBuffView == null || _selectedMobuView == null)
        {
            Hide();
            return;
        }
        _viewData.requester?.Invoke(RequestJsons.ChooseRoguelikeBuff(_selectedBuffView.BuffId, _selectedMobuView.Mobu.id, $"{_selectedMobuView.Mobu.mobuType}"));
    }

    protected override void OnBeforeShow(object initData)
    {
        _viewData = (ViewData)initData;
        (_selectedBuffView, _selectedMobuView, _goesOn) = (null, null, false);
        // With a last node of 12, node 11 has a next one and node 12 has none. A missing map makes
        // the comparison false as well.
        _hasNextNode = Locators.RoguelikeData.GetMapData(_viewData.level)?.LastNodeId > _viewData.nodeId;
        Utils.ShowCachedViews(buffTemplate, Candidates, _buffViews, (view, buff) => view.Show(buff, QueueModeType.pve, () => Choose(view)));
        // Leaves out fighters without creature data, because BoonCarrierView.Show looks up the
        // same data and works with it. The highest position comes first.
        var fighters = _viewData.fighters.Where(fighter => GameServerAPI.MobusData.Find(fighter.fighterId) != null).OrderByDescending(fighter => fighter.position).ToList();
        Utils.ShowCachedViews(mobuTemplate, fighters, _mobuViews, (view, fighter) => view.Show(fighter, () => Choose(view)));
        Refresh();
    }

    protected override void OnShown() => Run(CountDown());

    protected override void OnHided()
    {
        if (_goesOn)
        {
            HomeJobSystem.AddJob(HomeBoostrap.EnterNextLantern(), HomeJobPriority.RetryOrNextMatch);
        }
        // Runs on the shared runner and not on this view, which is already hidden while the
        // polling goes on.
        Mobu.Runner.StartCoroutine(AwaitNextStage(_viewData.closeCallback));
    }

    private void Choose(BuffItemView view)
    {
        _selectedBuffView = view;
        Refresh();
    }

    private void Choose(BoonCarrierView view)
    {
        _selectedMobuView = view;
        Refresh();
    }

    private void Refresh()
    {
        _buffViews.ForEach(view => view.Mark(view == _selectedBuffView));
        _mobuViews.ForEach(view => view.Mark(view == _selectedMobuView));
        txtHint.SafeActive(_selectedBuffView == null);
        txtBuffDesc.SafeActive(_selectedBuffView != null);
        txtBuffDesc.SafeText(Locators.DataSystem.Get<StatusInfos>().Get(_selectedBuffView?.BuffId ?? "")?.LDesc());
        // Either nothing is on offer, or both a boon and a creature are chosen; one of the two is
        // not enough.
        var isReady = Candidates.Count == 0 || (_selectedBuffView != null && _selectedMobuView != null);
        // Needs a further node on top of that, unless there are no candidates. On the last node
        // with a chosen pair only the way to the map is open.
        btnNextStage.Interactable = isReady && (_hasNextNode || Candidates.Count == 0);
        btnGotoMap.Interactable = isReady;
    }

    private IEnumerator CountDown()
    {
        HourglassMotion.Start(imgTimer.Transform);
        cvgSelecting.Interactable = true;
        // The cast drops fractions, so 15.5 counts down from 15. With less than one second the
        // loop is skipped and the view closes at once.
        for (var seconds = (int)HttpConstants.Current.roguelike.chooseBuffTimeout; seconds >= 1; seconds--)
        {
            txtCountdown.SafeText(ExtensionUtils.GetTimeLeft(seconds));
            // True from 9 seconds down, not yet at 10.
            if (seconds < Hurry)
            {
                txtCountdown.Color = hurryColor;
            }
            yield return new WaitSeconds(1);
        }
        cvgSelecting.Interactable = false;
        // Running out of time sends no choice. If no button was pressed, _goesOn is still false
        // and no next stage is queued.
        Hide();
    }

    /// <summary>Home asks the same statistics for the place of the run, so they must be new by then.</summary>
    private static IEnumerator AwaitNextStage(Action then)
    {
        UIManager.ShowLoading(Polling);
        var before = Stage;
        // Ends as soon as the stage differs from the one at the start, or after ten polls. Each
        // poll waits a second and then for its answer before the stage is compared again.
        for (var i = 0; i < MostPolls && Stage == before; i++)
        {
            yield return new WaitSeconds(1);
            var isDone = false;
            GameServerAPI.Dispatch(FluxActions.GetPlayerStats(), _ => isDone = true);
            yield return new WaitUntil(() => isDone);
        }
        UIManager.HideLoading(Polling);
        // Called also when the stage never changed, so the caller is not left waiting for it.
        then?.Invoke();
    }
}

/// <summary>A boon in a lantern, which lights up when it is chosen.</summary>
public class BuffItemView : Component
{
    public Button button;
    public Image imgIcon;
    public Label txtStacks;
    public SceneObject imgSelected;
    public TooltipSource tooltipSource;

    [NotInTemplate] public string BuffId { get; private set; } = "";

    public void Show(string buffId, string mode, Action choose)
    {
        BuffId = tooltipSource.staticText = buffId;
        MobuBuffsUI.ShowStatus(imgIcon, buffId);
        txtStacks.SafeText(GauntletUtils.StacksOf(buffId, mode));
        button.SetClickListener(choose);
    }

    public void Mark(bool isChosen)
    {
        imgSelected.SafeActive(isChosen);
        // The chosen one can't be clicked again; choosing another one frees it, since Refresh
        // marks all views anew.
        button.Interactable = !isChosen;
    }
}

/// <summary>A creature that may carry the boon.</summary>
public class BoonCarrierView : Component
{
    public MobuMember member;
    public SceneObject imgSelected;

    [NotInTemplate] public MobuData Mobu { get; private set; }

    public void Show(RoguelikeBuffFighter fighter, Action choose)
    {
        Mobu = GameServerAPI.MobusData.Find(fighter.fighterId);
        // A fighter whose maxHp is 0 or less gets the maximum worked out from the creature and its
        // configuration.
        var maxHealth = fighter.maxHp > 0 ? fighter.maxHp : MobuUtils.GetMaxHp(Mobu, GameServerAPI.MobuConfigs.Find(fighter.fighterId));
        member.Show(Mobu, fighter.hp, maxHealth);
        member.button.SetClickListener(choose);
    }

    public void Mark(bool isChosen)
    {
        imgSelected.SafeActive(isChosen);
        member.button.Interactable = !isChosen;
    }
}
