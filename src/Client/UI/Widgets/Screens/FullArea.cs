using Engine;

namespace Mobu;

/// <summary>Marks what reaches behind the covered edges of a display.</summary>
public class FullArea : Component
{
    [NotInTemplate] public Transform rectTransform;

    protected override void Created() => rectTransform = Transform;
}
