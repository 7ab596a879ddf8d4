using Engine;

namespace Mobu;

/// <summary>Empties the text field that it stands in. It is seen only while there is something to remove.</summary>
public class InputFieldClearButton : Button
{
    public InputField inputField;

    public override void OnPointerClick(PointerEvent pointer)
    {
        base.OnPointerClick(pointer);
        if (TargetGraphic is { IsEnabled: true } && !inputField.IsMissing())
        {
            inputField.Text = "";
        }
    }

    protected override void Created()
    {
        base.Created();
        if (inputField.IsMissing())
        {
            inputField = Owner.Parent?.GetAbove<InputField>(inactive: true);
        }
    }

    /// <summary>Screens also write in their fields without telling anybody.</summary>
    protected override void LateUpdate()
    {
        base.LateUpdate();
        TargetGraphic.SafeEnable(!inputField.IsMissing() && inputField.Text.IsOk());
    }
}
