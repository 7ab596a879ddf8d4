using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu;
using MobuCore.Singleton;

/// <summary>What the player's creatures find while he is away.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false, destroyAtScenes: SceneNames.Splash)]
public class AfkRewardsService : VessaSingleton<AfkRewardsService>
{
    private const string Feature = "feature_afk_reward";
    private const float ReloadDelay = .4f;

    /// <summary>After that time the creatures find nothing more.</summary>
    public static int maxSeconds = 43200;

    public AfkRewardInfos afkRewards;

    /// <summary>Told how many things can be taken.</summary>
    public Listeners<int> onRewardCountChange { get; } = new();

    public static bool isFeatureUnlocked() => GameServerAPI.UserItems?.HasItem(Feature) == true;

    /// <summary>Since the player took the last finds.</summary>
    public static long GetElapsedSeconds() =>
        (long)(Time.UtcNow - DateTimeExtension.FromUnixTimeS(GameServerAPI.PlayerStats?.lastClaimedAfk ?? 0)).TotalSeconds;

    public int GetRewardCount() => isFeatureUnlocked() ? GetRewards().Sum(reward => reward.Quantity) : 0;

    /// <summary>What the creatures have found by now, with what they look for in vain.</summary>
    public List<(string ItemId, int Quantity)> GetRewards()
    {
        var elapsed = Math.Clamp(GetElapsedSeconds(), 0, maxSeconds);
        return afkRewards.Where(row => row is { minStar: <= 0, maxStar: >= 0, interval: > 0 })
            .Select(row => (row.itemId, BlessingService.Raise("idle", row.itemId, (int)Math.Floor(Math.Floor((double)elapsed / row.interval) * row.baseValue))))
            .ToList();
    }

    public bool IsFullReward() => isFeatureUnlocked() && GetElapsedSeconds() >= maxSeconds && GetRewardCount() > 0;

    protected override void InitManager()
    {
        GameServerAPI.RegisterActionResponsedEvent(OnActionResponsed);
        WhenGone(() => GameServerAPI.UnregisterActionResponsedEvent(OnActionResponsed));
        afkRewards = Locators.DataSystem.Get<AfkRewardInfos>();
        Reload();
    }

    private void Reload() => Runner.RunAfterSeconds(ReloadDelay, () => onRewardCountChange.Invoke(GetRewardCount()), this);

    private void OnActionResponsed(FluxAction action)
    {
        if (action.Type is FluxActions.Type.ClaimAfkReward or FluxActions.Type.GetLastClaimAfk)
        {
            Reload();
        }
    }
}
