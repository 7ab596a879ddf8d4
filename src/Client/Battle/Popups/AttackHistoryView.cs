/*
 * Collects the actions told during battle and shows them in a sliding panel. OnCardEffect marks
 * each entry as hidden or not, then adds it to listData, or to pendings while the panel slides.
 * The scroller reads listData through the delegate methods and is reloaded after each addition.
 * SwitchShowHide starts a slide, which sets isPlaying; OnAnimationDone clears it and empties the
 * queue. The other part of the class shows the card under the pointer.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using QV.DynamicScroller;
using UIManagement;

namespace Mobu;

/// <summary>Who did what to whom, newest first. The panel slides in from the side; the list grows also while it is away.</summary>
public partial class AttackHistoryView : Component, IDynamicScrollerDelegate
{
    private const float SlideTime = .2f;
    private const float PendingStep = .1f;
    private const float FlyInStep = .05f;
    private const float FlyOutStep = .02f;
    private const float ViewportWidth = 210;
    private const float HighestViewport = 620;

    public DynamicScroller scroller;
    public AttackEntryView template;
    public Transform historyPnl;

    /// <summary>There while the history is open, with a sheet that catches clicks beside the panel.</summary>
    public SceneObject parentRect;

    /// <summary>There until something has happened.</summary>
    public SceneObject empty;
    public float cellHeightWithoutTurn = 55;
    public float cellHeightWithTurn = 100;
    public float paddingBottom;
    public float paddingTop;
    public float hidePosX = -300;
    public float showPosX = 24;

    [NotInTemplate] public BattleController controller;

    /// <summary>
    /// Index 0 is the newest. Within a turn only the newest entry has isNewTurn set.
    /// </summary>
    private readonly List<CardActionParam> listData = [];
    /// <summary>
    /// Entries that came during a slide, oldest first, held back so that the list does not change
    /// under the moving lines.
    /// </summary>
    private readonly Queue<CardActionParam> pendings = [];
    /// <summary>
    /// True from the start of a slide until its completion callback. It blocks switching and sends
    /// new entries to the queue.
    /// </summary>
    private bool isPlaying;

    public bool isShown => parentRect.Active;

    /// <summary>What happened, newest first.</summary>
    public IReadOnlyList<CardActionParam> Entries => listData;

    private IEnumerable<AttackEntryView> ShownEntries => scroller.ActiveCells.Select(cell => cell.Get<AttackEntryView>()).OfType<AttackEntryView>().Reverse();

    /// <summary>Not while it slides.</summary>
    public void SwitchShowHide()
    {
        if (isPlaying)
        {
            return;
        }
        if (isShown)
        {
            OnHide();
        }
        else
        {
            OnShow();
        }
    }

    public void AddNewCard(CardActionParam data)
    {
        // Only the newest entry is compared, so a hidden card is listed again once something else
        // came between.
        if (!ShouldDiscardCard(data))
        {
            // The turn is named once, above all that happened in it.
            data.isNewTurn = true;
            // If A of turn 3 heads the list and B of turn 3 arrives, B takes the heading and A
            // loses it. When C of turn 4 comes, B keeps its own.
            if (listData.Count > 0 && listData[0].turnNumber == data.turnNumber)
            {
                listData[0].isNewTurn = false;
            }
            listData.Insert(0, data);
            empty.SafeActive(false);
            scroller.ReloadData();
        }
    }

    /// <summary>A hidden card of the foe that acts again and again makes one entry.</summary>
    public bool ShouldDiscardCard(CardActionParam param) =>
        listData.Count > 0 && param.isHidden && listData[0].cardUniqueId == param.cardUniqueId;

    public int GetCellCount(DynamicScroller of) => listData.Count;

    /// <summary>
    /// Has to match what ShowTurn draws: the taller cell has room for the heading. An index outside
    /// the list gets the lower height.
    /// </summary>
    public float GetCellSize(DynamicScroller of, int dataIndex) =>
        listData.ElementAtOrDefault(dataIndex) is { isNewTurn: true } ? cellHeightWithTurn : cellHeightWithoutTurn;

    public ScrollerCellView GetCellView(DynamicScroller of, int dataIndex)
    {
        var cell = of.GetCellView<ScrollerCellView>(template, dataIndex);
        var entry = cell.Get<AttackEntryView>();
        // A cell that already shows this entry is left as it is, so a reload does not render its
        // fighters or start its flight again.
        if (entry.Shown != listData[dataIndex])
        {
            entry.onClick = () => UIManager.Open(UINames.Battle.InGameHistory, this);
            (entry.onPointerEnter, entry.onPointerExit) = (ShowDetail, _ => HideDetail());
            entry.Setup(listData[dataIndex], this);
            // Only the newest entry flies in; the others are put in place at once.
            entry.FlyIn(0, skipAnimation: dataIndex != 0);
        }
        // Outside the check, because the heading can change on an entry that is already shown.
        entry.ShowTurn();
        return cell;
    }

    public void UpdateScroller(DynamicScroller of)
    {
    }

    /// <summary>
    /// Reckons each entry at the taller height: 3 entries give 300 plus padding, and the result is
    /// capped at 620.
    /// </summary>
    public Vector2 GetViewportSize(DynamicScroller of) =>
        new(ViewportWidth, Math.Min(cellHeightWithTurn * listData.Count + paddingTop + paddingBottom, HighestViewport));

    protected override void Created()
    {
        template.SafeActive(false);
        parentRect.Active = false;
        controller ??= Scenes.Find<BattleController>();
        scroller.Delegate = this;
        BattleEvents.On<CardActionParam>(this, OnCardEffect);
        BattleEvents.On<ShowHistory>(this, _ => SwitchShowHide());
        // Cells are destroyed, not reused, so that Setup runs again and their texts are made in
        // the new language.
        Core.SignalHub.On<Core.LocalizationUpdateSignal>(this, _ => scroller.ReloadData(isDestroyCells: true));
        BattleEvents.On<ShowingGameOver>(this, _ => parentRect.Active = false);
    }

    private void OnCardEffect(CardActionParam data)
    {
        // Only a player has cards hidden from him, and only secret ones of the other team. A card
        // the state does not know is not hidden. This is settled before queueing, since
        // ShouldDiscardCard depends on it.
        data.isHidden = controller.rules.Plays && !data.yourTeam && controller.battleState.GetCard(data.cardUniqueId) is { Info.AbilityType.IsSecret: true };
        if (isPlaying)
        {
            pendings.Enqueue(data);
        }
        else
        {
            AddNewCard(data);
        }
    }

    private void OnShow()
    {
        (isPlaying, parentRect.Active) = (true, true);
        historyPnl.AnchoredPosition = historyPnl.AnchoredPosition with { X = hidePosX };
        historyPnl.TweenAnchoredX(showPosX, SlideTime).SetRealTime().OnComplete(() =>
        {
            OnAnimationDone();
            var shown = ShownEntries.ToList();
            for (var i = 0; i < shown.Count; i++)
            {
                // The last in the row starts first: with 4 entries the delays are .15, .1, .05 and
                // 0 seconds.
                shown[i].FlyIn((shown.Count - 1 - i) * FlyInStep, skipAnimation: false);
            }
        });
        Core.SignalHub.Emit(new OpenHistoryViewSignal { isPVE = controller.battleState.PveNodeId.IsSome });
    }

    private void OnHide()
    {
        isPlaying = true;
        HideDetail();
        var delay = 0f;
        foreach (var entry in ShownEntries)
        {
            // The delay grows before use, so the first line leaves after .02 seconds and the
            // second after .04.
            entry.FlyOut(delay += FlyOutStep);
        }
        historyPnl.TweenAnchoredX(hidePosX, SlideTime).SetRealTime().OnComplete(() =>
        {
            // Switched off before isPlaying is cleared, so the next switch finds isShown already
            // up to date.
            parentRect.Active = false;
            OnAnimationDone();
        });
    }

    /// <summary>What happened meanwhile comes one after the other.</summary>
    private void OnAnimationDone()
    {
        isPlaying = false;
        // Three waiting entries are added after .1, .2 and .3 seconds. Each round has its own
        // variable for the entry, so each callback adds the right one.
        for (var i = 1; pendings.TryDequeue(out var waiting); i++)
        {
            Runner.RunAfterSeconds(i * PendingStep, () => AddNewCard(waiting), this);
        }
    }
}
