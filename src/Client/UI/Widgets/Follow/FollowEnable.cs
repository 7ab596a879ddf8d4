/*
 * Copies the enabled state of the source to the targets at the start and on every update, so a
 * target that is switched elsewhere is soon set back.
 */
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Switches components on and off with another one.</summary>
public class FollowEnable : Component
{
    public Component source;
    public List<Component> targets = [];
    public bool reverse;

    protected override void Start() => Follow();

    protected override void Update() => Follow();

    private void Follow()
    {
        if (source.IsMissing())
        {
            return;
        }
        foreach (var target in targets)
        {
            // With reverse set, an enabled source gives true != true, so the targets go off.
            target.SafeEnable(source.IsEnabled != reverse);
        }
    }
}
