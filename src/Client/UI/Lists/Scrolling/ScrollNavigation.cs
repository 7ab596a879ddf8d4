using System;
using System.Collections;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Turns the pages of a list by buttons, and tells when its end is reached, so that more can be loaded.</summary>
public class ScrollNavigation : Component
{
    public enum ScrollType
    {
        Horizontal,
        Vertical,
    }

    private const double PageTime = .3;

    public ScrollRect scrollRect;
    public ScrollType direction;
    public Button btnFirst;
    public Button btnPrevious;
    public Button btnNext;
    public Button btnLast;

    /// <summary>The part of the way that a page is.</summary>
    public float pageSegment;
    public int pageCount = 1;

    /// <summary>Where the list stood before, as the way that is left to its end.</summary>
    private float? _last;

    public Listeners ReachedMaxEvent { get; } = new();

    private bool IsVertical => direction == ScrollType.Vertical;

    /// <summary>The way that is left: 1 at the beginning, 0 at the end.</summary>
    private float Rest
    {
        get => RestOf(scrollRect.NormalizedPosition);
        set
        {
            if (IsVertical)
            {
                scrollRect.VerticalPosition = value;
            }
            else
            {
                scrollRect.HorizontalPosition = 1 - value;
            }
        }
    }

    public void SetScrollRect(ScrollRect scrollArea)
    {
        scrollRect.OrNull()?.Changed.Remove(OnValueChanged);
        scrollRect = scrollArea;
        scrollRect.OrNull()?.Changed.Add(OnValueChanged);
    }

    /// <summary>Counts the pages anew, two frames after the data have changed.</summary>
    public void Refresh()
    {
        if (Owner.ActiveInHierarchy)
        {
            Run(CountPages());
        }
    }

    public void OnClick_First() => ScrollTo(1);

    public void OnClick_Previous() => ScrollTo(Rest + pageSegment);

    public void OnClick_Next() => ScrollTo(Rest - pageSegment);

    public void OnClick_Last()
    {
        ScrollTo(0);
        ReachedMaxEvent.Invoke();
    }

    protected override void Start() => SetScrollRect(scrollRect);

    private float RestOf(Vector2 position) => IsVertical ? position.Y : 1 - position.X;

    private void ScrollTo(float rest)
    {
        Tweens.Kill(this);
        Tweens.To(() => Rest, value => Rest = value, Math.Clamp(rest, 0, 1), PageTime).SetEase(Ease.InOutSine).SetRealTime().SetOwner(this);
    }

    private IEnumerator CountPages()
    {
        yield return null;
        var (content, view) = (scrollRect.Content.Size, (scrollRect.Viewport.OrNull() ?? scrollRect.Transform).Size);
        pageCount = Math.Max(1, (int)MathF.Ceiling(IsVertical ? content.Y / view.Y : content.X / view.X));
        pageSegment = pageCount == 1 ? 0 : 1f / (pageCount - 1) + .001f;
        yield return null;
        foreach (var button in (ReadOnlySpan<Button>)[btnFirst, btnPrevious, btnNext, btnLast])
        {
            button.SafeInteractable(pageCount > 1);
        }
    }

    /// <summary>Coming to rest at the end doesn't tell again.</summary>
    private void OnValueChanged(Vector2 position)
    {
        var rest = RestOf(position);
        var hasArrived = _last > 0 && rest <= 0;
        _last = rest;
        if (hasArrived)
        {
            ReachedMaxEvent.Invoke();
        }
    }
}
