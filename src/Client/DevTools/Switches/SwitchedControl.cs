using Engine;

namespace Mobu;

/// <summary>A control for developers: its object is there only while their switches want it.</summary>
public abstract class SwitchedControl : Component
{
    protected abstract bool IsOn { get; }

    public void Refresh() => Owner.Active = IsOn;

    protected override void Start()
    {
        Refresh();
        CheatConfig.OnChanged.Add(this, Refresh);
    }
}

public class DebugUIEnable : SwitchedControl
{
    protected override bool IsOn => CheatConfig.instance.debugUI;
}
