/*
 * Shows what the idle team has gathered, lets the player claim it, and lets the figures run before
 * a moving landscape. Created starts the scrolling, OnBeforeShow draws the rewards and requests
 * the figures, and Update sets each figure running once it is there and renews the rewards about
 * once a second. The amounts are worked out locally by AfkRewardsService; the claim itself goes to
 * the game server.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Engine.Figures;
using Mobu;
using UIManagement;

namespace Home.HomePvE;

/// <summary>The team runs through the land with a wagon, and brings home what it has found since the last time.</summary>
public class AFKRewardsView : BaseUIView
{
    private const string Running = "action/run";
    private const double Pause = 1;

    public ItemView templateReward;
    public Button buttonClaim;

    /// <summary>The one who runs ahead comes last.</summary>
    public List<PexilRenderer> pexilRenderers = [];

    /// <summary>From far to near.</summary>
    public List<LandLayer> layers = [];

    private readonly List<ItemView> _rewards = [];
    /// <summary>
    /// Skeletons already set running. Add returns false for a known one, so its animation isn't
    /// started anew in each frame, while a newly rendered skeleton gets its own start.
    /// </summary>
    private readonly HashSet<Skeleton> _running = [];
    private double _lastUpdate;

    /// <summary>Pictures side by side, each of which ends as it begins.</summary>
    public sealed class LandLayer
    {
        public Transform pictures;
        public float width;

        /// <summary>For the way of one picture.</summary>
        public double seconds;
    }

    public override Opening Opening => Opening.Screen;

    public async void OnClickClaim()
    {
        var claimed = await AwaitedRequest.Until(GameServerAPI.DispatchAsync(FluxActions.ClaimAfkReward()));
        if (!claimed.IsSucceed)
        {
            UIManager.ShowMessagePopup(I2L.error, claimed.error.errorMessage2L);
        }
        // The view may have gone during the wait. The rewards are drawn again after a failed claim
        // too.
        if (!this.IsMissing())
        {
            ShowRewards();
        }
    }

    protected override void Created()
    {
        foreach (var layer in layers)
        {
            // Moves by just one picture's width before it starts over. As the pictures repeat, the
            // jump back can't be seen; a wrong width would make it show.
            layer.pictures.TweenAnchoredX(layer.pictures.AnchoredPosition.X - layer.width, layer.seconds).SetEase(Ease.Linear).SetLoops(-1);
        }
    }

    protected override void OnBeforeShow(object initData)
    {
        ShowRewards();
        if (GameServerAPI.TeamsState.Find(ClientData.CommonData.GetActiveTeamId()) is not { } team)
        {
            return;
        }
        // The figures are handed out by index below, so the order must be settled first.
        team.SortMembers();
        for (var i = 0; i < pexilRenderers.Count; i++)
        {
            pexilRenderers[i].SafeActive(i < team.fighters.Count);
            if (i < team.fighters.Count)
            {
                pexilRenderers[i].RenderAsync(team.fighters[i]);
            }
        }
    }

    protected override void Update()
    {
        // Each figure comes when it is ready.
        foreach (var pexil in pexilRenderers.Select(renderer => renderer.Pexil).Where(pexil => pexil.Skeleton != null && _running.Add(pexil.Skeleton)))
        {
            pexil.AnimationState.SafePlayAnimation(0, true, Running);
        }
        if (Time.RealNow - _lastUpdate > Pause)
        {
            ShowRewards();
        }
    }

    private void ShowRewards()
    {
        // Stamped here and not in Update, so that a claim or an opening also puts off the next
        // timed renewal.
        _lastUpdate = Time.RealNow;
        var rewards = AfkRewardsService.instance.GetRewards();
        Utils.ShowCachedViews(templateReward, rewards, _rewards, (view, reward) =>
        {
            // This runs every second, so an item is set up again only if its id differs; otherwise
            // just the quantity changes.
            if (view.item?.Id != reward.ItemId)
            {
                view.Setup(Locators.DataSystem.Get<ItemInfos>().Get(reward.ItemId));
            }
            view.SetQuantity(reward.Quantity);
        });
        // The list also holds items with a quantity of 0, so its length doesn't tell whether there
        // is something to claim.
        buttonClaim.Interactable = rewards.Exists(reward => reward.Quantity > 0);
    }
}
