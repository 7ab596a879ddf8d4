using System;
using Engine;

namespace Mobu;

// A click on one bar shows the percentage on all bars of its group for a while.
public partial class FighterHpBar
{
    public string groupId = "default";

    private bool showingPer;

    /// <summary>Gets the group, and whether percentages are hidden at this moment.</summary>
    public static event Action<string, bool> onShowPercent;

    public void OnPointerDown(PointerEvent pointer)
    {
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        if (!percentText.IsMissing())
        {
            onShowPercent?.Invoke(groupId, !percentText.Owner.Active);
        }
    }

    protected override void Enabled() => onShowPercent += ShowPercent;

    protected override void Disabled() => onShowPercent -= ShowPercent;

    private void ShowPercent(string group, bool show)
    {
        if (showingPer || group != groupId || percentText.IsMissing() || hpText.IsMissing())
        {
            return;
        }
        showingPer = true;
        (percentText.Alpha, hpText.Alpha) = (0, 1);
        percentText.Owner.Active = true;
        Tweens.Sequence(this)
            .Append(percentText.TweenAlpha(1, .7)).Join(hpText.TweenAlpha(0, 1))
            .Wait(2)
            .Append(percentText.TweenAlpha(0, .3)).Join(hpText.TweenAlpha(1, .5))
            .OnComplete(() =>
            {
                (percentText.Alpha, hpText.Alpha) = (0, 1);
                showingPer = false;
            })
            .SetRealTime();
    }
}
