/*
 * Relies on the press detection of ClickOutside and adds, on creation, a listener that deactivates
 * objectToDisable.
 */
using Engine;
using Mobu;

/// <summary>Closes something when the player presses elsewhere.</summary>
public class ClickOutsideTrigger : ClickOutside
{
    public SceneObject objectToDisable;

    /// <summary>
    /// Another name for onClick, so assigning a new object also drops the listener added in
    /// Created.
    /// </summary>
    public Listeners onClickOutside
    {
        get => onClick;
        set => onClick = value;
    }

    protected override void Created() => onClick.Add(() => objectToDisable.SafeActive(false));
}
