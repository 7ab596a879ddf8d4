/*
 * Shows the configured blitz statuses on the mode's button each time the button is set up, through
 * cached views.
 */
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Blitz battles begin with statuses that change from time to time.</summary>
public class ButtonGameModeBlitz : BaseGameModeButton
{
    private readonly List<StatusView> _statuses = [];

    protected override void Setup() => CheckAndShowStatuses();

    private void CheckAndShowStatuses()
    {
        // A missing list counts as an empty one, which hides the whole group.
        var ids = HttpConstants.Current.battle.blitzStatuses ?? [];
        Get<SceneObject>("tfStatuses").Active = ids.Count > 0;
        Utils.ShowCachedViews(Get<StatusView>("StatusView"), ids, _statuses, (view, id) =>
        {
            view.type = id;
            view.ShowOnStart();
        });
    }
}
