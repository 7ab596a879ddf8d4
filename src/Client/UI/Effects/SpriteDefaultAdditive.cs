using Engine;

namespace Mobu;

/// <summary>Makes a picture brighter or darker; its screen tells how much.</summary>
public class SpriteDefaultAdditive : Component
{
    public Image image;

    /// <summary>1 shows it as it is.</summary>
    public float additive = 1;
    public Material material;

    protected override void Start()
    {
        image ??= GetBelow<Image>();
        if (image != null && material == null)
        {
            image.Material = material = image.Material is { } shared ? new Material(shared) : new Material(Effects.Brighten);
        }
    }

    protected override void Update() => material?.Set(Effects.Additive, additive);
}
