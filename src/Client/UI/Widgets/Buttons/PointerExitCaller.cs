using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>Hands on that the pointer has left, to others that wait for it.</summary>
public class PointerExitCaller : Component, IPointerExit
{
    public List<Component> pointerExitHolders = [];

    /// <summary>Where fingers leave without a sign of it.</summary>
    public bool isCallOnMobileOnly = true;

    private List<IPointerExit> _pointerExitHandlers = [];
    private bool _isOnMobile;

    public void OnPointerExit(PointerEvent pointer)
    {
        if (isCallOnMobileOnly && !_isOnMobile)
        {
            return;
        }
        foreach (var handler in _pointerExitHandlers)
        {
            handler.OnPointerExit(pointer);
        }
    }

    protected override void Created()
    {
        _isOnMobile = Screen.IsPhone;
        _pointerExitHandlers = pointerExitHolders.OfType<IPointerExit>().ToList();
    }
}
