/*
 * Passes enabling, disabling and pointer moves on to listeners. Away from phones a press is told
 * as an exit and a release over the element as an enter; on a phone neither is. Calls need not
 * come in pairs: pressing and then dragging off tells onHoverExit twice, so listeners must bear
 * repeats.
 */
using Engine;

namespace Mobu;

/// <summary>Lets templates answer to the pointer that comes and goes. While pressed it counts as gone.</summary>
public class HoverTrigger : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp
{
    public Listeners onEnable = new();
    public Listeners onDisable = new();
    public Listeners onHoverEnter = new();
    public Listeners onHoverExit = new();

    public void OnPointerEnter(PointerEvent pointer) => onHoverEnter?.Invoke();

    public void OnPointerExit(PointerEvent pointer) => onHoverExit?.Invoke();

    public void OnPointerDown(PointerEvent pointer)
    {
        if (!Screen.IsPhone)
        {
            onHoverExit?.Invoke();
        }
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        if (!Screen.IsPhone && Pointer.IsOver(Owner))
        {
            onHoverEnter?.Invoke();
        }
    }

    protected override void Enabled() => onEnable?.Invoke();

    protected override void Disabled() => onDisable?.Invoke();
}
