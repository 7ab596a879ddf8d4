using System;
using System.Globalization;

namespace Tovren.State;

public sealed partial class PlayerInfo
{
    public int topRank;

    /// <summary>Only people have a user id of the usual form.</summary>
    public bool isBot() => !Guid.TryParse(UserId, out _);

    public int? teamIdInt => int.TryParse(TeamId, NumberStyles.Integer, CultureInfo.InvariantCulture, out int id) ? id : null;
}
