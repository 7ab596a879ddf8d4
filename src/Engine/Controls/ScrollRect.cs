using System;
using System.Numerics;

namespace Engine;

/// <summary>What happens at the end of the content.</summary>
public enum ScrollMovement { Free, Elastic, Clamped }

public enum ScrollbarVisibility
{
    Always,
    /// <summary>Hidden while all content is seen.</summary>
    AutoHide,
    /// <summary>The same, and the view then uses the room of the bar.</summary>
    AutoHideAndExpand,
}

/// <summary>
/// Shows a part of its content, which is dragged, wheeled or flung. A position of 0 is left or bottom, 1 is right or top.
/// </summary>
public class ScrollRect : Component, IPointerClaims, IPotentialDrag, IBeginDrag, IDrag, IEndDrag, IScroll
{
    /// <summary>Units that a notch of the wheel moves.</summary>
    private const float NotchLength = 60;

    /// <summary>Units that sums of sizes may be off by.</summary>
    private const float Rounding = .01f;

    private Vector2 dragStart, contentStart;
    private Vector2 previousPosition, toldPosition;
    private Vector2 toldContent, toldView;
    private readonly float?[] setAsleep = new float?[2];
    private Scrollbar? horizontalScrollbar, verticalScrollbar;
    private bool dragging;

    public Transform? Content
    {
        get;
        set
        {
            field = value;
            if (value is not null)
            {
                value.IsSeenOnPixels = true;
            }
        }
    }

    /// <summary>What is seen of the content; the own rectangle when not set.</summary>
    public Transform? Viewport { get; set; }

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;
    public ScrollMovement Movement { get; set; } = ScrollMovement.Elastic;

    /// <summary>Seconds in which overdragged content comes back.</summary>
    public float Elasticity { get; set; } = .1f;

    public bool Inertia { get; set; } = true;

    /// <summary>What is left of the speed after a second.</summary>
    public float Deceleration { get; set; } = .135f;

    public float WheelFactor { get; set; } = 1;

    /// <summary>Units a second.</summary>
    public Vector2 Velocity { get; set; }

    public ScrollbarVisibility ScrollbarVisibility { get; set; } = ScrollbarVisibility.AutoHide;

    /// <summary>Between view and bar, when the view makes room for it.</summary>
    public float ScrollbarSpacing { get; set; }

    /// <summary>Told the position when it, the content's size or the view's size changed.</summary>
    public Listeners<Vector2> Changed { get; } = new();

    public Scrollbar? HorizontalScrollbar
    {
        get => horizontalScrollbar;
        set => Connect(ref horizontalScrollbar, value, SetHorizontal);
    }

    public Scrollbar? VerticalScrollbar
    {
        get => verticalScrollbar;
        set => Connect(ref verticalScrollbar, value, SetVertical);
    }

    [NotInTemplate] // The place of the content tells it.
    public Vector2 NormalizedPosition
    {
        get => new(HorizontalPosition, VerticalPosition);
        set => (HorizontalPosition, VerticalPosition) = (value.X, value.Y);
    }

    [NotInTemplate]
    public float HorizontalPosition
    {
        get => GetPosition(0);
        set => SetPosition(0, value);
    }

    [NotInTemplate]
    public float VerticalPosition
    {
        get => GetPosition(1);
        set => SetPosition(1, value);
    }

    /// <summary>
    /// What the content is about, such as a ranking, or a tab and a word that is searched there. Anything else than before is seen from
    /// its start; the same stays where the player has scrolled it, whatever came, left or changed meanwhile.
    /// </summary>
    [NotInTemplate]
    public object? Subject
    {
        get;
        set
        {
            if (!Equals(field, value))
            {
                field = value;
                ToStart();
            }
        }
    }

    public bool IsDragging => dragging;

    protected Transform View => Viewport.OrNull() ?? Transform;

    /// <summary>How much of the content is seen at once.</summary>
    public Vector2 ViewSize => View.Size;

    public virtual void StopMovement() => Velocity = Vector2.Zero;

