using System.Numerics;

namespace Engine;

/// <summary>Something that answers to pointer and keys, and shows it.</summary>
public class Selectable : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, ISelected
{
    private bool interactable = true;
    private bool isOver, isPressed;
    private FaceState? shown;
    private bool shownFocus;
    private int knownGroups = -1;

    /// <summary>The graphic that shows the state; a <see cref="Face"/> does so by itself.</summary>
    public Graphic? TargetGraphic { get; set; }

    /// <summary>Off for controls that show their state in another way.</summary>
    public bool ShowsState { get; set; } = true;

    /// <summary>Own switch; groups above can switch it off too.</summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            interactable = value;
            UpdateState();
        }
    }

    public bool IsInteractable
    {
        get
        {
            if (!interactable || !IsRunning)
            {
                return false;
            }
            for (var at = Owner; at is not null; at = at.Parent)
            {
                var components = at.Components;
                bool alone = false;
                for (int i = 0; i < components.Count; i++)
                {
                    if (components[i] is not OpacityGroup { IsEnabled: true } group)
                    {
                        continue;
                    }
                    if (!group.Interactable)
                    {
                        return false;
                    }
                    alone |= group.IgnoreParents;
                }
                if (alone)
                {
                    break;
                }
            }
            return true;
        }
    }

    /// <summary>Stays pressed when the pointer leaves it, as the knob of a slider does.</summary>
    protected virtual bool HoldsPress => false;

    public FaceState State => !IsInteractable ? FaceState.Off
        : isPressed && (isOver || HoldsPress) ? FaceState.Pressed
        : isOver ? FaceState.Hovered : FaceState.Normal;

    /// <summary>Whether keys can be brought to it.</summary>
    protected internal virtual bool TakesFocus => true;

    /// <summary>Other graphics below it may belong to something that lies elsewhere, such as an open list.</summary>
    internal bool IsSeenAs(Graphic graphic) => TargetGraphic.IsMissing() || graphic == TargetGraphic || graphic.Owner == Owner;

    public bool IsSelected => Selection.Current == Owner;

    public void Select() => Selection.Set(Owner);

    /// <summary>The nearest control in a direction, judged by place.</summary>
    public Selectable? FindNext(Vector2 way)
    {
        Selectable? best = null;
        float least = float.MaxValue;
        var from = CenterOf(this);
        foreach (var other in Selection.Controls)
        {
            if (other == this)
            {
                continue;
            }
            var to = CenterOf(other) - from;
            float ahead = Vector2.Dot(to, way);
            if (ahead <= 1)
            {
                continue;
            }
            // What lies aside counts as further away.
            float aside = (to - way * ahead).Length();
            if (ahead + aside * 2 >= least)
            {
                continue;
            }
            (best, least) = (other, ahead + aside * 2);
        }
        return best;
    }

    private static Vector2 CenterOf(Selectable control) => control.Transform.PointToWorld(control.Transform.Rect.Center);

    public virtual void OnPointerEnter(PointerEvent pointer)
    {
        isOver = true;
        UpdateState();
    }

    public virtual void OnPointerExit(PointerEvent pointer)
    {
        isOver = false;
        UpdateState();
    }

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        isPressed = pointer.Button == MouseButton.Left;
        UpdateState();
    }

    public virtual void OnPointerUp(PointerEvent pointer)
    {
        isPressed = false;
        UpdateState();
    }

    public virtual void OnSelected() => UpdateState();

    public virtual void OnDeselected() => UpdateState();

    protected override void Created() => TargetGraphic ??= Get<Graphic>();

    protected override void Enabled()
    {
        UpdateState();
    }

    protected override void Disabled()
    {
        isOver = isPressed = false;
        shown = null;
    }

    /// <summary>Groups above may switch it off at any time.</summary>
    protected override void LateUpdate()
    {
        if (knownGroups != OpacityGroup.Changes || shownFocus != HasFocus)
        {
            UpdateState();
        }
    }

    protected override void ParentChanged() => knownGroups = -1;

    /// <summary>Called when the look must change.</summary>
    protected virtual void Show(FaceState state, bool focus)
    {
        if (ShowsState && TargetGraphic is Face face)
        {
            (face.State, face.HasFocus) = (state, focus);
        }
    }

    private bool HasFocus => Selection.ByKeys && IsSelected;

    /// <summary>Before it is created nothing can show the state.</summary>
    private void UpdateState()
    {
        if (Owner is null || !IsCreated || !IsRunning)
        {
            return;
        }
        knownGroups = OpacityGroup.Changes;
        var (state, focus) = (State, HasFocus);
        if (state == shown && focus == shownFocus)
        {
            return;
        }
        (shown, shownFocus) = (state, focus);
        Show(state, focus);
    }
}
