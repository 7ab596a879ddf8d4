/*
 * Puts the elements of one tutorial step on the screen and takes them off again. InjectUI goes
 * through the step part by part, and the lists below note what it copied, switched or locked, so
 * that ClearElements can undo it. An element tied to a target goes through Follow, which places it
 * at once and enters it in _placed; FollowTargets then places it anew as the target moves. Stopped
 * time isn't in the lists: the way back from it is kept in _resume.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace Mobu.Tutorial;

/// <summary>What a step puts on the screen, and how it goes again.</summary>
public partial class TutorialView
{
    private const float Brief = .001f;
    private const float EdgeOfTexts = 40;

    public SceneObject container;
    public Image rawImage;
    public BubbleView bubbleView;

    /// <summary>Who speaks stands on a hill, or flies where there is none.</summary>
    public RibbonView ribbonOnGround;
    public RibbonView ribbonInAir;
    public SceneObject floatingText;
    public Transform arrowRect;
    public Transform pointerRect;

    /// <summary>Turns the hand about its middle, so that the fingertip lies at the pivot.</summary>
    public Transform pointerMirror;
    public PointerAnimator pointerAnimator;
    public PointerAnimatorScript pointerAnimatorScript;

    private readonly List<OpacityGroup> _lockedGroups = [];
    /// <summary>
    /// Holds only objects that Switch really changed, so that clearing doesn't turn on what was off
    /// before the step.
    /// </summary>
    private readonly List<SceneObject> _recentDisableObjects = [];
    private readonly List<SceneObject> _recentEnableObjects = [];
    private readonly List<(Transform Placed, SceneObject Target, Position At)> _placed = [];
    private readonly List<SceneObject> _copies = [];
    /// <summary>
    /// Kept from step to step and only hidden in between, while _copies are destroyed. The first is
    /// floatingText itself.
    /// </summary>
    private readonly List<SceneObject> _texts = [];
    /// <summary>
    /// Null until the first ShowBubbles, so ClearElements has to allow for that.
    /// </summary>
    private List<BubbleView> _bubbles;

    private void InjectUI(TutorialStep step, SceneObject root)
    {
        // Scripts come first, so that the searches below work on the scene as they leave it.
        RunScripts(step.preScripts);
        ShowBubbles(step.bubbles);
        // This has to come before the pointer and the skip button, because FindActive passes over
        // targets that are still inactive.
        Switch(step.enables, true, _recentEnableObjects);
        // Without a list nothing is noted, so ClearElements leaves these objects on.
        Switch(step.enablePermanents, true, null);
        ShowPointer(step.pointer);
        ShowSkip(step.skip);
        Switch(step.disables, false, _recentDisableObjects);
        ShowRibbon(step);
        ShowImages(step.images ?? []);
        ShowTexts(step.texts);
        ShowArrows(step.arrows);
        ShowHighlights(step);
        foreach (var target in step.locks.SelectMany(path => FindChildAtPath(root, true, path)))
        {
            Lock(target);
        }
        if (step.pause)
        {
            // StopTime returns the action that lets time run again. ClearElements doesn't call it.
            _resume = StopTime();
        }
    }

    /// <summary>In a battle only its clock sets how fast time runs.</summary>
    private static Action StopTime()
    {
        if (Scenes.Find<BattleController>()?.clock is { } clock)
        {
            clock.Paused = true;
            return () => clock.Paused = false;
        }
        // The scale is remembered, so a game that ran at 2 goes back to 2 and not to 1.
        var scale = Time.Scale;
        Time.Scale = 0;
        return () => Time.Scale = scale;
    }

    private void ClearElements()
    {
        ClearHighlights();
        // Must be emptied with the elements, or FollowTargets would go on moving them for a step
        // that is over.
        _placed.Clear();
        pointerRect.SafeActive(false);
        buttonSkip.SafeActive(false);
        ribbonOnGround.SafeActive(false);
        ribbonInAir.SafeActive(false);
        _bubbles?.ForEach(bubble => bubble.Hide());
        _copies.ForEach(copy => copy.Destroy());
        _copies.Clear();
        _texts.ForEach(text => text.SafeActive(false));
        Unlock(_lockedGroups);
        _recentEnableObjects.ForEach(changed => changed.SafeActive(false));
        _recentEnableObjects.Clear();
        _recentDisableObjects.ForEach(changed => changed.SafeActive(true));
        _recentDisableObjects.Clear();
    }

    private void FollowTargets()
    {
        foreach (var (placed, target, at) in _placed)
        {
            // Either side may have been destroyed since it was entered.
            if (!placed.IsMissing() && !target.IsMissing())
            {
                Place(placed, target, at);
            }
        }
        // The goal can move as well. The script reads the end when a move begins, so a flight
        // under way keeps its old one.
        if (_currentStep.pointer?.dragTarget is { } goal)
        {
            pointerAnimatorScript.end = EndOf(goal);
        }
        FollowHighlights();
    }

    /// <summary>
    /// A path can match several objects; the first one visible in the hierarchy counts, and null
    /// means none.
    /// </summary>
    private SceneObject FindActive(string path) => FindChildAtPath(_currentRoot, false, path).FirstOrDefault(found => found.ActiveInHierarchy);

    private void Follow(Transform placed, SceneObject target, Position at)
    {
        _placed.Add((placed, target, at));
        Place(placed, target, at);
    }

    private void Switch(List<string> paths, bool active, List<SceneObject> changed)
    {
        // ToList settles the choice before the first switch, so that switching one target can't
        // change the search for the next.
        foreach (var target in paths.SelectMany(path => FindChildAtPath(_currentRoot, true, path)).Where(target => target.Active != active).ToList())
        {
            target.Active = active;
            changed?.Add(target);
        }
    }

    private void ShowBubbles(List<Bubble> bubbles)
    {
        _bubbles ??= [bubbleView];
        var count = 0;
        foreach (var bubble in bubbles)
        {
            // Each match gets a bubble of its own, so a path that finds three objects shows the
            // same words three times. Views are used in order and copied only when they run out:
            // with two at hand, a third match makes one copy.
            foreach (var target in FindChildAtPath(_currentRoot, true, bubble.target))
            {
                if (count == _bubbles.Count)
                {
                    _bubbles.Add(bubbleView.Owner.Copy(bubbleView.Owner.Parent).Get<BubbleView>());
                }
                var view = _bubbles[count++];
                view.Show(bubble);
                view.Transform.SetSize(bubble.getSize());
                Follow(view.Transform, target, bubble);
            }
        }
    }

    private void ShowPointer(Pointer pointer)
    {
        var target = pointer == null ? null : FindActive(pointer.target);
        pointerRect.SafeActive(target != null);
        if (target == null)
        {
            return;
        }
        SetScaleByAnchor(pointerMirror, AnchorVector.vectors[pointer.pivot]);
        Follow(pointerRect, target, pointer);
        // Just one of the two animators may be on, or both would move the hand. The script flies
        // it to a dragTarget; the other clicks or drags from its home.
        pointerAnimatorScript.Enable(pointer.dragTarget != null);
        pointerAnimator.IsEnabled = pointer.dragTarget == null;
        if (pointer.dragTarget is { } goal)
        {
            pointerAnimatorScript.TriggerMove(EndOf(goal));
            return;
        }
        // Used only for Auto: a drag needs both a phone and a dragRatio above 0, and anything else
        // is a click.
        var usual = pointer.dragRatio > 0 && Screen.IsPhone ? PointerAnimator.Anim.Drag : PointerAnimator.Anim.Click;
        // The distance is a share of this view's height: at 1000, a ratio of .25 gives 250, and
        // 1.5 is held to 1000.
        pointerAnimator.Setup(new PointerAnimator.PointerInfo
        {
            anim = pointer.anim == PointerAnimator.Anim.Auto ? usual : pointer.anim,
            dragDistance = Transform.Size.Y * Math.Clamp(pointer.dragRatio, 0, 1),
            dragInterval = pointer.dragInterval,
        });
    }

    private Vector2 EndOf(Position goal)
    {
        // Only the returned position is used here, to tell the script where to fly. Without an
        // active target the end is (0, 0).
        var end = FindActive(goal.target) is { } found
            ? PositionRectTransforms(found.Transform, goal.anchor, goal.getOffset(), pointerAnimatorScript.rect, goal.pivot, dryRun: true)
            : Vector3.Zero;
        return new(end.X, end.Y);
    }

    private void ShowSkip(Position skip)
    {
        // A step without a skip entry, or one whose target isn't active, leaves the button hidden.
        var target = skip == null ? null : FindActive(skip.target);
        buttonSkip.SafeActive(target != null);
        if (target != null)
        {
            Follow(buttonSkip.Transform, target, skip);
        }
    }

    private void ShowRibbon(TutorialStep step)
    {
        // Without a text no ribbon comes up, whatever else is set.
        if (!string.IsNullOrEmpty(step.ribbon?.textI2))
        {
            (step.ribbon.hasBg ? ribbonOnGround : ribbonInAir).Show(step.ribbon, step.anywhere);
        }
    }

    private void ShowImages(List<DynamicImage> images)
    {
        for (var i = 0; i < images.Count; i++)
        {
            var (image, copy) = (images[i], rawImage.Owner.Copy(container));
            _copies.Add(copy);
            copy.Name = $"{rawImage.Owner.Name}({i})";
            // Both anchors lie on one point, given as a share of the container: .5 and .5 is its
            // middle at any screen size.
            copy.Transform.SetAnchors(new(image.x, image.y), new(image.x, image.y));
            copy.Transform.AnchoredPosition = Vector2.Zero;
            MasterAssetDB.LoadSpriteAsync(image.url, (_, sprite) =>
            {
                // Loading can end after ClearElements has destroyed the copy.
                if (copy.IsMissing())
                {
                    return;
                }
                copy.Active = sprite != null;
                if (sprite != null)
                {
                    copy.Get<Image>().Sprite = sprite;
                    copy.Transform.SetSize(sprite.Rect.Size * image.scale);
                }
            });
        }
    }

    private void ShowTexts(List<FloatingText> texts)
    {
        for (var i = 0; i < texts.Count; i++)
        {
            if (i == _texts.Count)
            {
                _texts.Add(i == 0 ? floatingText : floatingText.Copy(floatingText.Parent));
            }
            var (text, view) = (texts[i], _texts[i]);
            view.Active = true;
            view.Get<Graphic>().SafeEnable(text.hasBg);
            var label = view.GetBelow<Label>();
            text.Align(label);
            label.SafeText(text.textI2);
            // Only a label that is too wide is held in: in a view 800 wide, one of 900 gets 720,
            // and one of 500 isn't limited.
            var widest = Transform.Size.X - 2 * EdgeOfTexts;
            label.Owner.GetOrAdd<LayoutElement>().PreferredWidth = label.PreferredWidth > widest ? widest : -1;
            HideAfter(view, text.hideAfter);
            // Without a target the text stands in the middle of the width, at the height text.y.
            if (string.IsNullOrEmpty(text.target))
            {
                view.Transform.SetAnchors(new(.5f, text.y), new(.5f, text.y));
                view.Transform.AnchoredPosition = Vector2.Zero;
            }
            else if (FindChildAtPath(_currentRoot, true, text.target).FirstOrDefault() is { } target)
            {
                view.Transform.SetSize(text.getSize());
                Follow(view.Transform, target, text);
            }
        }
    }

    private void ShowArrows(List<Arrow> arrows)
    {
        foreach (var arrow in arrows)
        {
            // With tutorialRoot the search starts below this view, so an arrow can point at the
            // tutorial's own elements.
            var target = arrow.tutorialRoot ? FindChildAtPath(Owner, true, arrow.target).FirstOrDefault() : FindActive(arrow.target);
            if (target == null)
            {
                continue;
            }
            var copy = arrowRect.Owner.Copy(container);
            _copies.Add(copy);
            copy.Active = true;
            Follow(copy.Transform, target, arrow);
            var offset = arrow.getOffset();
            // Without a set rotation the arrow points back along its offset: (100, 0) gives 0 +
            // 180 = 180, and (0, 100) gives 90 + 180 = 270 degrees.
            var angle = arrow.rotation ?? MathF.Atan2(offset.Y, offset.X) * 180 / MathF.PI + 180;
            copy.Transform.Children[0].Rotation = Angles.ToRotation(new(0, 0, angle));
        }
    }

    private void Lock(SceneObject target) => Lock(target, _lockedGroups);

    /// <summary>Keeps its controls from answering until it is unlocked. What is locked already stays with who did it.</summary>
    public static void Lock(SceneObject target, List<OpacityGroup> locked)
    {
        // An added group stays on the object after Unlock; only its Interactable goes back.
        var group = target.GetOrAdd<OpacityGroup>();
        if (group.Interactable)
        {
            group.Interactable = false;
            locked.Add(group);
        }
    }

    /// <summary>
    /// Frees only what the given list holds, and empties it, so a second call does nothing.
    /// </summary>
    public static void Unlock(List<OpacityGroup> locked)
    {
        foreach (var group in locked.Where(group => !group.IsMissing()))
        {
            group.Interactable = true;
        }
        locked.Clear();
    }

    private void HideAfter(SceneObject shown, float seconds)
    {
        // The view is used again by later steps. If the step has changed when the time is up, the
        // view stays as it is, so an old timer can't hide new words.
        var step = _currentStep;
        if (seconds > Brief)
        {
            Runner.RunAfterSeconds(seconds, () => shown.SafeActive(shown.Active && step != _currentStep));
        }
    }
}
