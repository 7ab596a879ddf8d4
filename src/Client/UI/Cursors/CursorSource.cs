/*
 * Asks CursorManager for its cursor while the pointer is inside, and takes the wish back on
 * leaving or when disabled.
 */
using Engine;

namespace Mobu;

/// <summary>Changes the pointer while it is on this element.</summary>
public class CursorSource : Component, IPointerEnter, IPointerExit
{
    public CursorType cursor = CursorType.hand;

    private bool _inside;

    public void OnPointerEnter(PointerEvent pointer)
    {
        _inside = true;
        CursorManager.instance?.Ask(this, cursor);
    }

    public void OnPointerExit(PointerEvent pointer) => Leave();

    protected override void Disabled() => Leave();

    private void Leave()
    {
        // Without the flag, disabling an element that the pointer isn't on would make the manager
        // set the cursor anew.
        if (_inside)
        {
            _inside = false;
            CursorManager.instance?.Ask(this, null);
        }
    }
}
