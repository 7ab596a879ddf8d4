/*
 * Draws a level's reward as a cell and, in the subclass, as a panel that also lists the contents.
 * Setup stores the data, turns the level's item pack into its guaranteed entries and hands both to
 * the virtual OnSetup. There the base class fills icon, quantity and state, and
 * ItemView_RewardContent adds list, title and description. The state is worked out from the
 * profile level and the claim flag during Setup, so a later change of either shows after another
 * Setup. Clicks go out through OnClicked with the cell itself.
 */
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Mobu.LevelReward;

/// <summary>What reaching a level gives, and whether the player has taken it.</summary>
public class ItemView_Reward : Component
{
    public Image imgIcon;
    public Label txtRequiredLevel;

    /// <summary>Below the level's number.</summary>
    public Face token;
    public Label txtQuantity;
    public SceneObject claimableObject;
    public SceneObject claimedObject;
    public SceneObject selectedObject;
    public UIGrayScale grayscale;

    private bool _selected;

    public Listeners<ItemView_Reward> OnClicked { get; } = new();

    [NotInTemplate] public ProgressionRewardData data { get; set; }

    [NotInTemplate]
    public bool selected
    {
        get => _selected;
        set
        {
            _selected = value;
            selectedObject.SafeActive(value);
        }
    }

    public Vector3 Position => Transform.Position;

    public void Setup(ProgressionRewardData levelReward)
    {
        // A null reward changes nothing: data and the drawn content stay as they were.
        if (levelReward == null)
        {
            return;
        }
        data = levelReward;
        var pack = data.expLevel.ItemPack();
        var entries = pack?.GetGuaranteedEntries() ?? [];
        // An empty pack is logged but still drawn, so OnSetup must cope with no entries and with a
        // null pack.
        if (entries.Count == 0)
        {
            Log.Error("UserItems count is 0, packId: " + data.expLevel.reward);
        }
        OnSetup(pack, entries);
        this.RebuildLayout_ForChildren(Transform);
    }

    public void OnClick() => OnClicked.Invoke(this);

    protected virtual void OnSetup(ItemPackInfo pack, List<ItemPackEntry> entries)
    {
        // Reaching the level is enough. For a player at level 5, a reward for 6 is locked and gets
        // "slot", one for 5 gets "knob" and one for 4 gets "track-on".
        var isLocked = GameServerAPI.ProfileState.level < data.Level;
        txtRequiredLevel.SafeText(data.Level);
        if (!token.IsMissing())
        {
            token.Style = Theme.Current.Face(isLocked ? "slot" : GameServerAPI.ProfileState.level == data.Level ? "knob" : "track-on");
        }
        // A locked reward that is not claimed shows neither of the two marks.
        claimableObject.SafeActive(!data.userRewardData.isClaimed && !isLocked);
        claimedObject.SafeActive(data.userRewardData.isClaimed);
        var first = entries.Count > 0 ? entries[0] : null;
        // Several entries share the pack's picture, a single one shows its item's. More than one
        // entry implies that pack is not null, as the entries came from it.
        ShowIcon(entries.Count > 1 ? pack.image : first?.Item()?.image);
        txtQuantity.SafeText(first == null ? "" : QuantityOf(first));
        txtQuantity.SafeActive(entries.Count < 2);
        grayscale.OrNull()?.SetGrayscaleForce(isLocked);
    }

    /// <summary>
    /// An entry without a known item has a null type and falls to the last arm, so the other arms
    /// can use Item() without a check. An Avatar looks up "gift_avatar"; an ordinary item shows its
    /// minimum quantity after an "x".
    /// </summary>
    private static string QuantityOf(ItemPackEntry entry) => entry.Item()?.itemType switch
    {
        ItemType.Feature => entry.Item().LName(),
        ItemType.Avatar or ItemType.Border or ItemType.Sticker => I2L.SafeGet("gift_" + entry.Item().itemType.ToString().ToLowerInvariant()),
        _ => "x" + entry.minQuantity.Format(),
    };

    private void ShowIcon(string image)
    {
        imgIcon.SafeActive(!string.IsNullOrEmpty(image));
        if (!string.IsNullOrEmpty(image))
        {
            imgIcon.SetSpriteFromMasterAssetDB(image);
        }
    }
}

/// <summary>The same with everything that is in it.</summary>
public class ItemView_RewardContent : ItemView_Reward
{
    public SceneObject scrollViewItems;
    public ItemView refItemView;
    public Label txtTitle;
    public Label txtDescription;

    private readonly List<ItemView> items = [];

    protected override void OnSetup(ItemPackInfo pack, List<ItemPackEntry> entries)
    {
        base.OnSetup(pack, entries);
        var isMany = entries.Count > 1;
        scrollViewItems.SafeActive(isMany);
        // A single entry is already drawn by the base call, so the list is then given nothing to
        // show.
        Utils.ShowCachedViews(refItemView, isMany ? entries : [], items, (view, entry) =>
        {
            view.Setup(entry.Item());
            view.SetQuantity(entry.minQuantity);
        });
        if (isMany)
        {
            txtTitle.SafeText(TextOf("Item/i2l_pack_title_" + pack.id));
            txtDescription.SafeText(TextOf("Item/i2l_pack_desc_" + pack.id));
        }
        else if (entries.Count == 1 && entries[0].Item() is { } item)
        {
            txtTitle.SafeText(item.LName());
            txtDescription.SafeText(item.LDesc());
        }
    }

    private static string TextOf(string key) => I2L.SafeGet(key, key);
}