    /// <summary>Back as far as the player could scroll.</summary>
    public void ToStart()
    {
        StopMovement();
        if (Horizontal)
        {
            HorizontalPosition = 0;
        }
        if (Vertical)
        {
            VerticalPosition = 1;
        }
    }

    /// <summary>The content's rectangle in the view's space.</summary>
    protected Rect ContentRect
    {
        get
        {
            if (Content.OrNull() is not { } content)
            {
                return default;
            }
            var scale = new Vector2(content.LocalScale.X, content.LocalScale.Y);
            return new(PositionOf(content) + content.Rect.Min * scale, content.Size * scale);
        }
    }

    private float GetPosition(int axis)
    {
        var (content, view) = (ContentRect, View.Rect);
        float hidden = Along(content.Size - view.Size, axis);
        float passed = Along(view.Min - content.Min, axis);
        // Content that fits is at one end or the other.
        if (hidden <= 0)
        {
            return passed > Rounding ? 1 : 0;
        }
        // Whoever waits for an end must not miss it by a rounded sum.
        return MathF.Abs(passed) < Rounding ? 0 : MathF.Abs(passed - hidden) < Rounding ? 1 : passed / hidden;
    }

    protected virtual void SetPosition(int axis, float position)
    {
        // While it is switched off nobody works out its sizes, so it counts again as soon as it wakes.
        setAsleep[axis] = IsRunning ? null : position;
        if (Content.OrNull() is not { } content)
        {
            return;
        }
        Layout.Update();
        var (rect, view) = (ContentRect, View.Rect);
        float hidden = Along(rect.Size - view.Size, axis);
        float move = hidden > 0 ? Along(view.Min - rect.Min, axis) - position * hidden : Along(OffsetToView(Vector2.Zero), axis);
        if (move == 0)
        {
            return;
        }
        // Code may also move a content that the player can't.
        content.LocalPosition += axis == 0 ? new Vector3(move, 0, 0) : new Vector3(0, move, 0);
        Velocity = axis == 0 ? Velocity with { X = 0 } : Velocity with { Y = 0 };
    }

    /// <summary>Moves no further than it takes to have all of something in sight.</summary>
    public void BringIntoView(Transform child)
    {
        if (Content.IsMissing())
        {
            return;
        }
        Layout.Update();
        MoveAsSetAsleep();
        var view = View.Rect;
        var (a, b) = (InView(child, child.Rect.Min), InView(child, child.Rect.Max));
        var (min, max) = (Vector2.Min(a, b), Vector2.Max(a, b));
        var move = Vector2.Max(view.Min - min, Vector2.Zero) + Vector2.Min(view.Max - max, Vector2.Zero);
        if (move == Vector2.Zero)
        {
            return;
        }
        StopMovement();
        SetContentPosition(PositionOf(Content) + move);

        Vector2 InView(Transform from, Vector2 point) => View.TryPointToLocal(from.PointToWorld(point), out var local) ? local : view.Center;
    }

    /// <summary>Every move by the player goes through here.</summary>
    protected virtual void SetContentPosition(Vector2 position)
    {
        var content = Content!;
        var now = PositionOf(content);
        if (!Horizontal)
        {
            position.X = now.X;
        }
        if (!Vertical)
        {
            position.Y = now.Y;
        }
        if (position != now)
        {
            content.LocalPosition = new(position, content.LocalPosition.Z);
        }
    }

    /// <summary>Over a content that is all in sight the wheel turns the list around it.</summary>
    public bool Claims(PointerKind kind) => kind != PointerKind.Scroll || Movement == ScrollMovement.Free || Horizontal && Hides(0) || Vertical && Hides(1);

