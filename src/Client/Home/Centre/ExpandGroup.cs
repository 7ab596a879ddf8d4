/*
 * Fans out a pile of buttons from a common offset and folds them back. Open and Close animate,
 * their counterparts without animation place everything at once, and both ways go through Turn,
 * which stops the running tween and sets whether the group can be used. Update compares the number
 * of active children with the known list and lays the fan out again after a change. Being enabled
 * starts from a closed fan.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Buttons that lie on one pile and fan out when they are wanted. Pressing any of them closes the fan.</summary>
public class ExpandGroup : Component
{
    /// <summary>
    /// Above this alpha the fan counts as open.
    /// </summary>
    private const float Visible = .02f;
    private const float LayoutDelay = .05f;

    public List<Transform> children = [];
    public OpacityGroup canvasGroup;
    public Vector2 offset;
    public Vector2 spacing;
    public float duration = .5f;

    private Sequence tweener;

    private IEnumerable<Transform> ActiveChildren => Transform.Children.Where(child => child.Owner.Active);

    protected override void Enabled()
    {
        if (children.Count == 0)
        {
            ReloadChildren();
        }
        canvasGroup = canvasGroup.OrNull() ?? Get<OpacityGroup>();
        CloseWithoutAnimation();
    }

    protected override void Disabled() => tweener?.Kill();

    protected override void Update()
    {
        if (ActiveChildren.Count() != children.Count)
        {
            ReloadChildren();
            // The list is renewed at once, but the places follow a little later.
            Runner.RunAfterSeconds(LayoutDelay, PlaceAgain, this);
        }
    }

    public void ReloadChildren()
    {
        // Takes Close off the old buttons before the list is replaced; otherwise buttons that stay
        // would get it twice and those that left would keep it.
        ForEachButton(button => button.Click.Remove(Close));
        children = ActiveChildren.ToList();
        ForEachButton(button => button.Click.Add(Close));
    }

    /// <summary>
    /// With a duration of .5 the fade takes .625 seconds here and .4 when closing, while the
    /// buttons move for .5 either way.
    /// </summary>
    public void Open() => Animate(1, duration * 1.25f, PlaceOf);

    public void Close() => Animate(0, duration * .8f, _ => offset);

    public void Switch()
    {
        // Goes by what can be seen and not by a flag, so a fan that is still fading out above the
        // limit is told to close again.
        if (canvasGroup.Alpha > Visible)
        {
            Close();
        }
        else
        {
            Open();
        }
    }

    public void OpenWithoutAnimation() => Place(1, PlaceOf);

    public void CloseWithoutAnimation() => Place(0, _ => offset);

    /// <summary>
    /// With offset (0, 10) and spacing (0, 80) the button at index 2 lies at (0, 170).
    /// </summary>
    private Vector2 PlaceOf(int index) => offset + spacing * index;

    private void PlaceAgain()
    {
        if (this.IsMissing())
        {
            return;
        }
        // What is on its way arrives first: it aims at the old places, and a closing fan must stay closed.
        tweener?.Kill(complete: true);
        if (canvasGroup.Alpha > Visible)
        {
            OpenWithoutAnimation();
        }
        else
        {
            CloseWithoutAnimation();
        }
    }

    /// <summary>A fan that can't be seen takes neither clicks nor keys.</summary>
    private void Turn(bool isOpen)
    {
        tweener?.Kill();
        canvasGroup.Interactable = canvasGroup.BlocksHits = isOpen;
    }

    private void Place(float alpha, Func<int, Vector2> placeOf)
    {
        Turn(alpha > Visible);
        canvasGroup.Alpha = alpha;
        for (var i = 0; i < children.Count; i++)
        {
            children[i].AnchoredPosition = placeOf(i);
        }
    }

    private void Animate(float alpha, float fadeDuration, Func<int, Vector2> placeOf)
    {
        // Judges the target alpha, so the buttons react as soon as opening begins and stop as soon
        // as closing begins.
        Turn(alpha > Visible);
        tweener = Tweens.Sequence(this).Append(canvasGroup.TweenAlpha(alpha, fadeDuration));
        for (var i = 0; i < children.Count; i++)
        {
            // Join lets the moves run together with the fade instead of after it.
            tweener.Join(children[i].TweenAnchored(placeOf(i), duration));
        }
    }

    private void ForEachButton(Action<Button> action)
    {
        // The list can still hold buttons that were destroyed since the last reload.
        foreach (var child in children.Where(child => !child.IsMissing()))
        {
            if (child.Owner.GetBelow<Button>(inactive: true) is { } button)
            {
                action(button);
            }
        }
    }
}
