/*
 * Shows the target at once and hides it after the duration, with a separate timer for each call of
 * Active.
 */
using Engine;

namespace Mobu;

/// <summary>Shows something for some seconds.</summary>
public class ActiveForAWhile : Component
{
    public SceneObject target;
    public float duration;

    public void Active()
    {
        if (!target.IsMissing())
        {
            target.Active = true;
            Runner.RunAfterSeconds(duration, () => target.SafeActive(false));
        }
    }
}
