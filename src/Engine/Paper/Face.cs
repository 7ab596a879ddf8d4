using System;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Engine;

/// <summary>A sheet of paper in one of the theme's styles.</summary>
public class Face : Graphic
{
    private static readonly PaperRing FocusRing = new(Color.Parse("#FFF6E4"), 3, 2);
    private static readonly PaperRing FocusRingOnCream = FocusRing with { Color = Color.Parse("#6C5FB2") };

    private FaceStyle style = new();

    /// <summary>The style, or what stands for it on the paper below.</summary>
    private FaceStyle worn;
    private FaceStyle shown;
    private FaceState state;
    private float liftBefore;
    private double changedAt = double.NegativeInfinity;

    public Face() => shown = worn = style;

    public FaceStyle Style
    {
        get => style;
        set
        {
            style = value;
            Wear();
        }
    }

    internal FaceStyle Worn => worn;

    private void Wear()
    {
        worn = style.OnCream is { } other && Owner?.Parent?.GetAbove<Face>(inactive: true)?.shown.Ground.IsCream() == true ? other : style;
        Show(worn.In(state));
    }

    protected override void Enabled() => Wear();

    /// <summary>Set by the control that the face belongs to.</summary>
    public FaceState State
    {
        get => state;
        set
        {
            if (state == value)
            {
                return;
            }
            liftBefore = Lift;
            changedAt = Time.RealNow;
            state = value;
            Show(worn.In(state));
            TellFollowers(Transform);
        }
    }

    private void TellFollowers(Transform at)
    {
        foreach (var child in at.Children)
        {
            if (child.Owner.Get<Face>() is { FollowsState: true } follower)
            {
                follower.State = state;
            }
        }
    }

    /// <summary>Whether it takes the state of the face that it lies on, as the knob of a switch does.</summary>
    public bool FollowsState { get; set; }

    /// <summary>Whether keys go to its control, which a ring shows.</summary>
    public bool HasFocus { get; set; }

    /// <summary>Colour of texts on it in its present state.</summary>
    public Color Ink => shown.Ink;

    private void Show(FaceStyle next)
    {
        var before = shown;
        shown = next;
        if (before.Ink != next.Ink || before.Ground != next.Ground)
        {
            RecolorBelow(Transform, before, next);
        }
    }

    /// <summary>Gives what was made for the evening sky the colours of the paper that it lies on now.</summary>
    internal static void Settle(SceneObject it)
    {
        if (it.Parent?.GetAbove<Face>(inactive: true) is { } paper)
        {
            Recolor(it.Transform, null, paper.shown);
        }
    }

    /// <summary>What lies on the face and wears its colours goes on doing so. Own colours stay.</summary>
    private static void RecolorBelow(Transform at, FaceStyle? before, FaceStyle next)
    {
        foreach (var child in at.Children)
        {
            Recolor(child, before, next);
        }
    }

    /// <param name="before">None is the evening sky.</param>
    private static void Recolor(Transform at, FaceStyle? before, FaceStyle next)
    {
        foreach (var component in at.Owner.Components)
        {
            if (component is Label { Role: { } role } written && written.Color == role.ColorOn(before))
            {
                written.Color = role.ColorOn(next);
            }
            else if (component is Label { Role: null } label && label.Color == before?.Ink)
            {
                label.Color = next.Ink;
            }
            else if (component is Icon icon && icon.Ground == (before?.Ground ?? Ground.Indigo))
            {
                icon.Ground = next.Ground;
            }
        }
        if (at.Owner.Get<Face>() is not { } face)
        {
            RecolorBelow(at, before, next);
        }
        else if (face.style.OnCream is not null)
        {
            face.Wear();
        }
    }

    protected internal override float Lift
    {
        get
        {
            float seconds = state switch { FaceState.Pressed => .06f, FaceState.Hovered => .1f, _ => .12f };
            float t = (float)((Time.RealNow - changedAt) / seconds);
            return t >= 1 ? shown.Lift : float.Lerp(liftBefore, shown.Lift, 1 - (1 - t) * (1 - t));
        }
    }

    protected internal override int? Look => HashCode.Combine(RuntimeHelpers.GetHashCode(shown), Lift, HasFocus);

    protected internal override void Draw(Painter painter)
    {
        var area = painter.Area;
        if (area.Width <= 0 || area.Height <= 0)
        {
            return;
        }
        area.Offset(0, -Lift);
        float scale = painter.PictureScale;
        var picture = FacePainter.PictureOf(shown, area.Size, scale, out var corner);
        painter.Draw(picture, SKRect.Create(area.Left - corner.X / scale, area.Top - corner.Y / scale, picture.Width / scale, picture.Height / scale), Color);
        if (shown.Ring is { } ring)
        {
            DrawRing(painter, ring, area);
        }
        if (HasFocus)
        {
            DrawRing(painter, Owner.Parent?.GetAbove<Face>()?.Style.Ground == Ground.Cream ? FocusRingOnCream : FocusRing, area);
        }
    }

    private void DrawRing(Painter painter, PaperRing ring, SKRect area)
    {
        float corner = FacePainter.CornerOf(shown, area.Size), away = ring.Gap + ring.Width / 2;
        area.Inflate(away, away);
        var paint = painter.Fill(ring.Color);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = ring.Width;
        painter.Canvas.DrawRoundRect(area, corner + away, corner + away, paint);
        paint.Style = SKPaintStyle.Fill;
    }
}
