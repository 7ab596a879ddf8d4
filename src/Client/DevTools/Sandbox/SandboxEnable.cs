namespace Mobu.Sandbox;

/// <summary>A control that is there only while the battle may be changed.</summary>
public class SandboxEnable : SwitchedControl
{
    protected override bool IsOn => CheatConfig.instance.sandboxUI && SandboxDefine.isOn();
}
