using Engine;

namespace Mobu;

/// <summary>Marks where figures appear, and what they are drawn with there.</summary>
public sealed class SkeletonSpawner : Component
{
    public Material materialPropertySource;
}
