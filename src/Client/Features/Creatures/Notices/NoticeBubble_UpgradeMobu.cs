/*
 * Shows while the creature with the given packed id can grow in the way set by _upgradeType. A new
 * id, or a change of the player's items or creatures, only marks the bubble dirty; Execute then
 * asks UpgradeMobuService again.
 */
using Engine;
using static Mobu.NoticeUpgradeMobu;

namespace Mobu.Notice;

/// <summary>A starter creature can grow. A click goes where it does.</summary>
public class NoticeBubble_UpgradeMobu : NoticeBubble
{
    [InTemplate] private NoticeUpgradeMobuType _upgradeType;

    private string _mobuPackedId;

    [NotInTemplate]
    public string MobuPackedId
    {
        get => _mobuPackedId;
        set
        {
            _mobuPackedId = value;
            IsDirty = true;
        }
    }

    /// <summary>
    /// Looked up at each use, so that a click acts on what the store holds by then. Null, before
    /// the store is there or for an unknown id, hides the bubble and makes a click do nothing.
    /// </summary>
    private MobuData Mobu => GameServerAPI.MobusData?.Find(_mobuPackedId);

    public void OnClicked_Bubble()
    {
        if (Mobu is { } mobu)
        {
            Utils.ShowMobuEvolution(mobu);
        }
    }

    protected override void Created()
    {
        GetBelow<Button>(inactive: true).SetClickListener(OnClicked_Bubble);
        GameServerAPI.On<UserItemsData>(this, OnItemsChanged);
        GameServerAPI.On<MobusData>(this, OnMobusChanged);
    }

    protected override void Execute()
    {
        var mobu = Mobu;
        CanShow = mobu != null && UpgradeMobuService.CanGrow(mobu, _upgradeType);
    }

    private void OnItemsChanged(UserItemsData before, UserItemsData after) => IsDirty = true;

    private void OnMobusChanged(MobusData before, MobusData after) => IsDirty = true;
}
