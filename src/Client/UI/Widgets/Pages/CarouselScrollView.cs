/*
 * Lays out pages at offset plus multiples of step and moves the content that holds them, by tween
 * or by drag. Both ways go through SetContentPosition, which also carries end pages to the other
 * side, so the content can run on while pages still surround the view. _children holds the present
 * order and must match the sibling order in m_Content; _pages keeps the counted order for the page
 * numbers. A change of children leads through OnPagesChanged to a reload and a new layout.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Answers to the wish that everything on an object is laid out anew.</summary>
public interface IRebuildsLayout
{
    void RebuildLayout();
}

/// <summary>Pages that follow each other without an end: what leaves at one side comes back at the other.</summary>
public class CarouselScrollView : Component, IRebuildsLayout, IBeginDrag, IDrag, IEndDrag
{
    public enum Direction
    {
        Left,
        Up,
        Right,
        Down,
        None,
    }

    /// <summary>Seconds for the way of one page.</summary>
    private const float duration = .4f;

    /// <summary>The part of a page that a command pushes, enough to settle on the next one.</summary>
    private const float Push = .8f;

    /// <summary>Turns the pages by itself.</summary>
    public Direction autoMove = Direction.None;
    public float moveInterval = 5;

    /// <summary>From one page to the next.</summary>
    public Vector2 step = new(200, 100);

    /// <summary>The place of the first page.</summary>
    public Vector2 offset;

    [InTemplate] private bool m_Horizontal = true;
    [InTemplate] private bool m_Vertical = true;
    [InTemplate] private Transform m_Viewport;
    [InTemplate] private Transform m_Content;

    /// <summary>As they lie now.</summary>
    private readonly List<Transform> _children = [];

    /// <summary>As they were counted; this order gives them their numbers.</summary>
    private readonly List<Transform> _pages = [];
    private Tween _tweener;
    private float _sinceLastMove;
    private Vector2 _pointerStart, _contentStart;
    private bool _isDragging;

    /// <summary>Told the number of pages.</summary>
    public Listeners<int> onChangeTotalPage { get; } = new();

    /// <summary>Told the number of the page that is seen, from 0.</summary>
    public Listeners<int> onChangePage { get; } = new();

    /// <summary>
    /// The content moves against step to bring the next page into view, hence the minus.
    /// </summary>
    public void NextPage() => Move(-Push * step);

    public void PreviousPage() => Move(Push * step);

    /// <summary>Comes to rest on a page in that direction.</summary>
    public void Move(Vector2 delta)
    {
        var from = m_Content.AnchoredPosition;
        var target = new Vector2(Settle(from.X, delta.X, step.X), Settle(from.Y, delta.Y, step.Y));
        var length = Math.Abs(step.X != 0 ? step.X : step.Y);
        // Two running tweens would both write the position, so the old one ends first.
        _tweener?.Kill();
        // The time shrinks with the way that is left: with a step of (200, 0), a remaining 100
        // takes .2 seconds.
        _tweener = Tweens.To(() => m_Content.AnchoredPosition, SetContentPosition, target, Vector2.Distance(from, target) * duration / length)
            .OnComplete(UpdateIndicator)
            .SetOwner(this);
        // A move by hand also begins the wait for the next automatic one anew.
        _sinceLastMove = 0;
    }

    public void RebuildLayout()
    {
        m_Content.AnchoredPosition = Vector2.Zero;
        // Another caller may ask for the layout before the pages were first counted.
        if (_children.Count == 0)
        {
            Reload();
        }
        for (var i = 0; i < _children.Count; i++)
        {
            _children[i].AnchoredPosition = offset + step * i;
        }
        UpdateIndicator();
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
        if (pointer.TryGetLocal(m_Viewport, out _pointerStart))
        {
            _contentStart = m_Content.AnchoredPosition;
            _isDragging = true;
        }
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (_isDragging && pointer.Button == MouseButton.Left && pointer.TryGetLocal(m_Viewport, out var at))
        {
            _tweener?.Kill();
            // Counted from where the drag began, not from the last event. Wrapping moves pages and
            // never the content, so this start stays valid.
            SetContentPosition(_contentStart + at - _pointerStart);
        }
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        _isDragging = false;
        // Only the direction counts, so a fast pointer does not skip pages. A zero vector cannot
        // be normalized without giving NaN, so a still pointer passes zero.
        Move(pointer.Delta.Length() > 1e-5f ? Vector2.Normalize(pointer.Delta) : Vector2.Zero);
    }

    protected override void Start() => OnPagesChanged();

    protected override void ChildrenChanged() => OnPagesChanged();

    protected override void Update()
    {
        if (HaveChildrenChanged())
        {
            OnPagesChanged();
        }
    }

    protected override void LateUpdate()
    {
        if (autoMove == Direction.None || _isDragging || _children.Count < 2)
        {
            return;
        }
        _sinceLastMove += Time.Delta;
        if (_sinceLastMove < moveInterval)
        {
            return;
        }
        if (autoMove is Direction.Up or Direction.Right)
        {
            NextPage();
        }
        else
        {
            PreviousPage();
        }
    }

    protected override void Disabled() => _isDragging = false;

    /// <summary>
    /// Goes to the next multiple of step on the side of by. With step 200 and from 0, by -160 gives
    /// floor(-.8) = -1, so -200; by 160 gives 0 + 1, so 200. If by is 0 the floor alone decides:
    /// -130 goes to -200. An axis without a step rests at 0.
    /// </summary>
    private static float Settle(float from, float by, float step) =>
        step == 0 ? 0 : step * (MathF.Floor((from + by) / step) + (by / step > 0 ? 1 : 0));

    private void OnPagesChanged()
    {
        Reload();
        // This component answers too, and sets the places of the pages just counted.
        foreach (var component in Owner.GetAll<IRebuildsLayout>())
        {
            component.RebuildLayout();
        }
    }

    private void Reload()
    {
        _pages.Clear();
        _pages.AddRange(m_Content.Children.Where(child => child.Owner.Active));
        _children.Clear();
        _children.AddRange(_pages);
        onChangeTotalPage.Invoke(_pages.Count);
    }

    private bool HaveChildrenChanged()
    {
        var count = 0;
        for (var i = 0; i < m_Content.Children.Count; i++)
        {
            var child = m_Content.Children[i];
            // The count is compared first, so that an added page does not read past the end of the
            // list. A different order counts as a change as well.
            if (child.Owner.Active && (count == _children.Count || _children[count++] != child))
            {
                return true;
            }
        }
        return count != _children.Count;
    }

    private void SetContentPosition(Vector2 position)
    {
        // Wrap reads both ends of the list, and a single page has no other end to go to.
        if (_children.Count < 2)
        {
            return;
        }
        var now = m_Content.AnchoredPosition;
        m_Content.AnchoredPosition = new(m_Horizontal ? position.X : now.X, m_Vertical ? position.Y : now.Y);
        while (Wrap())
        {
        }
    }

    private float DistanceOf(Vector2 place) => (place + m_Content.AnchoredPosition).Length();

    /// <summary>Brings the outermost page to the other end when it is nearer there.</summary>
    private bool Wrap()
    {
        var (first, last) = (_children[0], _children[^1]);
        var (toFirst, toLast) = (DistanceOf(first.AnchoredPosition), DistanceOf(last.AnchoredPosition));
        // Ends that are about equally far away are in balance, and the margin absorbs rounding.
        if (Math.Abs(toFirst - toLast) < 2)
        {
            return false;
        }
        var isBehind = toFirst > toLast;
        var place = isBehind ? last.AnchoredPosition + step : first.AnchoredPosition - step;
        // Only a strictly nearer place is taken, or two pages could change sides for ever. With
        // step (200, 0), pages at 0, 200 and 400 and the content at 0, the last goes to -200, as
        // 200 is less than 400. Then both ends are 200 away and it stops.
        if (Math.Max(toFirst, toLast) <= DistanceOf(place))
        {
            return false;
        }
        var page = isBehind ? first : last;
        _children.Remove(page);
        _children.Insert(isBehind ? _children.Count : 0, page);
        page.AnchoredPosition = place;
        // The siblings must follow _children, or Update would see a change and lay everything out
        // anew.
        if (isBehind)
        {
            page.MoveLast();
        }
        else
        {
            page.MoveFirst();
        }
        return true;
    }

    private void UpdateIndicator()
    {
        if (_children.Count > 0)
        {
            onChangeTotalPage.Invoke(_pages.Count);
            // The page nearest to the resting point is the one seen. Its number comes from _pages,
            // since wrapping has reordered _children.
            onChangePage.Invoke(_pages.IndexOf(_children.MinBy(page => DistanceOf(page.AnchoredPosition))));
        }
    }
}
