/*
 * Decides whether the bubble shows for one team. SetData stores the team id with its creature ids
 * and marks the bubble dirty; Execute then looks the ids up until it meets one that is lent out.
 */
using System.Collections.Generic;
using Core;
using Engine;

namespace Mobu.Notice;

/// <summary>The main team holds a creature that is lent out.</summary>
public class NoticeBubble_ButtonMobu : NoticeBubble
{
    [NotInTemplate] public int TeamId { get; private set; }

    [NotInTemplate] public List<string> MobuIds { get; } = [];

    public void SetData(int teamId, IEnumerable<string> mobuIds)
    {
        TeamId = teamId;
        MobuIds.Clear();
        MobuIds.AddRange(mobuIds);
        IsDirty = true;
    }

    protected override void Start()
    {
        base.Start();
        SignalHub.On<HomeButtonMobuClick>(this, OnClicked);
    }

    /// <summary>
    /// A team id of 0 counts as no team and hides the bubble.
    /// </summary>
    protected override void Execute() =>
        CanShow = TeamId != 0 && MobuIds.Exists(static id => GameServerAPI.MobusData.Find(id).IsDelegating());

    private void OnClicked(HomeButtonMobuClick signal) => IsDirty = true;
}
