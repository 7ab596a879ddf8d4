using Engine;

/// <summary>Closes something when the player presses elsewhere.</summary>
public class ClickOutsideTrigger : Component, IPointerEnter, IPointerExit
{
    public Listeners onClickOutside = new();
    public SceneObject objectToDisable;

    private bool _inside;

    public void OnPointerEnter(PointerEvent pointer) => _inside = true;

    public void OnPointerExit(PointerEvent pointer) => _inside = false;

    protected override void Update()
    {
        if (!_inside && Input.IsPressed(MouseButton.Left))
        {
            onClickOutside.Invoke();
            objectToDisable.SafeActive(false);
        }
    }
}
