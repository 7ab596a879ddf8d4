/*
 * Shows an icon for each tag of a creature, reusing icons between calls, and hides itself when
 * there are no tags.
 */
using System.Collections.Generic;
using Engine;
using Mobu;

namespace Home.Rewards;

/// <summary>The collections that a creature belongs to.</summary>
public class CollectableTags : Component
{
    [InTemplate] private Image _icon;

    private readonly List<Image> _items = [];

    public void SetMobu(MobuData mobuData)
    {
        var tags = mobuData.GetAllTags();
        // A tag without a sprite leaves the icon's current one.
        Utils.ShowCachedViews(_icon, tags, _items, (icon, tag) => icon.SafeSprite(MasterAssetDB.GetSprite(Utils.GetTagSpriteName(tag, true)) ?? icon.Sprite));
        this.SafeActive(tags.Count > 0);
    }
}
