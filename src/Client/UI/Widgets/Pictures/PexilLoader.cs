/*
 * Hides the graphic, loads the figure and shows it once it has arrived, with its skin and starting
 * animation. With an empty path or a failed load the graphic stays hidden.
 */
using Engine;
using Engine.Figures;

namespace Mobu;

/// <summary>Loads a figure and lets it play.</summary>
public class PexilLoader : Component
{
    /// <summary>An address of the asset database.</summary>
    public string pexilPath;
    public SkeletonGraphic pexil;
    public string initialSkinName;
    public string startingAnimation;
    public bool startingLoop;
    public bool initialFlipX;

    public void Load()
    {
        pexil.SafeActive(false);
        if (pexilPath.IsOk())
        {
            MasterAssetDB.LoadAsync<SkeletonDataAsset>(pexilPath, (_, figure) => Show(figure));
        }
    }

    protected override void Created() => Load();

    private void Show(SkeletonDataAsset figure)
    {
        // The answer can come late, when the graphic is already gone.
        if (figure == null || pexil.IsMissing())
        {
            return;
        }
        pexil.Owner.Active = true;
        pexil.Clear();
        pexil.SkeletonDataAsset = figure;
        pexil.InitialFlipX = initialFlipX;
        pexil.StartingLoop = startingLoop;
        pexil.Initialize(true);
        // A skin that the figure does not have is passed over.
        if (figure.Data.FindSkin(initialSkinName ?? "") != null)
        {
            pexil.Skeleton.SetSkin(initialSkinName);
        }
        // Follows the choice of the skin, because the slots take their attachments from it.
        pexil.Skeleton.SetSlotsToSetupPose();
        pexil.AnimationState.SafePlayAnimation(0, startingLoop, startingAnimation ?? "");
    }
}
