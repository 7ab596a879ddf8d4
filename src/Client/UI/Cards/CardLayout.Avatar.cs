using System;
using System.Numerics;
using Engine;
using Engine.Figures;
using Tovren.State;

namespace Mobu;

/// <summary>Whose card it is: a still picture of the fighter.</summary>
public partial class CardLayout
{
    private const float PortraitZoom = 1.45f;

    private static readonly Vector2 _faceCentre = new(.55f, .6f);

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
        if (figure != null && fighterId == currentFighterId && !avatar.IsMissing())
        {
            avatar.Freeze = true;
            avatar.Pose(0);
            ShowHead();
        }
    }

    /// <summary>Figures come in all sizes. The portrait shows the upper part, where the face is.</summary>
    private void ShowHead()
    {
        var (bounds, room) = (avatar.GetBounds(), avatar.Transform.Parent.Size);
        if (bounds.Width <= 0 || bounds.Height <= 0)
        {
            return;
        }
        var scale = PortraitZoom * Math.Min(room.X / bounds.Width, room.Y / bounds.Height);
        avatar.Transform.LocalScale = new(scale, scale, 1);
        avatar.Transform.AnchoredPosition = -(bounds.Min + bounds.Size * _faceCentre) * scale;
    }
}
