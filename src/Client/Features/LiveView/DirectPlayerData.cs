namespace Mobu;

/// <summary>A player whose battles can be watched.</summary>
public class DirectPlayerData
{
    /// <summary>The player's id.</summary>
    public string address;
    public bool isBattling;

    /// <summary>Is a friend already.</summary>
    public bool wasAdded;
}
