namespace Mobu;

/// <summary>The server side of a player: idle, queued or in a battle.</summary>
public partial class RemoteStateData : ResponseData, IUserData
{
    public string playerID;
    public string state;
    public string previousState;
    public long lastTimeOnline;

    public string Id => playerID;
}

/// <summary>The choice of buffs that a battle offers.</summary>
public partial class GauntletChooseBuffData
{
}

public enum ResponseMessageType
{
    connection_duplicated = 130,
}

public interface IResponseJson
{
    int messageType { get; }
}
