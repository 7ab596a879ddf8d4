using System;
using Engine.Figures;

namespace Mobu;

/// <summary>An item that stands for a starter creature, shown as that creature.</summary>
public class MobuItemView : ItemView
{
    private const string Prefix = "mobu";

    public SkeletonGraphic graphic;

    public static bool IsMobu(string itemId) => itemId?.StartsWith(Prefix, StringComparison.Ordinal) == true;

    public override void Setup(ItemInfo info)
    {
        base.Setup(info);
        if (info == null || !IsMobu(info.id) || Locators.DataSystem.Get<StarterMobuInfos>().GetByItemId(info.id) is not { } starter)
        {
            return;
        }
        tmpName.SafeText(info.LName());
        var packedId = BaseMobuData.ToPackedId(MobuType.starter, starter.mobuId, GameServerAPI.LoginState.userID);
        Locators.Mobu2dPexilGenerator.RenderMobuAsync(graphic, packedId, starter.genes, null, null);
    }

    /// <summary>A creature needs no tooltip of its item.</summary>
    protected override void Created()
    {
    }
}
