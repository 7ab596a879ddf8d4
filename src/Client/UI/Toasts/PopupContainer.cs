using System.Numerics;
using Engine;
using Mobu.Toast.Core;

namespace Mobu.Toast.Tovren;

/// <summary>Toasts rise a little and fade.</summary>
public class PopupContainer : Container
{
    protected override void OnShow(IToastView view)
    {
        view.Transform.Position = Vector3.Zero;
        view.Transform.AnchoredPosition = Vector2.Zero;
        // The view's last toast may have gone before its motion ended.
        Tweens.Kill(view);
        var motion = Tweens.Sequence(view).Append(view.Transform.TweenAnchored(new(0, 40), .5)).Wait(1);
        if (view.Owner.Get<OpacityGroup>() is { } group)
        {
            group.Alpha = 1;
            motion.Append(group.TweenAlpha(0, .4));
        }
    }

    protected override void OnHide(IToastView view)
    {
    }
}

/// <summary>Toasts that stand still.</summary>
public class SimpleContainer : Container
{
    protected override void OnShow(IToastView view)
    {
    }

    protected override void OnHide(IToastView view)
    {
    }
}
