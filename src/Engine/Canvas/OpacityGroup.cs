namespace Engine;

/// <summary>Fades all below it, and can keep the pointer away from it. An object may carry several; their alphas multiply.</summary>
public class OpacityGroup : Component
{
    private bool interactable = true, ignoreParents;

    /// <summary>Counts what may have switched controls on or off somewhere, so that they need not look every frame.</summary>
    internal static int Changes { get; private set; }

    public float Alpha { get; set; } = 1;

    /// <summary>Whether controls below it answer.</summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            Changes += interactable == value ? 0 : 1;
            interactable = value;
        }
    }

    /// <summary>Whether the pointer finds what lies below it.</summary>
    public bool BlocksHits { get; set; } = true;

    /// <summary>Takes no notice of groups above it.</summary>
    public bool IgnoreParents
    {
        get => ignoreParents;
        set
        {
            Changes += ignoreParents == value ? 0 : 1;
            ignoreParents = value;
        }
    }

    protected override void Enabled() => Changes++;

    protected override void Disabled() => Changes++;
}
