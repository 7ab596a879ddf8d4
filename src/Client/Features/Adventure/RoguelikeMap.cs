/*
 * Draws a level as a row of lanterns, marks the one that is open and starts its battle.
 * OnBeforeShow takes level and last lit node from ViewData and shows team and giant; OnShown
 * builds the lanterns in FillNodes, which ends in MarkOpen. A tap goes through OnClick_Node to the
 * matchmaker. What is lit, open or closed follows from _unlockedNodeId and the order of the nodes,
 * and Abandon leads back to the lobby.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Mobu;
using Mobu.Notice;
using UIManagement;

namespace Home.RoguelikePVE;

/// <summary>The way through a level, lantern by lantern. Each one is a battle.</summary>
public partial class RoguelikeMap : BaseUIView
{
    private const int IdleWait = 12;

    public Label txtLevel;
    public ScrollRect scrollRect;
    public ScrollingMap map;

    /// <summary>One for each kind of lantern.</summary>
    public List<RoguelikeNodeView> nodeTemplates = [];
    public Transform rtfNodes;

    /// <summary>Stands on the open lantern.</summary>
    public Transform rtCurrent;
    public Transform pin;

    /// <summary>The first of the team that is awake.</summary>
    public CreaturePortrait leader;
    public List<RoguelikeMobuView> mobuViews = [];

    private readonly List<RoguelikeNodeView> _nodeViews = [];
    private int _level = 1;

    /// <summary>The last lantern that was lit.</summary>
    private int _unlockedNodeId = RoguelikeData.UNVALID_NODE_ID;

    public override Opening Opening => Opening.Screen;

    public sealed record ViewData(int level, int nodeId);

    private ChimeraNodeInfo OpenNode => _nodeViews.Find(view => view.button.Interactable)?.Node;

    public static void ShowPopup(int level, int unlockedNodeId) => HomeCentreUtils.OpenRoguelikeMap(level, unlockedNodeId);

    public async void OnClick_Node(ChimeraNodeInfo node)
    {
        var team = RoguelikeData.RoguelikeTeamId;
        // Both tell what is wrong.
        if (MatchMaker.IsAnyMobuLocked(team) | MatchMaker.IsAnyMobuBanned(team))
        {
            return;
        }
        // Background and music are loaded before the battle is queued; the view may be closed
        // meanwhile, hence the check after it.
        await AwaitedRequest.Until(Task.WhenAll(Locators.AssetDB.GetAsync<SceneObject>(node.background), Locators.AssetDB.GetAsync<AudioClip>(node.music)));
        if (this.IsMissing())
        {
            return;
        }
        RoguelikeData.SetLastPlayedUniqueId(node.id);
        MatchMaker.QueuePvE(node.nodeId, node.level, team, IdleWait, () => GameServerAPI.Dispatch(FluxActions.GetPlayerStats()));
    }

    /// <returns>False as long as no lantern is open.</returns>
    public bool TryEnterOpenNode()
    {
        if (OpenNode is not { } node)
        {
            return false;
        }
        // Not awaited: true says only that the attempt has begun, which a locked or banned
        // creature can still stop.
        OnClick_Node(node);
        return true;
    }

    /// <summary>The mark above the open lantern knows who waits there.</summary>
    public void OnClick_Current()
    {
        var node = OpenNode;
        UIManager.Open(UINames.Roguelike.RoguelikeNodeDetail, new RoguelikeNodeDetail.ViewData(node, () => OnClick_Node(node)));
    }

    public void OnClick_Abandon() => UIManager.ShowConfirmPopup(I2L.warning, I2L.abandon_confirm_text, false, isYes =>
    {
        if (isYes)
        {
            Abandon();
        }
    });

    public void OnClick_Buff() => UIManager.Open(UINames.PvP.GauntletBuffPopup, QueueModeType.pve);

    public void OnClick_Statistics() => UIManager.Open(UINames.Roguelike.RoguelikeStatistics);

    public void OnClick_History() => MatchHistoryView.ShowPopupPvE();

    public void OnClick_RewardInfo() => UIManager.Open(UINames.Roguelike.RoguelikeRewardDetail);

    protected override void Created() => scrollRect.Changed.Add(_ => PlaceGiant());

    protected override void OnBeforeShow(object initData)
    {
        // Opened without ViewData, the map keeps the level and lantern it had.
        if (initData is ViewData data)
        {
            (_level, _unlockedNodeId) = (data.level, data.nodeId);
        }
        txtLevel.SafeText(I2L.level_param.Replace("{x}", _level.ToString(CultureInfo.InvariantCulture)));
        ShowTeam();
        ShowGiant();
    }

    protected override void OnShown()
    {
        FillNodes();
        Tweens.Kill(pin);
        pin.AnchoredPosition = default;
        NoticeBubble.Bob(pin).SetOwner(pin);
    }

    private async void Abandon()
    {
        var abandoned = await AwaitedRequest.Until(GameServerAPI.DispatchAsync(FluxActions.AbandonPVE()));
        await AwaitedRequest.Until(GameServerAPI.DispatchAsync(FluxActions.GetPlayerStats()));
        Hide();
        RoguelikeData.SetLastPlayedUniqueId(RoguelikeData.UNVALID_NODE_ID);
        RoguelikeLobby.ShowPopup();
        // Told last, so that the message is opened after the lobby and not before it.
        if (!abandoned.IsSucceed)
        {
            UIManager.ShowMessagePopup(I2L.error, abandoned.error.errorMessage2L);
        }
    }

    private void ShowTeam()
    {
        RunTeam.Show(RoguelikeData.RoguelikeTeamId, mobuViews);
        foreach (var slot in mobuViews)
        {
            slot.MobuMember.button.SetClickListener(ShowBuffs);
            slot.MobuBuffs.button.SetClickListener(ShowBuffs);

            void ShowBuffs() => RoguelikeBuffInfo.ShowPopup(slot.MobuMember.PackedId, slot.MobuMember.BuffIds);
        }
        // Searches from the last slot: if that one sleeps, the one before it leads. A creature
        // given away has no MobuData and is passed over; with nobody left the portrait gets null.
        leader.Show(mobuViews.Select(slot => slot.MobuMember).LastOrDefault(member => member is { IsAwake: true, MobuData: not null })?.MobuData);
    }

    private void FillNodes()
    {
        // MarkOpen hangs the mark on a lantern, so it must be taken back before the lanterns are
        // destroyed, or it would go with them.
        rtCurrent.SetParent(rtfNodes, false);
        _nodeViews.ForEach(view => view.Owner.Destroy());
        _nodeViews.Clear();
        nodeTemplates.ForEach(template => template.Owner.Active = false);
        var way = Locators.RoguelikeData.GetMapData(_level);
        var nodes = way?.Nodes ?? [];
        var anchors = map.CreateAchors(nodes.Count);
        rtfNodes.MoveLast();
        // Nodes are sorted by id, so this is the lowest one not yet lit. With ids 1 to 5 and 2 lit
        // last, 1 and 2 are done, 3 is open, 4 and 5 are closed; after 5 there is none.
        var next = nodes.Find(node => node.nodeId > _unlockedNodeId);
        foreach (var (node, anchor) in nodes.Zip(anchors))
        {
            // The numeric value of tags is the index, so the templates must stand in the order of
            // those values.
            var view = nodeTemplates[(int)node.tags].Owner.Copy(rtfNodes.Owner).Get<RoguelikeNodeView>();
            view.Owner.Active = true;
            view.Transform.Position = anchor.Position;
            view.Show(node, node == next ? NodeState.Open : node.nodeId <= _unlockedNodeId ? NodeState.Done : NodeState.Closed);
            view.button.SetClickListener(() => OnClick_Node(node));
            _nodeViews.Add(view);
        }
        if (anchors.Count > _nodeViews.Count && _nodeViews.Count > 0)
        {
            // The rest of the last page has nothing to show.
            var last = _nodeViews[^1].Transform;
            // A last lantern at 900 that is 100 wide cuts the map to 1100; Min keeps it from
            // growing.
            map.Transform.SetWidth(System.Math.Min(map.Transform.Size.X, XOf(last) + 2 * last.Size.X));
        }
        MarkOpen(_nodeViews.Find(view => view.Node == next));
    }

    private void MarkOpen(RoguelikeNodeView open)
    {
        rtCurrent.SafeActive(open != null);
        var before = _nodeViews.FindLast(view => view.Node.nodeId <= _unlockedNodeId);
        // With the level finished no lantern is open, and the last lit one gets the focus; with no
        // lanterns there is nothing to do.
        if ((open ?? before) is not { } focus)
        {
            return;
        }
        if (open != null)
        {
            rtCurrent.SetParent(open.rtAnchorTop, false);
            rtCurrent.AnchoredPosition = default;
            open.Transform.MoveLast();
        }
        // The light runs from the last lit lantern, or from the left edge on a fresh run, to the
        // one in focus.
        map.LightUpTo(before == null ? 0 : XOf(before.Transform), XOf(focus.Transform));
        Run(scrollRect.FocusOnItemCoroutine(focus.Transform, 2));
    }

    /// <summary>
    /// Distance from the map's left edge: a local x of -400 with XMin at -500 gives 100.
    /// </summary>
    private float XOf(Transform node) => map.Transform.PointToLocal(node.Position).X - map.Transform.Rect.XMin;
}
