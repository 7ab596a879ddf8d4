/*
 * Lights a dot when creatures of the player can grow, for one chosen creature or as a count over
 * the whole collection. Both marks follow items and creatures, since both signs lead to a recount.
 * The single mark needs its id from outside first.
 */
using System.Linq;
using Engine;
using static Mobu.NoticeUpgradeMobu;

namespace Mobu;

/// <summary>One starter creature can grow.</summary>
public class UpgradeMobuBadge : NotificationBadge
{
    [InTemplate] private NoticeUpgradeMobuType _type;

    private string _mobuPackedId;
    private MobuData _mobu;

    [NotInTemplate]
    public string MobuPackedId
    {
        get => _mobuPackedId;
        set
        {
            _mobuPackedId = value;
            // A blank id is stored but starts no recount, so the last count stays until something
            // else asks.
            if (!string.IsNullOrWhiteSpace(value))
            {
                CheckNotify();
            }
        }
    }

    protected override void Follow()
    {
        FollowState<UserItemsData>();
        FollowState<MobusData>();
    }

    /// <summary>
    /// With a blank id the creature found last is used again; with an id but no creature data the
    /// lookup gives null and the count 0.
    /// </summary>
    protected override void DoCheckNotify()
    {
        // An upgrade brings a new record of the creature.
        _mobu = string.IsNullOrWhiteSpace(_mobuPackedId) ? _mobu : GameServerAPI.MobusData?.Find(_mobuPackedId);
        Count = _mobu != null && UpgradeMobuService.CanGrow(_mobu, _type) ? 1 : 0;
    }
}

/// <summary>How many starter creatures can grow.</summary>
public class UpgradeMobusBadge : NotificationBadge
{
    protected override void Follow()
    {
        FollowState<UserItemsData>();
        FollowState<MobusData>();
    }

    protected override void DoCheckNotify() =>
        Count = GameServerAPI.MobusData?.Items.Count(mobu => mobu.IsStarterUpgradable()) ?? 0;
}
