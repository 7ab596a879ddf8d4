namespace Engine;

/// <summary>Fades all below it, and can keep the pointer away from it. An object may carry several; their alphas multiply.</summary>
public class OpacityGroup : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>Whether controls below it answer.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Whether the pointer finds what lies below it.</summary>
    public bool BlocksHits { get; set; } = true;

    /// <summary>Takes no notice of groups above it.</summary>
    public bool IgnoreParents { get; set; }
}
