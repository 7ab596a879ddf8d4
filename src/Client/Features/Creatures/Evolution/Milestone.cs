/*
 * Draws a reward bar for one body stage, with a slider for the points reached and an item for each
 * reward of that stage. SetData drives it: it stores the entries, finds where the bar starts, lets
 * Init rebuild the items and Refresh place them, then lets SetStar move the slider and unlock what
 * is reached. That order matters, because SetStar measures with the _start and maxStar that the
 * earlier steps leave behind.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Home.UpgradeMobu;
using Mobu;

namespace Home.HomePvE;

/// <summary>The way of a creature from one reward to the next.</summary>
public class Milestone : Component
{
    private const float SlideTime = .5f;

    /// <summary>
    /// Holds the rewards of earlier stages too; they fix the start of the bar but get no item.
    /// </summary>
    [NotInTemplate] public List<Data> itemDatas = [];
    public Transform itemGroup;
    public MilestoneItem refItem;
    public Sprite spriteReceived;
    public Sprite spriteChest;
    public Slider slider;
    public Label txtTotalStar;
    public RewardTooltip tooltip;

    private readonly List<MilestoneItem> items = [];
    private int _start;
    /// <summary>
    /// Starts above _start, so that PlaceOf doesn't divide by zero before any data has come.
    /// </summary>
    private int maxStar = 1;
    private float percent;
    private int totalStar;
    private Tween _slide;

    public class Data
    {
        public int bodyStage;

        /// <summary>The points that it takes.</summary>
        public int star;
        public List<UserItem> rewards = [];
        public bool claimed;
    }

    public void Reset(int currentBodyStage)
    {
        tooltip.SafeActive(false);
        items.ForEach(item => item.Sprite = spriteChest);
        LockAll();
        SetStar(0, animation: false);
    }

    public void SetData(int currentBodyStage, int totalStar, List<Data> data)
    {
        itemDatas = [.. data];
        // The highest reward of the earlier stages, or 0 without any, since Max fails on an empty
        // sequence.
        _start = itemDatas.Where(item => item.bodyStage < currentBodyStage).Select(item => item.star).DefaultIfEmpty(0).Max();
        Init(currentBodyStage);
        SetStar(totalStar, animation: true);
    }

    public void Init(int currentBodyStage)
    {
        items.ForEach(item => item.Owner.Destroy());
        items.Clear();
        foreach (var data in itemDatas.Where(data => data.bodyStage == currentBodyStage))
        {
            var item = refItem.CreateInstance(itemGroup, worldPositionStays: false);
            item.SafeActive(true);
            item.Owner.Name = $"{refItem.Owner.Name}_{data.star}";
            (item.Rewards, item.Star, item.Claimed) = ([.. data.rewards], data.star, data.claimed);
            item.Sprite = data.claimed ? spriteReceived : spriteChest;
            item.OnClicked += ShowTooltip;
            item.OnClickOutside += HideTooltip;
            item.Lock();
            items.Add(item);
        }
        Refresh();
    }

    public void LockAll() => items.ForEach(item => item.Lock());

    /// <summary>Puts every reward where its points are. The way begins behind the rewards of earlier stages.</summary>
    public void Refresh()
    {
        var width = refItem.Transform.Parent.Size.X;
        // The appended value keeps the bar at least one point long, even for a stage without
        // rewards.
        maxStar = items.Select(item => item.Star).Append(_start + 1).Max();
        foreach (var item in items)
        {
            // Shifts the share by half: 0 lands at -width/2 and 1 at width/2. With _start 20 and
            // maxStar 40, a reward at 30 sits at X 0.
            item.Transform.AnchoredPosition = item.Transform.AnchoredPosition with { X = width * (PlaceOf(item.Star) - .5f) };
        }
    }

    public void SetStar(int star, bool animation)
    {
        totalStar = star;
        percent = System.Math.Clamp(PlaceOf(star), 0, 1);
        txtTotalStar.SafeText(star);
        // A slide still running would go on writing its own target into the slider.
        _slide?.Kill();
        if (animation)
        {
            _slide = Tweens.To(() => slider.Value, value => slider.Value = value, percent, SlideTime).SetOwner(slider);
        }
        else
        {
            slider.Value = percent;
        }
        // This only unlocks. When points go down, the items need LockAll first, as Reset does.
        items.FindAll(item => item.Star <= star).ForEach(item => item.Unlock());
    }

    /// <summary>
    /// Rewards out of reach don't count: with 30 points, an unclaimed one at 40 still leaves this
    /// true.
    /// </summary>
    public bool IsAllClaimedItem() => itemDatas.TrueForAll(data => data.claimed || data.star > totalStar);

    /// <summary>
    /// The cast comes before the division, which would otherwise cut the share to a whole number.
    /// </summary>
    private float PlaceOf(int star) => (float)(star - _start) / (maxStar - _start);

    private void ShowTooltip(MilestoneItem item)
    {
        tooltip.SafeActive(true);
        tooltip.Show(item.Star, item.Rewards, item.IsClaimable, item.Claimed);
        tooltip.Transform.Position = item.Transform.Position;
    }

    private void HideTooltip(MilestoneItem item) => tooltip.SafeActive(false);
}
