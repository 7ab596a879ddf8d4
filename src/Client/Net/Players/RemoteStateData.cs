/*
 * Carries a player's state on the server with the details of a battle and a ban, and derives from
 * it whether the player counts as online.
 */
using Engine;

namespace Mobu;

/// <summary>The server side of a player: idle, queued or in a battle.</summary>
public partial class RemoteStateData : ResponseData, IUserData
{
    private const int OnlineSeconds = 60;

    public string playerID;
    public string state;
    public string previousState;

    /// <summary>Unix seconds.</summary>
    public long lastTimeOnline;
    public StateData data = new();
    public BanData ban = new();

    public static RemoteStateData Unknown => new() { state = "unknown" };

    public static RemoteStateData Idle => new() { state = "idle" };

    public string Id => playerID;

    /// <summary>
    /// A state other than "idle", even "unknown" or null, counts as online at once. An idle player
    /// counts for less than 60 seconds after lastTimeOnline: 59 is online, 60 is not.
    /// </summary>
    public bool isOnline => state != "idle" || Time.UtcNow.ToUnixTimeS() - lastTimeOnline < OnlineSeconds;

    public class StateData
    {
        /// <summary>The battle's server.</summary>
        public string connection;
        public string mode;
        public string challengee;
        public string challenger;
        public string friendID;
    }

    public class BanData
    {
        public bool banStatus;
        public long banUntil;
    }
}
