using Engine;
using Mobu;

public static partial class GameDefines
{
    /// <summary>For a creature that no service knows.</summary>
    public static string CreateFakeMobuId() =>
        BaseMobuData.ToPackedId((int)MobuType.kavri, Time.UtcNow.ToUnixTimeS(), GameServerAPI.LoginState?.userID);
}
