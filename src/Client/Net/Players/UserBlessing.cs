namespace Mobu;

/// <summary>A blessing that the player has.</summary>
public class UserBlessing : IIdentifiable, IBlessingRef
{
    public string blessingID;

    /// <summary>How many of it at once.</summary>
    public int stack;
    public long expiredAt;

    public string Id => blessingID;

    public string BlessingId => blessingID;

    public string LDesc() => I2L.SafeGet($"Blessing/{blessingID}_{stack}.desc");
}

public class UserBlessingData : DataDict<UserBlessing>;
