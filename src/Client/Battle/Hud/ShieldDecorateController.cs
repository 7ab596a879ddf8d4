using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>The shield beside a health bar: it swells when it grows, starts when it is hit, and bursts with its last point.</summary>
public class ShieldDecorateController : Component
{
    public enum StateType
    {
        None = -1,
        Up,
        Down,
        Broken,
        Count,
    }

    /// <summary>Seen while nothing moves.</summary>
    public SceneObject normalHolder;

    /// <summary>One for each state, in their order. Each plays as soon as it is seen.</summary>
    public List<ClipPlayer> anims = [];

    public StateType stateType { get; private set; } = StateType.None;

    public void ShieldUp() => Show(StateType.Up);

    public void ShieldDown() => Show(StateType.Down);

    public void ShieldBroken() => Show(StateType.Broken);

    public void NoShield()
    {
        Show(StateType.None);
        normalHolder.SafeActive(false);
    }

    protected override void Update()
    {
        if (stateType is StateType.Up or StateType.Down && !anims[(int)stateType].IsPlaying)
        {
            Show(StateType.None);
        }
    }

    private void Show(StateType state)
    {
        stateType = state;
        foreach (var anim in anims)
        {
            anim.Owner.Active = false;
        }
        normalHolder.SafeActive(state == StateType.None);
        if (state != StateType.None)
        {
            anims[(int)state].Owner.Active = true;
        }
    }
}