    public virtual void OnPotentialDrag(PointerEvent pointer) => StopMovement();

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        if (pointer.Button != MouseButton.Left || !IsRunning || Content.IsMissing() || !pointer.TryGetLocal(View, out dragStart))
        {
            return;
        }
        contentStart = PositionOf(Content);
        dragging = true;
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (!dragging || Content.IsMissing() || !pointer.TryGetLocal(View, out var at))
        {
            return;
        }
        var position = contentStart + at - dragStart;
        var back = OffsetToView(position - PositionOf(Content));
        position += back;
        if (Movement == ScrollMovement.Elastic)
        {
            position -= new Vector2(Resist(back.X, View.Size.X), Resist(back.Y, View.Size.Y));
        }
        SetContentPosition(position);
    }

    public virtual void OnEndDrag(PointerEvent pointer) => dragging = false;

    public virtual void OnScroll(PointerEvent pointer)
    {
        if (!IsRunning || dragging || Content.IsMissing())
        {
            return;
        }
        var notches = pointer.Wheel;
        // A view that goes one way only takes both wheels.
        if (Horizontal && !Vertical)
        {
            notches = new(notches.X != 0 ? notches.X : -notches.Y, 0);
        }
        var move = new Vector2(-notches.X, -notches.Y) * (NotchLength * WheelFactor);
        StopMovement();
        if (Movement != ScrollMovement.Free)
        {
            move += OffsetToView(move);
        }
        SetContentPosition(PositionOf(Content) + move);
    }

    protected override void Disabled()
    {
        dragging = false;
        StopMovement();
    }

    protected override void LateUpdate()
    {
        if (Content.IsMissing())
        {
            return;
        }
        MoveAsSetAsleep();
        float seconds = Time.UnscaledDelta;
        var position = PositionOf(Content);
        if (dragging)
        {
            if (Inertia && seconds > 0)
            {
                Velocity = Vector2.Lerp(Velocity, (position - previousPosition) / seconds, Math.Min(1, seconds * 10));
            }
        }
        else
        {
            var back = OffsetToView(Vector2.Zero);
            if (back != Vector2.Zero || Velocity != Vector2.Zero)
            {
                var (x, speedX) = Glide(position.X, Velocity.X, back.X, seconds);
                var (y, speedY) = Glide(position.Y, Velocity.Y, back.Y, seconds);
                Velocity = new(speedX, speedY);
                var move = new Vector2(x, y) - position;
                if (Movement == ScrollMovement.Clamped)
                {
                    var stop = OffsetToView(move);
                    move += stop;
                    Velocity = new(stop.X == 0 ? speedX : 0, stop.Y == 0 ? speedY : 0);
                }
                SetContentPosition(position + move);
            }
        }
        previousPosition = PositionOf(Content);
        UpdateScrollbars();
        FreeShadows();
        TellChanges();
    }

    private void MoveAsSetAsleep()
    {
        for (int axis = 0; axis < setAsleep.Length; axis++)
        {
            if (setAsleep[axis] is { } place)
            {
                SetPosition(axis, place);
            }
        }
    }

    /// <summary>The shadows of the last rows may fall out of the view, unless more rows follow there.</summary>
    private void FreeShadows()
    {
        if (View.Owner.Get<RectMask>() is not { Margin.Left: > 0 } mask)
        {
            return;
        }
        float hidden = Vertical ? View.Rect.YMin - ContentRect.YMin : 0;
        mask.Margin = mask.Margin with { Bottom = Math.Clamp(mask.Margin.Left - hidden, 0, mask.Margin.Left) };
    }

    /// <summary>One axis of a content that nobody holds.</summary>
    private (float Position, float Speed) Glide(float position, float speed, float back, float seconds)
    {
        if (Movement == ScrollMovement.Elastic && back != 0)
        {
            // A spring that doesn't swing takes the speed up and brings the content back.
            float force = 4 / Math.Max(.001f, Elasticity), left = MathF.Exp(-force * seconds), push = (speed - force * back) * seconds;
            float beyond = (push - back) * left;
            speed = (speed - force * push) * left;
            // Small rests are done at once, so that the end is reached exactly.
            return MathF.Abs(beyond) < .5f && MathF.Abs(speed) < 60 ? (position + back, 0) : (position + back + beyond, speed);
        }
        if (!Inertia)
        {
            return (position, 0);
        }
        speed *= MathF.Pow(Deceleration, seconds);
        return MathF.Abs(speed) < 1 ? (position, 0) : (position + speed * seconds, speed);
    }

    /// <summary>How far the content would have to come back after a move, so that the view is covered.</summary>
    private Vector2 OffsetToView(Vector2 move)
    {
        if (Movement == ScrollMovement.Free)
        {
            return Vector2.Zero;
        }
        var (content, view) = (ContentRect, View.Rect);
        var pivot = Content!.Pivot;
        return new(
            Horizontal ? Offset(content.XMin + move.X, content.XMax + move.X, view.XMin, view.XMax, pivot.X) : 0,
            Vertical ? Offset(content.YMin + move.Y, content.YMax + move.Y, view.YMin, view.YMax, pivot.Y) : 0);
    }

    /// <summary>Content that fits rests where its pivot says: at the top, in the middle...</summary>
    private static float Offset(float min, float max, float viewMin, float viewMax, float pivot)
    {
        if (max - min <= viewMax - viewMin)
        {
            return float.Lerp(viewMin - min, viewMax - max, pivot);
        }
        return min > viewMin ? viewMin - min : max < viewMax ? viewMax - max : 0;
    }

    /// <summary>The further beyond its end, the less a content follows.</summary>
    private static float Resist(float beyond, float viewSize) =>
        viewSize <= 0 ? 0 : MathF.Sign(beyond) * (1 - 1 / (MathF.Abs(beyond) * .55f / viewSize + 1)) * viewSize;

    private void UpdateScrollbars()
    {
        var (content, view) = (ContentRect.Size, View.Size);
        Update(horizontalScrollbar, 0);
        Update(verticalScrollbar, 1);

        void Update(Scrollbar? bar, int axis)
        {
            if (bar.IsMissing())
            {
                return;
            }
            float whole = Along(content, axis), seen = MathF.Max(0, Along(view, axis));
            bar.SetQuietly(GetPosition(axis), whole > 0 ? seen / whole : 1);
            bool needed = whole > seen + Rounding;
            if (ScrollbarVisibility != ScrollbarVisibility.Always)
            {
                bar.Owner.Active = needed;
            }
            if (ScrollbarVisibility != ScrollbarVisibility.AutoHideAndExpand || Viewport.IsMissing())
            {
                return;
            }
            // The bar takes its room from the right or the bottom.
            float room = needed ? (axis == 0 ? bar.Transform.Size.Y : bar.Transform.Size.X) + ScrollbarSpacing : 0;
            if (MathF.Abs(room - (axis == 0 ? Viewport.OffsetMin.Y : -Viewport.OffsetMax.X)) < Rounding)
            {
                return;
            }
            if (axis == 0)
            {
                Viewport.OffsetMin = Viewport.OffsetMin with { Y = room };
            }
            else
            {
                Viewport.OffsetMax = Viewport.OffsetMax with { X = -room };
            }
        }
    }

    private void TellChanges()
    {
        var position = PositionOf(Content!);
        if (position == toldPosition && Content!.Size == toldContent && View.Size == toldView)
        {
            return;
        }
        (toldPosition, toldContent, toldView) = (position, Content!.Size, View.Size);
        Changed.Invoke(NormalizedPosition);
    }

    private bool Hides(int axis) => Along(ContentRect.Size - View.Size, axis) > Rounding;

    private static void Connect(ref Scrollbar? field, Scrollbar? bar, Action<float> listener)
    {
        field?.Changed.Remove(listener);
        field = bar;
        bar?.Changed.Add(listener);
    }

    private void SetHorizontal(float position) => HorizontalPosition = position;

    private void SetVertical(float position) => VerticalPosition = position;

    private static Vector2 PositionOf(Transform content) => new(content.LocalPosition.X, content.LocalPosition.Y);

    private static float Along(Vector2 size, int axis) => axis == 0 ? size.X : size.Y;
}
