using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Mobu;

/// <summary>How long the player has waited for something good on one track of crafting.</summary>
public class UserPity : IUserData
{
    public int id;
    public int points;

    public string Id => id.ToString(CultureInfo.InvariantCulture);
}

public sealed partial class CraftingStats : ResponseData
{
    public List<UserPity> pities = [];

    /// <summary>Adds the tracks that only the older record has.</summary>
    public CraftingStats MergeOldPities(CraftingStats oldData)
    {
        foreach (var pity in oldData.pities.Where(pity => pity != null && !pities.Exists(known => known?.id == pity.id)).ToList())
        {
            pities.Add(pity);
        }
        return this;
    }
}
