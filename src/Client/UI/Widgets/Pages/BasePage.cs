using Engine;

namespace Mobu;

/// <summary>One page of a screen that has several.</summary>
public class BasePage : Component
{
    public virtual void Show() => Owner.Active = true;

    public virtual void Hide() => Owner.Active = false;
}
