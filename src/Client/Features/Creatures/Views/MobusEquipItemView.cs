using System;
using Engine;

namespace Mobu;

/// <summary>One of the creatures that wear an item.</summary>
public class MobusEquipItemView : Component
{
    private const int LongestName = 12;

    public MobuAvatarView avatarView;
    public Label mobuName;
    [NotInTemplate] public MobuEquipItemData mobuEquipItemData;
    [NotInTemplate] public string itemId;
    [NotInTemplate] public Action<MobuEquipItemData> onClickTakeItem;

    /// <summary>A creature that the player no longer has leaves no row.</summary>
    public void Setup(MobuEquipItemData data, string item, Action<MobuEquipItemData> onTake)
    {
        (mobuEquipItemData, itemId, onClickTakeItem) = (data, item, onTake);
        var mobu = GameServerAPI.MobusData.Find(data.mobuConfig.Id);
        mobuName.SafeText(mobu?.Name().TrimIfLongerThanMaxLength(LongestName));
        avatarView.Setup(mobu);
        mobuName.SafeActive(mobu != null);
        this.SafeActive(mobu != null);
    }
}
