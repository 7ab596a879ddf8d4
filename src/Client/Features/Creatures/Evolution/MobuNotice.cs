using System.Linq;
using Engine;

namespace Mobu;

/// <summary>A mark on a creature that follows what the player has.</summary>
public abstract class MobuNotice : Component
{
    /// <summary>What is shown and hidden.</summary>
    public Transform root;

    protected MobuData mobuData { get; private set; }

    public void Setup(MobuData mobuData)
    {
        this.mobuData = mobuData;
        Refresh();
    }

    public void Refresh() => root.SafeActive(mobuData != null && IsDue());

    protected abstract bool IsDue();

    protected override void Created() => GameServerAPI.On<MobusData>(this, OnMobusChanged);

    protected override void Enabled() => Refresh();

    private void OnMobusChanged(MobusData before, MobusData after) => Setup(mobuData == null ? null : after?.Find(mobuData.PackedId));
}

/// <summary>The creature can evolve.</summary>
public class NoticeEvolveMobu : MobuNotice
{
    protected override bool IsDue() => mobuData.xp.evolvable;
}

/// <summary>The player has a potion from which the creature would learn.</summary>
public class NoticeUseXPPotion : MobuNotice
{
    protected override bool IsDue() =>
        !mobuData.xp.ascendable
        && GameServerAPI.UserItems?.Items.Any(owned => owned.quantity > 0 && owned.Item() is { itemType: ItemType.MxpPotion }) == true;

    protected override void Created()
    {
        base.Created();
        GameServerAPI.On<UserItemsData>(this, OnItemsChanged);
    }

    private void OnItemsChanged(UserItemsData before, UserItemsData after) => Refresh();
}
