/*
 * Fills a tooltip with the star count of a milestone, a row for each reward and a line on its
 * state. Show can be called again and again: it destroys the old rows and copies new ones from
 * itemRef, which Created has hidden. The caller works out claimable and claimed, and nothing here
 * checks them.
 */
using System.Collections.Generic;
using Engine;
using Mobu;

namespace Home.UpgradeMobu;

/// <summary>What a milestone gives, and whether the creature is there yet.</summary>
public class RewardTooltip : Component
{
    public static readonly Color COLOR_RED = new(1, .352941f, 0);
    public static readonly Color COLOR_GREEN = new(0, .54902f, .078431f);

    public Label txtStar;
    public RewardTooltipItem itemRef;
    public Label txtClaimable;

    private readonly List<RewardTooltipItem> items = [];

    public void Show(int star, IEnumerable<UserItem> rewards, bool claimable, bool claimed)
    {
        // The rows are destroyed before the list is cleared, as the list is what leads to them.
        items.ForEach(item => item.Owner.Destroy());
        items.Clear();
        foreach (var reward in rewards)
        {
            var row = itemRef.CreateInstance(itemRef.Transform.Parent, worldPositionStays: false);
            // The template is hidden, so its copy has to be switched on.
            row.SafeActive(true);
            row.Item = reward.Item();
            row.ItemName = row.Item?.LName();
            row.Quantity = $"x{reward.quantity}";
            row.imgIcon.SetSpriteFromMasterAssetDB(row.Item?.image);
            items.Add(row);
        }
        txtStar.SafeText(star);
        // Claimed wins over claimable: a claimed reward gets the green line, one out of reach the
        // red line, and one that waits to be claimed gets none.
        txtClaimable.SafeActive(claimed || !claimable);
        txtClaimable.SafeText(I2L.SafeGet(claimed ? "claimed" : "not_claimable"));
        txtClaimable.SafeColor(claimed ? COLOR_GREEN : COLOR_RED);
    }

    protected override void Created() => itemRef.SafeActive(false);
}

public class RewardTooltipItem : Component
{
    public Image imgIcon;
    public Label txtName;
    public Label txtQuantity;

    [NotInTemplate] public ItemInfo Item { get; set; }

    [NotInTemplate]
    public string ItemName
    {
        set => txtName.SafeText(value);
    }

    [NotInTemplate]
    public string Quantity
    {
        set => txtQuantity.SafeText(value);
    }

    [NotInTemplate]
    public Sprite Icon
    {
        set => imgIcon.SafeSprite(value);
    }
}
