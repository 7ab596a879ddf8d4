/*
 * Swaps the sprites of several images when a button is pressed, released or switched on or off.
 * Start shows the first state and listens to the button's EventTrigger, and Update polls for a
 * changed interactable flag and for a mouse button let go elsewhere. Each change goes through
 * Show, which takes a function that picks the sprite.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Changes several pictures of a button with its state.</summary>
public class ButtonMultipleGraphics : Component
{
    public List<TargetGraphic> targets = [];

    private Button _button;
    private bool _isPressing;
    private bool _wasInteractable;

    public class TargetGraphic
    {
        public Image target;
        public Sprite defaultSprite;
        public Sprite pressingSprite;
        public Sprite inactiveSprite;
    }

    public void SetInteractable(bool b)
    {
        _wasInteractable = b;
        // Inactive wins over pressed, and null stands for the default sprite. A button switched on
        // again during a press shows the pressed one.
        Show(target => !b ? target.inactiveSprite : _isPressing ? target.pressingSprite : null);
    }

    protected override void Start()
    {
        _button = Get<Button>();
        SetInteractable(_button.Interactable);
        var trigger = Owner.GetOrAdd<EventTrigger>();
        trigger.On(PointerKind.PotentialDrag).Add(_ => Press());
        trigger.On(PointerKind.EndDrag).Add(_ => Release());
        trigger.On(PointerKind.Click).Add(_ => Release());
    }

    protected override void Update()
    {
        if (_button.Interactable != _wasInteractable)
        {
            SetInteractable(_button.Interactable);
        }
        if (_isPressing && !Input.IsHeld(MouseButton.Left))
        {
            Release();
        }
    }

    private void Press()
    {
        if (_button.Interactable)
        {
            _isPressing = true;
            Show(target => target.pressingSprite);
        }
    }

    private void Release()
    {
        // Click, end of drag and Update may all report the same release, so only the first one
        // changes the pictures.
        var wasPressing = _isPressing;
        _isPressing = false;
        if (wasPressing && _button.Interactable)
        {
            Show(_ => null);
        }
    }

    private void Show(Func<TargetGraphic, Sprite> find)
    {
        foreach (var target in targets)
        {
            // A target without a sprite for the state falls back to its default one. The size
            // follows after, as it depends on the sprite.
            target.target.SafeSprite(find(target) ?? target.defaultSprite);
            target.target.OrNull()?.SetNativeSize();
        }
    }
}
