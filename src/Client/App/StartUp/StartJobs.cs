using Core;

namespace Mobu;

/// <summary>What every way into the game needs: the splash takes it, and previews do.</summary>
public static class StartJobs
{
    /// <summary>All that belongs to the player who has logged in.</summary>
    public static Job LoadPlayer() => new SequenceJobs("LoadPlayer",
        new InitAPIService(),
        new InitDataAfterLogin(),
        new ParallelJobs(
            new LoadUserDBJob(),
            new FetchStartUserData(),
            new LoadMyMobusJob(),
            new LoadMyTeamsJob(),
            new LoadUserItemsJob(),
            new PreloadShopDataJob(),
            new GetMissionListJob(),
            new PreloadDailyEventDataJob(),
            new LoadBlessingData(),
            new LoadProfileBadgesJob(),
            new LoadUserLevelRewardsJob(),
            new InitMobuCheckinJob()),
        new ValidateTeamsJob());

    /// <summary>From here on pictures, creatures and, if wanted, sounds are there.</summary>
    public static Job LoadLooks(bool withSounds = true) => new SequenceJobs("LoadLooks",
        new InitAddressableV2Job(),
        new ParallelJobs(
            new InitMixerJob(),
            new PreloadAssets(),
            new InitMorphRenderRT(),
            withSounds ? new InitAudioJob() : new SequenceJobs(),
            new InitPexilRenderSystem(),
            new OverrideGPHSpriteAssetJob()));
}
