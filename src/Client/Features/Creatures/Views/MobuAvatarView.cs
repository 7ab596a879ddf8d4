/*
 * Renders a creature as a motionless figure on a background in its class colour. Setup ignores
 * null and leaves what was shown before.
 */
using Engine;
using Engine.Figures;

namespace Mobu;

/// <summary>A creature, standing still before the colour of its class.</summary>
public class MobuAvatarView : Component
{
    public Graphic background;
    public SkeletonGraphic figure;

    public void Setup(MobuData mobu)
    {
        if (mobu == null)
        {
            return;
        }
        background.SafeColor(ColorConstants.ColorFromHex(GameDefines.GetColorHexMobuBgFromClass(mobu.@class)));
        Locators.Mobu2dPexilGenerator.RenderMobuAsync(figure, mobu.PackedId, mobu.genes, onComplete: (_, _) =>
        {
            // Rendering ends later, when the figure may already be destroyed.
            if (!figure.IsMissing())
            {
                // Without animation tracks the figure stands still.
                figure.AnimationState?.ClearTracks();
            }
        });
    }
}
