/*
 * Checks the local clock each minute while enabled and blends the night pictures over the day
 * ones, with the light on only in full night.
 */
using System;
using System.Collections;
using Engine;

namespace Mobu;

/// <summary>Night falls over home when it does where the player lives.</summary>
public class HomeCentreViewLayers : Component
{
    private const float ScheduleTimeCheck = 60;

    public Graphic imgBackgroundDay;
    public Graphic imgBackgroundNight;
    public Graphic imgGiftDay;
    public Graphic imgGiftNight;
    public SceneObject imgLight;

    protected override void Enabled() => Run(FollowClock());

    private IEnumerator FollowClock()
    {
        while (true)
        {
            Show(NightAt(Time.UtcNow.ToLocalTime()));
            yield return new WaitSeconds(ScheduleTimeCheck);
        }
    }

    /// <summary>Up to 0 it is day, from 1 on night, between them dawn or dusk.</summary>
    private static float NightAt(DateTime time)
    {
        // The minimum of 1 keeps the twilight hours off both limits in Show: 5:00 gives 59/60,
        // about .983, and 17:00 about .017, so both layers show. 17:30 gives .5.
        var part = Math.Max(time.Minute, 1) / 60f;
        return time.Hour switch
        {
            5 => 1 - part,
            17 => part,
            >= 6 and <= 16 => -2,
            _ => 2,
        };
    }

    private void Show(float night)
    {
        // The -2 and 2 of NightAt lie well beyond these limits; the alpha is clamped because of
        // them.
        var (isDay, isNight) = (night < .01f, night > .99f);
        foreach (var day in new[] { imgBackgroundDay, imgGiftDay })
        {
            // Day stays visible beneath the half transparent night until night is complete.
            day.SafeActive(!isNight);
        }
        foreach (var layer in new[] { imgBackgroundNight, imgGiftNight })
        {
            layer.SafeActive(!isDay);
            if (!layer.IsMissing())
            {
                layer.Color = Color.White.WithAlpha(Math.Clamp(night, 0, 1));
            }
        }
        imgLight.SafeActive(isNight);
    }
}
