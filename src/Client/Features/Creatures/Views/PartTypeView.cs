/*
 * Shows a part type's icon, border and name in one of two ways. Setup sets sprites and text
 * directly, while SetupOffline hands a text key and image paths to the loader components on the
 * same widgets. Both take their paths from IconOf and BorderOf, so they point at the same
 * pictures.
 */
using Core;
using Engine;

namespace Mobu;

/// <summary>The kind of a body part: its icon and its name.</summary>
public class PartTypeView : Component
{
    public Image partIcon;
    public Image partIconBorder;
    public Label tmpTypeName;

    public void Setup(MobuClass mobuClass, PartType partType)
    {
        if (partType != PartType.None)
        {
            // The class isn't drawn: without one the icon keeps its sprite, while border and name
            // still change.
            if (mobuClass != MobuClass.None)
            {
                partIcon.SafeSprite(MasterAssetDB.GetSprite(IconOf(partType)));
            }
            partIconBorder.SafeSprite(MasterAssetDB.GetSprite(BorderOf(partType)));
        }
        tmpTypeName.SafeText(partType.LName());
    }

    /// <summary>For widgets that load what they show by themselves.</summary>
    public void SetupOffline(PartType partType)
    {
        if (partType == PartType.None)
        {
            return;
        }
        tmpTypeName.OrNull()?.Get<GPH_Localized>()?.SetKey($"part.{partType}");
        SetPath(partIcon, IconOf(partType));
        SetPath(partIconBorder, BorderOf(partType));
    }

    private static string IconOf(PartType partType) => $"part/{PartLevel.Golden}_{partType}.png";

    private static string BorderOf(PartType partType) => $"part-border/{partType}.png";

    private static void SetPath(Image image, string path)
    {
        // An image that is missing or has no loader is passed over.
        if (image.OrNull()?.Get<ImageLoader>() is { } loader)
        {
            loader.imagePath = path;
        }
    }
}
