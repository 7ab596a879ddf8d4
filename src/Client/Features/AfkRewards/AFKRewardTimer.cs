/*
 * Writes the time since the last claim, held between 0 and the maximum, where another text takes
 * over. Update rewrites the label only when the second has changed.
 */
using System;
using Engine;
using Mobu;

namespace Home.HomePvE;

/// <summary>How long the creatures have been out.</summary>
public class AFKRewardTimer : Component
{
    public Label tmpTimer;

    /// <summary>
    /// Outside the clamped range, so even 0 seconds gets written at first.
    /// </summary>
    private long _shown = -1;

    protected override void Update()
    {
        var elapsed = Math.Clamp(AfkRewardsService.GetElapsedSeconds(), 0, AfkRewardsService.maxSeconds);
        if (elapsed == _shown)
        {
            return;
        }
        _shown = elapsed;
        var text = elapsed == AfkRewardsService.maxSeconds ? I2L.afk_timer_max_time : I2L.afk_timer_remain_time;
        tmpTimer.SafeText(text.Replace("{Time}", ExtensionUtils.FormatTimeFromSeconds(elapsed)));
    }
}
