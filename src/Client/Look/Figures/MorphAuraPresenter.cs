using Engine;

namespace Mobu;

/// <summary>The aura of one changed creature: a picture behind it and one in front.</summary>
public class MorphAuraPresenter : Component
{
    public RawImage ImgStar;
    public RawImage ImgAura;

    public void SetTextures(Texture aura, Texture star) => (ImgAura.Texture, ImgStar.Texture) = (aura, star);

    public void Show(bool value)
    {
        ImgAura.Owner.SafeActive(value);
        ImgStar.Owner.SafeActive(value);
    }
}
