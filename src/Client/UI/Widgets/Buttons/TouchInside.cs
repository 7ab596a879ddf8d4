/*
 * Enter and exit only keep a flag, which Update checks together with Utils.IsTapDown in each
 * frame, so the press itself need not arrive here as a pointer event.
 */
using Engine;

namespace Mobu;

/// <summary>Tells of every press inside, whatever it hits there.</summary>
public class TouchInside : Component, IPointerEnter, IPointerExit
{
    private bool _entered;

    public Listeners OnTouchInside { get; } = new();

    public void OnPointerEnter(PointerEvent pointer) => _entered = true;

    public void OnPointerExit(PointerEvent pointer) => _entered = false;

    protected override void Update()
    {
        if (_entered && Utils.IsTapDown())
        {
            OnTouchInside.Invoke();
        }
    }
}
