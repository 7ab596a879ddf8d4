/*
 * Shows a row of tag pictures for a creature and hides itself when there are none.
 */
using System.Collections.Generic;
using Engine;
using Mobu;

namespace Home.Rewards;

/// <summary>The collections that a creature belongs to.</summary>
public class CollectableTags : Component
{
    /// <summary>With their names, as long as there are few.</summary>
    public bool named;

    [InTemplate] private Image _icon;

    private readonly List<Image> _items = [];

    public void SetMobu(MobuData mobuData)
    {
        var tags = mobuData.GetAllTags();
        // With a limit of 2, three tags shrink to bare icons even where names are wanted.
        var iconOnly = !named || tags.Count > HttpConstants.Current.common.mobuFullTagLimit;
        Utils.ShowCachedViews(_icon, tags, _items, (icon, tag) =>
        {
            icon.Sprite = MasterAssetDB.GetSprite(Utils.GetTagSpriteName(tag, iconOnly)) ?? icon.Sprite;
            var size = icon.Sprite.NativeSize;
            // Keeps the proportions at the present height: a 120 by 40 picture at height 30
            // becomes 90 wide.
            icon.Owner.GetOrAdd<LayoutElement>().PreferredWidth = size.X / size.Y * icon.Transform.Size.Y;
        });
        this.SafeActive(tags.Count > 0);
    }
}
