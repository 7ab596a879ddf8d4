/*
 * Lets an image glow and its object swell and shrink without end while the component is enabled;
 * Disabled stops both tweens.
 */
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Glows and breathes, so that the player sees where the new card or class goes.</summary>
public class AddMagicCardAnimation : Component
{
    private const float Brightness = 1.2f, Size = 1.05f, Seconds = .8f;

    public Graphic image;
    private Material _light;

    /// <summary>
    /// A material of its own, so that the glow doesn't reach other graphics.
    /// </summary>
    protected override void Created() => image.Material = _light = new Material(Effects.Brighten);

    protected override void Enabled()
    {
        // Back to the start values, since Disabled may have stopped the tweens halfway.
        _light.Set(Effects.Additive, 1);
        Transform.LocalScale = Vector3.One;
        Tweens.To(() => _light.Get(Effects.Additive, 1), value => _light.Set(Effects.Additive, value), Brightness, Seconds).SetOwner(this).SetLoops(-1, LoopKind.Yoyo);
        Transform.TweenScale(Size, Seconds).SetOwner(this).SetLoops(-1, LoopKind.Yoyo);
    }

    protected override void Disabled() => Tweens.Kill(this);
}
