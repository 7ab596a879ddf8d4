using Mobu;

namespace Home.HomePvE;

/// <summary>The cell of a rune.</summary>
public partial class RuneView : ItemView;

/// <summary>The cell of a charm.</summary>
public partial class CharmView : ItemView
{
    /// <summary>Null for an item that is no charm.</summary>
    public CharmInfo CharmInfo;

    public override void Setup(ItemInfo info)
    {
        base.Setup(info);
        CharmInfo = info == null ? null : Locators.DataSystem.Get<CharmInfos>().Get(info.id);
    }
}
