/*
 * Unfolds a group of buttons under a menu button and changes the preferred height of a layout
 * element to make room. A click on the menu switches between the two states, and a click on a
 * button inside the content folds it at once. SetExpanding records the state and whether the
 * buttons react, then Place or Animate brings alpha and height there. Tweens belong to this
 * component, so one kill stops them together.
 */
using System.Numerics;
using Core;
using Engine;

namespace Mobu;

/// <summary>A button that unfolds more buttons and makes room for them.</summary>
public class HomeButtonMenu : Component
{
    public int _expandSpaceHeight;

    /// <summary>With it the room is as high as what it holds now.</summary>
    public Transform content;
    public int _collapseSpaceHeight;
    public float _expandDuration = .3f;
    public float _collapseDuration = .3f;

    private ComponentLinker _linker;
    private bool _isExpanding;

    /// <summary>
    /// The indices must match the order in the linker: menu button, button group, layout element.
    /// </summary>
    private Button Menu => _linker.UnsafeGet<Button>(0);
    private OpacityGroup Buttons => _linker.UnsafeGet<OpacityGroup>(1);
    private LayoutElement Space => _linker.UnsafeGet<LayoutElement>(2);
    /// <summary>
    /// Read at the moment of expanding, so content that grows later does not change the room until
    /// the next time.
    /// </summary>
    private float Height => content.IsMissing() ? _expandSpaceHeight : content.Size.Y;

    protected override void Created()
    {
        _linker = Get<ComponentLinker>();
        Menu.Click.Add(OnMenuClicked);
        // Whatever is chosen there, the menu folds up.
        content.OrNull()?.Owner.GetAllBelow<Button>(inactive: true).ForEach(button => button.Click.Add(() => CollapseButtons(false)));
        // Starts folded, whatever the template shows.
        CollapseButtons(false);
    }

    /// <summary>
    /// The tweens write to other objects and should not outlive the menu.
    /// </summary>
    protected override void Destroyed() => Tweens.Kill(this);

    public void OnMenuClicked()
    {
        if (_isExpanding)
        {
            CollapseButtons(true);
        }
        else
        {
            ExpandButtons(true);
        }
    }

    public void ExpandButtons(bool animation)
    {
        SetExpanding(true);
        if (animation)
        {
            Animate(1, Height, _expandDuration, Ease.OutSine);
        }
        else
        {
            Place(1, Height);
        }
    }

    public void CollapseButtons(bool animation)
    {
        SetExpanding(false);
        if (animation)
        {
            Animate(0, _collapseSpaceHeight, _collapseDuration, Tweens.DefaultEase);
        }
        else
        {
            Place(0, 0);
        }
    }

    /// <summary>
    /// Set before the animation ends, so folding buttons take no clicks and a second click on the
    /// menu turns the movement round.
    /// </summary>
    private void SetExpanding(bool expanding) => _isExpanding = Buttons.Interactable = Buttons.BlocksHits = expanding;

    private void Place(float alpha, float height)
    {
        // A tween still running would overwrite the values set here.
        Tweens.Kill(this);
        (Buttons.Alpha, Space.PreferredHeight) = (alpha, height);
    }

    private void Animate(float alpha, float height, float duration, Ease ease)
    {
        Tweens.Kill(this);
        var space = Space;
        Buttons.TweenAlpha(alpha, duration).SetOwner(this);
        // Starts from the present size, so a menu stopped at height 120 on its way to 240 folds
        // from 120 without a jump. The preferred width is part of the tween and moves to 0.
        Tweens.To(() => new Vector2(space.PreferredWidth, space.PreferredHeight), size => (space.PreferredWidth, space.PreferredHeight) = (size.X, size.Y),
            new Vector2(0, height), duration).SetEase(ease).SetOwner(this);
    }
}
