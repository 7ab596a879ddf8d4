using System.Collections.Generic;
using Engine;
using Home.HomePvE;

namespace Mobu;

/// <summary>A side of the battle: creatures, or the faces of the valley's wild ones.</summary>
public class MatchHistoryTeam : Component
{
    public Label ownerNameText;
    public List<PexilRenderer> figures = [];
    public List<ChimeraAvatar> avatars = [];

    public void SetInfo(PastSide side)
    {
        ownerNameText.SafeText(side.Name);
        AddressBookStateCache.GetProfile(ownerNameText, side.UserId, profile => ownerNameText.SafeText(profile?.name ?? side.Name));
        for (var i = 0; i < figures.Count; i++)
        {
            figures[i].SafeActive(i < side.Fighters.Count);
            if (i < side.Fighters.Count)
            {
                figures[i].RenderAsync(side.Fighters[i]);
            }
        }
        for (var i = 0; i < avatars.Count; i++)
        {
            avatars[i].Setup(i < side.Chimeras.Count ? Locators.DataSystem.Get<ChimeraInfos>().Get(side.Chimeras[i]) : null);
        }
    }
}
