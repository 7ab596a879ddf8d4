/*
 * The pointer handlers keep _isEnter current, and Update invokes onClick when the left button is
 * pressed while the pointer is not inside.
 */
using Engine;

namespace Mobu;

/// <summary>Tells of every press that misses it.</summary>
public class ClickOutside : Component, IPointerEnter, IPointerExit
{
    private bool _isEnter;

    public Listeners onClick { get; set; } = new();

    public void OnPointerEnter(PointerEvent pointer) => _isEnter = true;

    public void OnPointerExit(PointerEvent pointer) => _isEnter = false;

    protected override void Update()
    {
        if (!_isEnter && Input.IsPressed(MouseButton.Left))
        {
            onClick?.Invoke();
        }
    }
}
