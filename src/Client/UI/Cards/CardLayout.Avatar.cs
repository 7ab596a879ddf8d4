/*
 * Puts a still picture of a fighter on the card: an image for a chimera, otherwise a skeleton
 * figure. SetAvatar hides everything first and then shows only what the fighter's kind needs.
 * Figures arrive through callbacks, where StandStill freezes them and ShowHead brings the face
 * into the frame.
 */
using Engine;
using Engine.Figures;
using Mobu.Look;
using Tovren.State;

namespace Mobu;

/// <summary>Whose card it is: a still picture of the fighter.</summary>
public partial class CardLayout
{
    public SkeletonGraphic avatar;
    public Image avatarImage;

    /// <summary>The ring around either.</summary>
    public SceneObject avatarFrame;
    [NotInTemplate] public string currentFighterId;

    public void ShowAvatar(bool isShowing)
    {
        avatarFrame.SafeActive(isShowing);
        avatar.SafeActive(isShowing);
        avatarImage.SafeActive(isShowing);
    }

    public CardLayout SetAvatar(FighterState fighterState)
    {
        ShowAvatar(false);
        var fighter = fighterState?.Info;
        if (avatar.IsMissing() || string.IsNullOrEmpty(fighter?.FighterCode) || string.IsNullOrEmpty(fighterState.FighterId))
        {
            return this;
        }
        // Undoes the freeze that StandStill left on the fighter before.
        avatar.Freeze = false;
        var id = currentFighterId = fighterState.FighterId;
        avatarFrame.SafeActive(true);
        if (fighter.IsChimera())
        {
            avatarImage.SafeActive(true);
            if (Locators.DataSystem.Get<ChimeraInfos>().Get(Chimera2dPexilFetcher.GetChimeraId(id))?.asset is { } asset)
            {
                avatarImage.SafeSprite(Locators.AssetDB.Get<Sprite>(asset));
            }
            return this;
        }
        avatar.SafeActive(true);
        if (fighter.IsMobu())
        {
            var isMorphed = !string.IsNullOrEmpty(fighter.GenesMetamorph);
            Locators.Mobu2dPexilGenerator.RenderMobuAsync(avatar, id, isMorphed ? fighter.GenesMetamorph : fighter.Genes, null, (_, result) => StandStill(id, result), true, null, isMorphed);
        }
        else
        {
            Summoner2dFetcher.RenderAsync(avatar, fighter.FighterCode, (_, asset) => StandStill(id, asset), flipX: true);
        }
        return this;
    }

    private void StandStill(string fighterId, object figure)
    {
        // The figure may arrive after the card has turned to another fighter or is gone, so the id
        // from the time of the request must still be the current one.
        if (figure != null && fighterId == currentFighterId && !avatar.IsMissing())
        {
            avatar.Freeze = true;
            avatar.Pose(0);
            ShowHead();
        }
    }

    private void ShowHead()
    {
        var (middle, view) = PortraitPainter.FaceOf(avatar.Skeleton);
        if (view > 0)
        {
            // In a parent 120 high, a view of 60 gives a scale of 2, and a face at (10, 200) then
            // moves the figure to (-20, -400). The offset is scaled too, because the face moves
            // away from the origin as the figure grows.
            var scale = avatar.Transform.Parent.Size.Y / view;
            avatar.Transform.LocalScale = new(scale, scale, 1);
            avatar.Transform.AnchoredPosition = -middle * scale;
        }
    }
}
