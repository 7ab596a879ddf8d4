using Engine;

namespace Mobu.Sandbox;

/// <summary>A developer changes the status on which he clicks.</summary>
public class StatusEditing : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent pointer)
    {
        if (SandboxDefine.isOn() && pointer.Pressed?.GetAbove<StatusView>() is { state: not null } status)
        {
            SandboxUtils.OpenEditStatusDialog(status);
        }
    }
}
