using Engine;

namespace Mobu;

/// <summary>Lets templates answer to an element that is clicked, comes or goes.</summary>
public class ClickTrigger : Component, IPointerClick
{
    public Listeners onEnable = new();
    public Listeners onDisable = new();
    public Listeners onClick = new();

    public void OnPointerClick(PointerEvent pointer) => onClick?.Invoke();

    protected override void Enabled() => onEnable?.Invoke();

    protected override void Disabled() => onDisable?.Invoke();
}
