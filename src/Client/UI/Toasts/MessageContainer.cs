using System.Collections.Generic;
using Engine;
using Mobu.Toast.Core;

namespace Mobu.Toast.Tovren;

/// <summary>Toasts one after the other, in a column or a row. Those that are left close the gap of one that goes.</summary>
public class MessageContainer : Container
{
    private const float FadeDuration = .7f;

    private readonly List<Transform> _empties = [];

    /// <summary>Units of height in a second.</summary>
    public float moveSpeed = 50;

    protected override void OnShow(IToastView view)
    {
        if (view.Owner.Get<OpacityGroup>() is { } group)
        {
            group.Alpha = 0;
            group.TweenAlpha(1, FadeDuration);
        }
    }

    protected override void OnHide(IToastView view)
    {
        var empty = new SceneObject("Empty", Owner).Transform;
        empty.SiblingIndex = view.Transform.SiblingIndex;
        empty.SizeDelta = view.Transform.Size;
        _empties.Add(empty);
    }

    protected override void Update()
    {
        if (_empties.Count == 0)
        {
            return;
        }
        foreach (var empty in _empties)
        {
            empty.SizeDelta -= new System.Numerics.Vector2(0, Time.Delta * moveSpeed);
        }
        foreach (var gone in _empties.FindAll(empty => empty.SizeDelta.Y <= 0))
        {
            gone.Owner.Destroy();
            _empties.Remove(gone);
        }
        Layout.MarkDirty(Transform);
    }
}
