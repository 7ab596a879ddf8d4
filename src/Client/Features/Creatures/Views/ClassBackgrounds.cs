/*
 * Crossfades between class backgrounds with two stacked images: the old picture moves to the
 * foreground and fades out while the new one fades in behind it.
 */
using System;
using System.Collections.Generic;
using Engine;
using Mobu;

/// <summary>The world of a creature's class. One fades into the next.</summary>
public class ClassBackgrounds : Component
{
    private const float FadeTime = .6f;

    public Image background;
    public Image foreground;

    /// <summary>Named "bg-" and the class.</summary>
    public List<Sprite> backgrounds = [];

    public void Set(MobuClass mobuClass)
    {
        var next = backgrounds.Find(sprite => sprite.Name.EndsWith($"bg-{mobuClass}", StringComparison.OrdinalIgnoreCase));
        // A class without a picture keeps the present one, and the same picture isn't faded into
        // itself.
        if (next == null || next == background.Sprite)
        {
            return;
        }
        // A running fade is finished first, or it would go on changing the alphas that are set
        // next.
        Tweens.Kill(foreground, complete: true);
        Tweens.Kill(background, complete: true);
        (foreground.Sprite, foreground.Alpha) = (background.Sprite, 1);
        (background.Sprite, background.Alpha) = (next, 0);
        foreground.TweenAlpha(0, FadeTime);
        background.TweenAlpha(1, FadeTime);
    }
}
