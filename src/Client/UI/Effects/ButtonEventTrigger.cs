/*
 * Follows a button's press and its interactable flag and passes each change to SetState, which
 * does nothing in the base class. Pointer events start and end a press, while Update polls for
 * what they may miss. ButtonScaleFX overrides SetState to choose a target scale and a speed, and
 * its own Update moves the scale there.
 */
using System;
using Engine;

namespace Mobu;

/// <summary>Knows whether its button is pressed, and leaves the look of it to others.</summary>
public class ButtonEventTrigger : EventTrigger
{
    public const float FadeTime = .2f;

    [NotInTemplate] public Button button;
    [NotInTemplate] public bool isPressing;
    [NotInTemplate] public bool wasInteractable;

    public enum State
    {
        Default,
        Focusing,
        Inactive,
    }

    public void SetInteractable(bool b)
    {
        wasInteractable = b;
        SetState(b ? State.Default : State.Inactive);
    }

    public void SetDefaultState() => SetState(State.Default);

    public virtual void SetState(State state)
    {
    }

    public override void OnPotentialDrag(PointerEvent pointer)
    {
        if (button.Interactable)
        {
            isPressing = true;
            SetState(State.Focusing);
        }
    }

    public override void OnPointerClick(PointerEvent pointer) => Release();

    public override void OnEndDrag(PointerEvent pointer)
    {
        if (isPressing)
        {
            Release();
        }
    }

    protected override void Created() => button = Get<Button>();

    protected override void Start()
    {
        button.ShowsState = false;
        SetInteractable(button.Interactable);
    }

    protected override void Update()
    {
        if (button.Interactable != wasInteractable)
        {
            SetInteractable(button.Interactable);
        }
        // Ends a press when the mouse button is let go and neither a click nor an end of drag has
        // done so.
        if (isPressing && !Input.IsHeld(MouseButton.Left))
        {
            Release();
        }
    }

    private void Release()
    {
        isPressing = false;
        // A button that was turned off during the press keeps its Inactive look.
        if (button.Interactable)
        {
            SetState(State.Default);
        }
    }
}

/// <summary>Shrinks a little while it is pressed.</summary>
public class ButtonScaleFX : ButtonEventTrigger
{
    private const float PressedScale = .95f;

    [NotInTemplate] public float currentScale = 1;
    [NotInTemplate] public float scaleSpeed = 1;
    [NotInTemplate] public float targetScale = 1;

    public override void SetState(State state)
    {
        var isPressed = state == State.Focusing;
        targetScale = isPressed ? PressedScale : 1;
        // Pressing covers .05 in .2 seconds, a speed of .25; the way back runs at 1 and takes .05
        // seconds.
        scaleSpeed = isPressed ? (1 - PressedScale) / FadeTime : 1;
    }

    protected override void Update()
    {
        // Comes first, so that a state changed in this frame already steers the step below;
        // without it a release elsewhere would go unnoticed.
        base.Update();
        if (currentScale == targetScale)
        {
            return;
        }
        var step = Time.Delta * scaleSpeed;
        // Goes at most one step and lands exactly on the target, which lets the equality test
        // above end the motion. From 1 towards .95, a step of .005 gives .995.
        currentScale = Math.Clamp(targetScale, currentScale - step, currentScale + step);
        Transform.LocalScale = new(currentScale);
    }
}
