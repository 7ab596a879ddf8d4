using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>A dot on a feature that the player has not opened yet on this machine.</summary>
public class FirstTimeBadge : NotificationBadge, IPointerClick
{
    private static readonly string[] _screens = ["play", "sign_in", "team_guide"];

    public string id;

    /// <summary>A click takes the dot away; else somebody else must.</summary>
    public bool trackClick = true;

    /// <summary>The ids that a dot can stand for.</summary>
    public static List<string> featureValues => [.. FeatureInfo.featureValues, .. _screens];

    private static UserFeatureMarkerData Markers => Locators.DataSystem.Get<UserFeatureMarkerData>();

    public void OnPointerClick(PointerEvent pointer)
    {
        if (IsShow && trackClick)
        {
            Markers.viewedFeatureIds.Add(id);
            Markers.MarkDirty();
            CheckNotify();
        }
    }

    protected override void DoCheckNotify() => Count = Markers.viewedFeatureIds.Contains(id) ? 0 : 1;
}
