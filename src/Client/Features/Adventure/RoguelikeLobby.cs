/*
 * Lets the player pick a level and start a run there with his active team. OnBeforeShow sets the
 * range of levels and draws team and level; after that the events hooked up in Created lead
 * through ChangeLevel to LoadLevel, which swaps foes and land. OnClick_Start ends an old run, then
 * copies the team for the new one, and opens the map only when both have succeeded. The chosen
 * level lives in difficultyLevel, the copied team's id in ClientData.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Engine;
using Mobu;
using UIManagement;

namespace Home.RoguelikePVE;

/// <summary>Where a run begins: the player's team on the left, on the right what the chosen level holds.</summary>
public class RoguelikeLobby : BaseUIView
{
    private const float BlinkTime = .2f;
    private const float SlideTime = .3f;

    /// <summary>Until the next change of the level.</summary>
    private const float LevelPause = .5f;

    public List<LobbyAsset> assets = [];
    public LevelUpDown difficultyLevel;
    public OpacityGroup groupLevel;
    public List<RoguelikeMobuView> mobuViews = [];
    public List<PexilRenderer> chimeraViews = [];

    /// <summary>The chosen level's land, and behind it the one before.</summary>
    public Image land;
    public Image landBehind;

    public override Opening Opening => Opening.Screen;

    /// <summary>How a level presents itself.</summary>
    public sealed class LobbyAsset
    {
        public int level;
        public List<string> chimeraIds = [];
        public Sprite land;
    }

    private static UserFeatureMarkerData Markers => Locators.DataSystem.Get<UserFeatureMarkerData>();

    public static void ShowPopup() => HomeCentreUtils.OpenRoguelikeLobby();

    public void OnClick_Buff() => UIManager.Open(UINames.PvP.GauntletBuffPopup, QueueModeType.pve);

    public void OnClick_Info() => UIManager.Open(UINames.Roguelike.RoguelikeInfo);

    public void OnClick_LevelInfo() => UIManager.ShowMessagePopup(I2L.title_roguelike, I2L.pve_level_info);

    public void OnClick_Statictics() => UIManager.Open(UINames.Roguelike.RoguelikeStatistics);

    public void OnClick_History() => MatchHistoryView.ShowPopupPvE();

    public void OnClick_RerwardInfo() => UIManager.Open(UINames.Roguelike.RoguelikeRewardDetail);

    public async void OnClick_Start()
    {
        var (level, team) = (difficultyLevel.Value, ClientData.CommonData.GetActiveTeamId());
        // Both tell what is wrong.
        var isStopped = MatchMaker.IsAnyMobuLocked(team) | MatchMaker.IsAnyMobuBanned(team);
        // The order matters: what can be checked at once comes first, so that no old run is
        // abandoned for a locked team or a level without nodes. The view is checked last because
        // it may have gone while the requests ran.
        if (isStopped || Locators.RoguelikeData.GetMapData(level)?.FirstNode is not { } first || !await EndOldRun() || !await CloneTeam() || this.IsMissing())
        {
            return;
        }
        Markers.lastPlayedPvELevel = level;
        Markers.MarkDirty();
        // Also saves the client data, and with it the team id that CloneTeam has only set in
        // memory.
        RoguelikeData.SetLastPlayedUniqueId(first.id);
        HideAndDestroy();
        // No lantern is lit yet: node ids above -1 count as still ahead, so the first node is
        // open.
        RoguelikeMap.ShowPopup(level, RoguelikeData.UNVALID_NODE_ID);
    }

    /// <summary>One that couldn't be abandoned, or whose team is gone, would stand in the way.</summary>
    private static async Task<bool> EndOldRun()
    {
        if (GameServerAPI.PlayerStats?.pveBattleStats == null)
        {
            return true;
        }
        var ended = await AwaitedRequest.Until(GameServerAPI.DispatchAsync(FluxActions.AbandonPVE()));
        if (!ended.IsSucceed)
        {
            UIManager.ShowMessagePopup(I2L.error, ended.error.errorMessage2L);
            return false;
        }
        await AwaitedRequest.Until(GameServerAPI.DispatchAsync(FluxActions.GetPlayerStats()));
        return true;
    }

    /// <summary>The run has a team of its own, so that the player may change his meanwhile.</summary>
    private static async Task<bool> CloneTeam()
    {
        if (GameServerAPI.TeamsState.Find(ClientData.CommonData.GetActiveTeamId())?.Copy() is not { } team)
        {
            return false;
        }
        (team.id, team.name) = (Earlier()?.id ?? 0, TeamData.RunName);
        // An id of 0 asks for a new team; otherwise the earlier run team is overwritten, so that
        // runs don't pile up teams.
        var (saved, error) = await AwaitedRequest.Until(GameServerAPI.DispatchAsync<TeamData>(team.id == 0 ? FluxActions.CreateTeam(team) : FluxActions.UpdateTeam(team)));
        // Without an answer it may be there all the same.
        saved ??= team.id == 0 ? Earlier() : null;
        if (saved == null)
        {
            UIManager.ShowMessagePopup(I2L.error, error?.errorMessage2L ?? I2L.save_team_fail);
            return false;
        }
        ClientData.CommonData.roguelikeTeamId = saved.id;
        return true;

        // The remembered id comes first; the search by IsForRun finds a run team that this id
        // doesn't lead to.
        static TeamData Earlier() => RoguelikeData.RoguelikeTeamData ?? GameServerAPI.TeamsState.Items.FirstOrDefault(other => other.IsForRun);
    }

    protected override void Created()
    {
        difficultyLevel.IncreaseClickedEvent.Add(ForgetNewLevel);
        difficultyLevel.ValueIncreaseEvent.Add(() => ChangeLevel(1));
        difficultyLevel.ValueDecreaseEvent.Add(() => ChangeLevel(-1));
    }

    protected override void OnBeforeShow(object initData)
    {
        var levels = Locators.RoguelikeData.Levels;
        var (first, last) = levels.Count > 0 ? (levels[0], levels[^1]) : (1, 1);
        // The range ends at the lower of the unlocked level and the last one with nodes: with 6
        // unlocked and nodes up to 5 the limit is 5. A remembered level of 0 becomes the first.
        difficultyLevel.Setup(Math.Clamp(Markers.lastPlayedPvELevel, first, last), first, Math.Min(Locators.RoguelikeData.UnlockedLevel, last));
        groupLevel.Interactable = true;
        RunTeam.Show(ClientData.CommonData.GetActiveTeamId(), mobuViews);
        // Comes after the team is shown, because MobuMember.Show turns the bar on for an awake
        // creature; before a run there is no lost health to tell.
        mobuViews.ForEach(slot => slot.MobuMember.hp.SafeActive(false));
        LoadLevel(difficultyLevel.Value, 0);
    }

    private static void ForgetNewLevel()
    {
        var news = Locators.DataSystem.GetUserNewItemData(RoguelikeData.NOTIFICATION_TYPE);
        news.itemIds.Remove(RoguelikeData.NOTIFICATION_UNLOCKED_LEVEL);
        news.MarkDirty();
        SignalHub.Emit(new ChimeraMapLevelChanged());
    }

    private void ChangeLevel(int direction)
    {
        // The pause of 0.5 seconds outlasts the blink of 0.2 and the slide of 0.3, so that quick
        // clicks don't cut into them.
        groupLevel.Interactable = false;
        Mobu.Runner.RunAfterSeconds(LevelPause, () => groupLevel.Interactable = true, this);
        LoadLevel(difficultyLevel.Value, direction);
    }

    /// <param name="direction">1 from the level below, -1 from the one above, 0 for the first look.</param>
    private void LoadLevel(int level, int direction)
    {
        var asset = assets.Find(row => row.level == level);
        var foes = asset?.chimeraIds ?? [];
        for (var i = 0; i < chimeraViews.Count; i++)
        {
            chimeraViews[i].SafeActive(i < foes.Count);
            if (i < foes.Count && Locators.DataSystem.Get<ChimeraInfos>().Get(foes[i]) is { } foe)
            {
                chimeraViews[i].RenderAsync(foe);
            }
        }
        if (asset == null)
        {
            return;
        }
        if (direction == 0)
        {
            ShowLand(land, asset.land);
            return;
        }
        // ToList fixes the figures now: a lazy query over Active would find none of them once
        // Blink has turned them off.
        Run(Blink(chimeraViews.Where(view => view.Owner.Active).Select(view => view.Owner).ToList()));
        SlideLand(asset.land, direction);
    }

    /// <summary>A higher level comes from the right over the old land; a lower one was there all the time.</summary>
    private void SlideLand(Sprite next, int direction)
    {
        var width = Transform.Size.X;
        // Finishes a slide that still runs, so that land is back at 0 with its final sprite before
        // landBehind takes it over.
        Tweens.Kill(land.Transform, complete: true);
        ShowLand(landBehind, direction > 0 ? land.Sprite : next);
        if (direction > 0)
        {
            ShowLand(land, next);
        }
        // Upwards the new land slides from the right to 0. Downwards the old one leaves from 0 to
        // the right and uncovers the next; at the end land takes that sprite and jumps back to 0,
        // where the picture stays the same.
        land.Transform.AnchoredPosition = new(direction > 0 ? width : 0, 0);
        land.Transform.TweenAnchoredX(direction > 0 ? 0 : width, SlideTime).SetOwner(land.Transform).OnComplete(() =>
        {
            ShowLand(land, next);
            land.Transform.AnchoredPosition = default;
        });
    }

    private static void ShowLand(Image image, Sprite sprite)
    {
        image.Sprite = sprite;
        image.SetNativeSize();
    }

    private static IEnumerator Blink(List<SceneObject> figures)
    {
        figures.ForEach(figure => figure.Active = false);
        yield return new WaitSeconds(BlinkTime);
        figures.ForEach(figure => figure.Active = true);
    }
}
