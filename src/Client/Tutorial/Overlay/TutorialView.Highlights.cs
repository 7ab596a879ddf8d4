/*
 * Lifts the targets of a step above the shade by a canvas of higher order, lays a light on each,
 * and finishes the step when a control below one is used. ShowHighlights changes the targets in
 * place and notes their former state in Highlight records, FollowHighlights fits the lights to
 * them, and ClearHighlights puts everything back. Clear before showing again, or the lifted state
 * would be noted as the former one.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu.Tutorial;

/// <summary>Lifts what the player shall use out of the dark, where it stands.</summary>
public partial class TutorialView
{
    /// <summary>Above the shade, and below the hand and the words.</summary>
    private const int HighlightOrder = 10;

    /// <summary>A creature or a whole panel shines enough by itself.</summary>
    private const float LargestLight = 400;

    /// <summary>The light around something lifted.</summary>
    public SceneObject light;

    private readonly List<Highlight> _highlights = [];

    /// <summary>
    /// Read from the records at each enumeration, so it is empty once ClearHighlights has run.
    /// </summary>
    public IEnumerable<SceneObject> Lit => _highlights.Select(highlight => highlight.Target);

    /// <summary>Hears of every use of a control below the object.</summary>
    public static void AddListeners(SceneObject root, Action callback, Action<bool> callbackBool)
    {
        root.GetAllBelow<Toggle>(inactive: true).ForEach(toggle => toggle.Changed.Add(callbackBool));
        root.GetAllBelow<Button>().ForEach(button => button.Click.Add(callback));
    }

    /// <summary>
    /// Needs the same delegates that were added; a new lambda with the same body wouldn't match.
    /// </summary>
    public static void RemoveListeners(SceneObject root, Action callback, Action<bool> callbackBool)
    {
        root.GetAllBelow<Toggle>(inactive: true).ForEach(toggle => toggle.Changed.Remove(callbackBool));
        // Inactive buttons are searched too, since one may have been switched off after it got its
        // listener.
        root.GetAllBelow<Button>(inactive: true).ForEach(button => button.Click.Remove(callback));
    }

    private void ShowHighlights(TutorialStep step)
    {
        // ToList ends the search before the loop begins to add canvases and buttons to what it
        // found.
        foreach (var target in step.highlights.SelectMany(path => FindChildAtPath(_currentRoot, false, path)).Where(target => target.ActiveInHierarchy).ToList())
        {
            // Asked before GetOrAdd, after which every target has a canvas. ClearHighlights
            // destroys only one that was added.
            var hasCanvas = target.Get<Canvas>() != null;
            var canvasOfTarget = target.GetOrAdd<Canvas>();
            // The canvas values must be read before the next statement overwrites them. The two
            // lambdas are kept so that RemoveListeners gets the same ones.
            var highlight = new Highlight(target, canvasOfTarget, hasCanvas, canvasOfTarget.OverrideSorting, canvasOfTarget.SortingLayer, canvasOfTarget.Order,
                () => CallFinish(step), _ => CallFinish(step), light.Copy(light.Parent), []);
            (canvasOfTarget.OverrideSorting, canvasOfTarget.SortingLayer, canvasOfTarget.Order) = (true, canvas.SortingLayer, canvas.Order + HighlightOrder);
            // Where no button exists, each direct child gets one. This comes before AddListeners,
            // which would otherwise not find them.
            if (step.isAddButton && target.GetBelow<Button>(inactive: true) == null)
            {
                highlight.Buttons.AddRange(target.Transform.Children.Select(child => child.Owner.Add<Button>()));
            }
            // With leadsTo set, using the target doesn't finish the step from here.
            if (step.leadsTo == null)
            {
                AddListeners(target, highlight.Used, highlight.Changed);
            }
            _highlights.Add(highlight);
        }
        // What isn't there can't be used, so any click goes on.
        blocker.SafeActive(step.anywhere || step.highlights.Count > 0 && _highlights.Count == 0);
        FollowHighlights();
    }

    private void FollowHighlights()
    {
        foreach (var (target, glow) in _highlights.Select(highlight => (highlight.Target, highlight.Light)))
        {
            if (!target.IsMissing())
            {
                // The light has another parent than the target, so the size is converted: a width
                // of 100 at world scale 2, under a light parent of scale 1, becomes 200.
                var (rect, scale) = (target.Transform.Rect, target.Transform.WorldScale / glow.Transform.Parent.WorldScale);
                glow.Transform.SetSize(new(rect.Width * scale.X, rect.Height * scale.Y));
                // Both sides must be below the limit: 399 by 100 shines, 400 by 100 doesn't. An
                // empty target gets no light either.
                glow.Active = fader.Owner.Active && glow.Transform.Size is { X: > 0 and < LargestLight, Y: > 0 and < LargestLight };
                PositionRectTransforms(target.Transform, Alignment.MiddleCenter, default, glow.Transform, Alignment.MiddleCenter);
            }
        }
    }

    private void ClearHighlights()
    {
        foreach (var highlight in _highlights)
        {
            // The light is a copy outside the target, so it has to go even if the target is
            // already destroyed.
            highlight.Light.Destroy();
            if (highlight.Target.IsMissing())
            {
                continue;
            }
            // Listeners come off while the added buttons still exist.
            RemoveListeners(highlight.Target, highlight.Used, highlight.Changed);
            highlight.Buttons.ForEach(button => button.Destroy());
            var canvasOfTarget = highlight.Canvas;
            (canvasOfTarget.OverrideSorting, canvasOfTarget.SortingLayer, canvasOfTarget.Order) = (highlight.Overrode, highlight.Layer, highlight.Order);
            if (!highlight.HadCanvas)
            {
                canvasOfTarget.Destroy();
            }
        }
        _highlights.Clear();
    }

    /// <summary>What stands in the light, and how it stood before.</summary>
    private sealed record Highlight(SceneObject Target, Canvas Canvas, bool HadCanvas, bool Overrode, string Layer, int Order,
        Action Used, Action<bool> Changed, SceneObject Light, List<Button> Buttons);
}
