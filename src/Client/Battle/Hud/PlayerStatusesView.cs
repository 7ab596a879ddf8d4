/*
 * Shows the statuses that touch one player but no single fighter, through a pool of StatusView
 * copies that grows on demand and is hidden and reused instead of destroyed.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tovren.State;

namespace Mobu;

/// <summary>What lies on a player as a whole, and on none of the fighters.</summary>
public class PlayerStatusesView : Component
{
    public StatusView statusTemplate;

    private readonly List<StatusView> poolStatus = [];

    public void Show(IEnumerable<StatusState> statuses, int player)
    {
        var shown = statuses.Where(status => IsShown(status, player)).ToList();
        foreach (var view in poolStatus)
        {
            // This has to be done before the next loop: after it, a hidden view belongs to no
            // shown status and can be taken for another one.
            view.Owner.Active = shown.Exists(status => status.Info.Id == view.id);
        }
        foreach (var status in shown)
        {
            var view = poolStatus.Find(view => view.id == status.Info.Id) ?? poolStatus.Find(view => !view.Owner.Active);
            var isNew = view == null;
            if (isNew)
            {
                view = statusTemplate.Owner.Copy(statusTemplate.Owner.Parent).Get<StatusView>();
                poolStatus.Add(view);
            }
            view.Owner.Active = true;
            // Setup goes first, because the tooltip takes over the type that it sets.
            view.Setup(status);
            view.SetTooltipVisible(true);
            if (isNew)
            {
                view.Emphasize();
            }
        }
    }

    protected override void Created() => statusTemplate.SafeActive(false);

    /// <summary>
    /// A status without an image in its master row is left out, as is one whose row is null.
    /// </summary>
    private static bool IsShown(StatusState status, int player) =>
        status is { IsActive: true, Info.Invisible: false, AffectedFighterIndices.Count: 0 }
        && status.AffectedPlayerIndices.Contains((uint)player)
        && !string.IsNullOrEmpty(status.Info.master?.image);
}
