using System;
using Engine;

namespace Mobu;

/// <summary>Hands on that the pointer came or left, with what it came to.</summary>
public class HoverEventReceiver : Component, IPointerEnter, IPointerExit
{
    public Action<object> OnEnter;
    public Action<object> OnExit;
    public Component data;

    public void OnPointerEnter(PointerEvent pointer) => OnEnter?.Invoke(data);

    public void OnPointerExit(PointerEvent pointer) => OnExit?.Invoke(data);
}
