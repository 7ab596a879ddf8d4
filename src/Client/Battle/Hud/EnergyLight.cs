using Engine;

namespace Mobu;

/// <summary>One light of the energy display.</summary>
public sealed class EnergyLight : Component
{
    public SceneObject normal;
    public SceneObject broken;

    public Transform rectTransform => Transform;
}
