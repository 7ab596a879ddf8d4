using Engine;

namespace Mobu;

/// <summary>Keeps its object shown, or hidden, whatever others do.</summary>
public class AlwaysChangeActive : Component
{
    public bool active;

    protected override void Enabled()
    {
        if (!active)
        {
            Owner.Active = false;
        }
    }

    protected override void Disabled()
    {
        if (active)
        {
            Runner.RunAfterFrames(1, () => this.SafeActive(true));
        }
    }
}
