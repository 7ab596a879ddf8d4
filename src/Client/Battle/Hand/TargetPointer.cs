/*
 * Bends an arrow of image pieces from a point in the world to the mouse and works out which
 * fighter or spawn point lies under its tip. Created fills the list of pieces once by copying the
 * given one. After that each Follow lays the pieces along a curve, looks up what is below and
 * hands the nearest accepted target to SetFocus, which alone changes focusedObject, tells the
 * callback and recolours the pieces.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>The arrow from a held card to whom or what it is meant for.</summary>
public class TargetPointer : Component
{
    private const int Folds = 19;
    private const float FirstScale = .58f;
    private const float ScaleStep = .03f;
    private const float Lift = 1.5f;

    private static readonly Color Dimmed = new(.5f, .5f, .5f, 1);

    public PolyLine line;

    /// <summary>One piece of the arrow; the others are its copies.</summary>
    public Image fold;
    public Image head;

    /// <summary>Told of each target, and of none when the arrow leaves it.</summary>
    [NotInTemplate] public Action<Component> OnPointerForcus = _ => { };
    [NotInTemplate] public Func<Component, bool> ShouldTargetFigure = _ => true;

    private readonly List<Image> folds = [];
    /// <summary>
    /// One place more than there are pieces, as piece i reaches from place i to place i + 1: 19
    /// pieces need 20 places.
    /// </summary>
    private readonly Vector2[] places = new Vector2[Folds + 1];

    /// <summary>What the arrow rests on.</summary>
    public Component focusedObject { get; private set; }

    /// <summary>The player points at somebody whom the card isn't for.</summary>
    public bool IsOnWrongTarget { get; private set; }

    public void SetVisible(bool show)
    {
        SetFocus(null);
        IsOnWrongTarget = false;
        // The event goes out only on a real change, and carries the opposite of what is asked for
        // here.
        if (Owner.Active != show)
        {
            Owner.Active = show;
            BattleEvents.Post(new ActiveSelectFighter(!show));
        }
    }

    /// <param name="from">In the world.</param>
    /// <param name="mouse">On the screen.</param>
    public void Follow(Vector3 from, Vector2 mouse)
    {
        // Without a main camera the arrow shrinks to its starting point.
        var to = Camera.Main?.ScreenToWorld(mouse) ?? from;
        Bend(new(from.X, from.Y), new(to.X, to.Y));
        var below = FindAll(new(to.X, to.Y));
        // The list is sorted by distance, so a refused target that is nearer gives way to an
        // accepted one further off, and the arrow then doesn't count as wrong.
        SetFocus(below.Find(target => ShouldTargetFigure(target)));
        IsOnWrongTarget = focusedObject == null && below.Count > 0;
    }

    protected override void Created()
    {
        folds.Add(fold);
        while (folds.Count < Folds)
        {
            folds.Add(fold.Owner.Copy(fold.Owner.Parent).Get<Image>());
        }
        for (var i = 0; i < folds.Count; i++)
        {
            // The pieces grow along the arrow, from .58 for the first to .58 + 18 * .03 = 1.12 for
            // the last.
            folds[i].Transform.LocalScale = new(FirstScale + ScaleStep * i);
        }
        head.Transform.MoveLast();
    }

    /// <summary>Rises out of the card first, then turns to its target.</summary>
    private void Bend(Vector2 from, Vector2 to)
    {
        // Both inner points pull the curve up. From (0, -4) to (6, 2) they are (0, 2) and (3, 3),
        // and the middle of the curve lies at about (1.9, 1.6). A target at or below zero height
        // gets no extra lift, since the factor would push the curve down.
        var above = new Vector2(from.X, to.Y);
        var over = new Vector2((from.X + to.X) / 2, to.Y > 0 ? to.Y * Lift : to.Y);
        for (var i = 0; i < places.Length; i++)
        {
            var t = (float)i / (places.Length - 1);
            places[i] = Curve(t, from, above, over, to);
        }
        for (var i = 0; i < folds.Count; i++)
        {
            Put(folds[i].Transform, places[i], places[i + 1]);
        }
        // Only the direction of the second point counts, so the head sits on the target and
        // continues the last stretch of the curve.
        Put(head.Transform, to, to + (places[^1] - places[^2]));
        if (!line.IsMissing())
        {
            line.SetPoints(places);
        }
    }

    /// <summary>
    /// A cubic Bézier curve: t = 0 gives p0 and t = 1 gives p3, while p1 and p2 only attract it.
    /// </summary>
    private static Vector2 Curve(float t, Vector2 p0, Vector2 p1, Vector2 p2, Vector2 p3)
    {
        var u = 1 - t;
        return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
    }

    private static void Put(Transform piece, Vector2 at, Vector2 next)
    {
        piece.Position = new(at, 0);
        piece.LocalEuler = new(0, 0, MathF.Atan2(next.Y - at.Y, next.X - at.X) * 180 / MathF.PI);
    }

    /// <summary>First the one whose middle is nearest.</summary>
    private static List<Component> FindAll(Vector2 point) =>
    [
        .. Colliders.AllAt(point)
            .Select(collider => (Target: (Component)collider.GetAbove<FighterFigure>() ?? collider.GetAbove<SpawnPoint>(), Middle: collider.Transform.PointToWorld(collider.Offset)))
            .Where(hit => hit.Target != null)
            .OrderBy(hit => Vector2.DistanceSquared(hit.Middle, point))
            .Select(hit => hit.Target),
    ];

    private void SetFocus(Component target)
    {
        // Follow may report the same target again and again; the callback hears only of changes.
        if (focusedObject == target)
        {
            return;
        }
        focusedObject = target;
        OnPointerForcus(target);
        folds.ForEach(piece => piece.Color = target == null ? Color.White : Dimmed);
    }
}
