using System.Collections.Generic;
using System.Globalization;

namespace Mobu;

/// <summary>How long the player has waited for something good on one track of crafting.</summary>
public class UserPity : IUserData
{
    public int id;
    public int points;

    public string Id => id.ToString(CultureInfo.InvariantCulture);
}

public partial class CraftingStats : ResponseData
{
    public List<UserPity> pities = [];
}
