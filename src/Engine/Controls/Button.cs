namespace Engine;

public class Button : Selectable, IPointerClick
{
    /// <summary>May be swapped as a whole, and invoked from code.</summary>
    public Listeners Click { get; set; } = new();

    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (pointer.Button == MouseButton.Left && IsInteractable)
        {
            Click.Invoke();
        }
    }
}
