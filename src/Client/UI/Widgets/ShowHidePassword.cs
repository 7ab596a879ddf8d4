using Engine;

/// <summary>Lets the player read the password that he types.</summary>
public class ShowHidePassword : Component
{
    public InputField inputPassword;

    public void OnToggleChanged(bool isShow) => inputPassword.Kind = isShow ? InputKind.Text : InputKind.Password;
}
