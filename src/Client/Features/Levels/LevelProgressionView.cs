/*
 * Shows the rewards of the player's levels as a strip and sends claims for them. Refresh rebuilds
 * everything from the game state, when the view is shown and when the reward data changes while it
 * is open. It makes the sorted list of rewards first, because the cells, the scroll position and
 * the search for the next big reward all rest on its order. A claim only sends a request; the
 * strip follows when new data arrives.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu.LevelReward;
using UIManagement;

namespace Mobu;

/// <summary>A level with its reward.</summary>
public sealed record ProgressionRewardData(UserLevelReward userRewardData, ExpLevelInfo expLevel)
{
    /// <summary>
    /// Is 0 without level data, but Refresh leaves such rewards out of the list.
    /// </summary>
    public int Level => expLevel?.level ?? 0;

    /// <summary>
    /// Open means that it can be claimed now: the level is reached and the reward not yet taken.
    /// </summary>
    public bool IsOpen => !userRewardData.isClaimed && Level <= GameServerAPI.ProfileState.level;
}

/// <summary>What the player's levels give, from the first to the last.</summary>
public class LevelProgressionView : BaseUIView
{
    private const float TimeToScroll = .3f, EndOfStrip = .98f;

    public Label txtLevel;
    public Label txtExp;
    public Slider sliderExp;
    public Label txtNextReward;
    public Button btnClaimAll;
    public SceneObject btnLeft;
    public SceneObject btnRight;
    public ScrollRect scroll;
    public ItemView_Reward templateRewardView;
    public Face templateArrow;
    public ItemView_RewardContent centerReward;
    public ItemView_Reward nextBigReward;
    public SceneObject bigRewardPanel;

    private readonly List<ItemView_Reward> rewardViews = [];
    private readonly List<Face> arrows = [];
    private List<ProgressionRewardData> rewards = [];
    private ItemView_Reward selectedReward, currentRewardView;
    /// <summary>
    /// While initialized is false, as during Refresh, SelectReward claims nothing.
    /// </summary>
    private bool isUnlockedAll, initialized;

    public override Opening Opening => Opening.Screen;

    private static int MyLevel => GameServerAPI.ProfileState.level;

    /// <summary>
    /// The cache may hold more cells than there are rewards now; the surplus must not be found by
    /// the searches.
    /// </summary>
    private IEnumerable<ItemView_Reward> Cells => rewardViews.Take(rewards.Count);

    protected override void Created()
    {
        scroll.Changed.Add(this, _ => OnScrollChange());
        GameServerAPI.On<UserLevelRewardsData>(this, (_, _) =>
        {
            if (IsOpen)
            {
                Refresh();
            }
        });
    }

    protected override void OnShown()
    {
        Refresh();
        if (rewards.Count == 0)
        {
            // The game starts without them when they can't be had.
            GameServerAPI.Dispatch(FluxActions.GetUserLevelRewards());
        }
    }

    public void Refresh()
    {
        initialized = false;
        // Comes before MyLevel is read, since the texts, the open rewards and the strip all depend
        // on the level.
        GameServerAPI.ProfileState.ReloadLevel();
        txtLevel.SafeText(MyLevel);
        var levels = Locators.DataSystem.Get<ExpLevelInfos>();
        rewards = [.. GameServerAPI.UserLevelRewards.Items
            .Select(reward => new ProgressionRewardData(reward, levels.Get(reward.Id)))
            .Where(reward => reward.expLevel is { enable: true })
            .OrderBy(reward => reward.Level)];
        // TrueForAll is true for an empty list, so the count keeps a view without rewards from
        // claiming that all are unlocked.
        isUnlockedAll = rewards.Count > 0 && rewards.TrueForAll(reward => reward.Level <= MyLevel);
        ShowExperience(levels.GetLevelProgress(GameServerAPI.UserItems.GetQuantity(ItemIds.Exp)));
        btnClaimAll.Interactable = rewards.Exists(reward => reward.IsOpen);
        ShowStrip();
        // Needs the current cell from ShowStrip. At level 5 this gives 6 if there is a reward for
        // it, else 5 if that level has a cell, else 1.
        var next = rewards.Find(reward => reward.Level == MyLevel + 1)?.Level ?? currentRewardView.OrNull()?.data.Level ?? 1;
        // An open reward goes first, then the level found above. Both searches may fail; the calls
        // below accept null.
        var first = Cells.FirstOrDefault(cell => cell.data.IsOpen) ?? Cells.FirstOrDefault(cell => cell.data.Level == next);
        SelectReward(first, forceClaim: false);
        ScrollToCell(first);
        OnScrollChange();
        initialized = true;
    }

    /// <summary>
    /// Marks the cell and shows its reward in the centre; null clears the choice. With forceClaim,
    /// which a click sets, the cell must not be null, and its reward is claimed too if it is open.
    /// </summary>
    public void SelectReward(ItemView_Reward cell, bool forceClaim)
    {
        selectedReward = cell;
        rewardViews.ForEach(other => other.selected = other == cell);
        if (forceClaim && initialized && cell.data.IsOpen)
        {
            Claim(cell.data.Level);
        }
        centerReward.SafeActive(selectedReward != null);
        centerReward.Setup(selectedReward.OrNull()?.data);
    }

    public void OnClickReward(ItemView_Reward cell) => SelectReward(cell, forceClaim: true);

    public void OnClickClaimAll()
    {
        // Checked again at the click, because the button's state dates from the last Refresh.
        if (rewards.Exists(reward => reward.IsOpen))
        {
            Claim(0);
            return;
        }
        UIManager.ShowMessagePopup(I2L.error, I2L.SafeGet("not_claimable"));
        btnClaimAll.Interactable = false;
    }

    /// <summary>Leads back to the player's own level.</summary>
    public void OnClick_ScrollBack()
    {
        ScrollToCell(currentRewardView);
        SelectReward(currentRewardView, forceClaim: false);
    }

    /// <param name="level">0 takes all that are open.</param>
    private static void Claim(int level) => AwaitedRequest.Send(FluxActions.ClaimUserLevelRewards(level));

    private void ShowExperience(ExpLevelInfos.LevelProgress progress)
    {
        txtExp.SafeText(progress.Text);
        sliderExp.SafeValue(progress.Progress);
        txtNextReward.SafeText(isUnlockedAll
            ? I2L.SafeGet("unlock_all_reward_message", "You have unlocked all available rewards.")
            : I2L.SafeGet("exp_to_next_level", "<color=#FF9B00>{x}</color> EXP to unlock next reward").Replace("{x}", (progress.LevelExp - progress.CurrentExp).Format()));
    }

    private void ShowStrip()
    {
        Utils.ShowCachedViews(templateRewardView, rewards, rewardViews, (cell, reward) =>
        {
            // Cells are reused at every Refresh, so the old handler must go or one click would
            // select and claim several times.
            cell.OnClicked.RemoveAll();
            cell.OnClicked.Add(OnClickReward);
            cell.Setup(reward);
            cell.Owner.Name = $"{templateRewardView.Owner.Name}_{reward.Level}";
        });
        // Null when the player's level has no reward; both arrows then stay hidden.
        currentRewardView = Cells.FirstOrDefault(cell => cell.data.Level == MyLevel);
        Utils.ShowCachedViews(templateArrow, rewards, arrows, (arrow, reward) =>
            arrow.Style = Theme.Current.Face(reward.Level <= MyLevel ? "track-on" : "track"));
        // Done at once, because Refresh goes on to measure where the cells lie.
        this.RebuildLayout_ForChildren_Immediate(scroll.Content);
    }

    private void ScrollToCell(ItemView_Reward cell)
    {
        if (cell == null)
        {
            return;
        }
        // Turns the index into a position from 0 to 1: of 11 rewards the sixth has index 5 and
        // lands at 5 / 10 = .5. A single reward gives 0 instead of a division by zero.
        var place = rewards.Count > 1 ? rewardViews.IndexOf(cell) / (rewards.Count - 1f) : 0;
        Tweens.To(() => scroll.HorizontalPosition, value => scroll.HorizontalPosition = value, place, TimeToScroll).SetOwner(this);
    }

    private void OnScrollChange()
    {
        CheckArrow();
        UpdateBigRewardView();
    }

    private void CheckArrow()
    {
        var side = currentRewardView == null ? 0 : SideOf(currentRewardView);
        btnLeft.SafeActive(side < 0);
        btnRight.SafeActive(side > 0);
    }

    /// <returns>Below 0 when it is left of what can be seen, above 0 when it is right of it.</returns>
    private int SideOf(ItemView_Reward cell)
    {
        var place = PlaceOf(cell);
        // Only the centre of the cell counts, so a cell cut off at the edge is still in view while
        // its centre is.
        return place < scroll.Transform.Rect.XMin ? -1 : place > scroll.Transform.Rect.XMax ? 1 : 0;
    }

    /// <summary>
    /// Brings the centre of the cell into the scroll area's own coordinates, where it can be
    /// compared with the edges of its rectangle. Gives 0 if the conversion fails.
    /// </summary>
    private float PlaceOf(ItemView_Reward cell) =>
        scroll.Transform.TryPointToLocal(cell.Transform.PointToWorld(cell.Transform.Rect.Center), out var place) ? place.X : 0;

    /// <summary>The next one that is worth waiting for, behind what can be seen.</summary>
    private void UpdateBigRewardView()
    {
        // The last cell whose right edge is still in front of the visible right edge. With that
        // edge at 400 and cells 100 wide, a centre at 340 counts (390) and one at 360 does not
        // (410).
        var last = Cells.LastOrDefault(cell => PlaceOf(cell) + cell.Transform.Rect.Width / 2 < scroll.Transform.Rect.XMax);
        // As the list is sorted by level, this is the nearest highlighted reward beyond that cell.
        var big = last == null ? null : rewards.Find(reward => reward.Level > last.data.Level && reward.expLevel.highlight);
        bigRewardPanel.SafeActive(scroll.HorizontalPosition < EndOfStrip && big != null && !isUnlockedAll);
        // This runs at every scroll change, so the cell is filled only when the reward is another
        // one.
        if (big != null && nextBigReward.data != big)
        {
            nextBigReward.Setup(big);
        }
    }
}
