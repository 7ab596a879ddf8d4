/*
 * Shows one side of a past battle in a history row. SetInfo writes the name, then fills the
 * figures from the side's fighters and the avatars from its chimeras. Slots beyond either list are
 * hidden or set up with null, so the component can be filled again with a side of another size.
 */
using System.Collections.Generic;
using Engine;
using Home.HomePvE;
using MobuMixer.Vessa.Helper;

namespace Mobu;

/// <summary>A side of the battle: creatures, or the faces of the valley's wild ones.</summary>
public class MatchHistoryTeam : Component
{
    private const float FigureScale = 32;

    public Label ownerNameText;
    public List<MobuFigure> figures = [];
    public MobuFigure.Side facing;
    public List<ChimeraAvatar> avatars = [];

    public void SetInfo(PastSide side)
    {
        ownerNameText.SafeText(side.Name);
        // The name written above stays if the profile, or the name in it, is null.
        AddressBookStateCache.GetProfile(ownerNameText, side.UserId, profile => ownerNameText.SafeText(profile?.name ?? side.Name));
        for (var i = 0; i < figures.Count; i++)
        {
            figures[i].SafeActive(i < side.Fighters.Count);
            if (i < side.Fighters.Count)
            {
                Show(figures[i], side.Fighters[i]);
            }
        }
        for (var i = 0; i < avatars.Count; i++)
        {
            // A spare avatar isn't hidden here, as a spare figure is, but set up with null.
            avatars[i].Setup(i < side.Chimeras.Count ? Locators.DataSystem.Get<ChimeraInfos>().Get(side.Chimeras[i]) : null);
        }
    }

    /// <summary>It stands still: a long list has many of them.</summary>
    private void Show(MobuFigure figure, MobuData fighter) => MobuFigure.CreateBuilder(fighter.PackedId, GeneStore.ParseGene(fighter.genes))
        .SetScale(FigureScale)
        .LookTo(facing)
        .SetCompletedCallback(() => figure.Graphic.Freeze = true)
        .Build(figure);
}
