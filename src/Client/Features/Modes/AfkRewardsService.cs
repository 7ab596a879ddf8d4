using Engine;
using Mobu;
using MobuCore.Singleton;

/// <summary>What the player's creatures find while he is away.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false, destroyAtScenes: SceneNames.Splash)]
public partial class AfkRewardsService : VessaSingleton<AfkRewardsService>
{
    /// <summary>Since the player took the last finds.</summary>
    public static long GetElapsedSeconds() =>
        (long)(Time.UtcNow - DateTimeExtension.FromUnixTimeS(GameServerAPI.PlayerStats?.lastClaimedAfk ?? 0)).TotalSeconds;
}
