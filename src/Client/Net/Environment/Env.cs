using System.Collections.Generic;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>
/// Every address, switch and number that may be changed without a new build. The remote configuration is read over a copy of the
/// built-in one, so the names are those of its file. Read members when they are needed: the record in force is replaced.
/// </summary>
public sealed partial class Env
{
    public string profile;
    public string accountApi2;
    public string tovrenApi;
    public string dataApi;
    public string graphQLUrl;
    public string cmsUrl;
    public string assetUrl;
    public string addressableUrl;
    public string addressableV2Url;
    public string remoteUrl;
    public string battleLogsUrl;
    public string pvpBattleLogUrl;
    public string pveBattleLogUrl;
    public string deeplinkUrl;
    public string helpCenterUrl = ServiceSettings.Current["web.helpCentre"];
    public string termOfServiceUrl = ServiceSettings.Current["web.termsOfUse"];
    public string privacyPolicyUrl = ServiceSettings.Current["web.privacyPolicy"];
    public string hmacAccessKey;

    /// <summary>Signs requests; it ships with every client.</summary>
    public string hmacNotSoSecretKey;
    public string postFixEnv = "";
    public string buildDistribution;

    /// <summary>Kept from the first call of <see cref="GetInstallSource"/>.</summary>
    public string installSource;

    /// <summary>Where codes lie when the server sends no mail.</summary>
    public string outboxFolder = "";
    public string accessoryQuery = "query { mobusEquipments(mobuIds: [{ids}]) { mobuId accessories { tokenAddress attributes }}}";

    /// <summary>Milliseconds.</summary>
    public int updateInterval = 180000;
    public Store store = new();
    public Common common = new();
    public Analytic analytic = new();
    public Battle battle = new();
    public BattleSpeed battleSpeed = new();
    public GameLogic gameLogic = new();
    public RefreshTokenConfig refreshToken = new();
    public Home home = new();
    public ErrorCode errorCode = new();
    public PushRelay pushrelay = new();
    public LoginCaptcha loginCaptcha = new();
    public FeatureSetting featureSetting = new();
    public RPSConfig rps = new();
    public DynamicUI dynamicUi = new();
    public List<HomeBanner> homeBanners = [];
    public Accessory accessory = new();
    public InjectMail injectMail = new();
    public Mission mission = new();
    public GeneBitPosition geneBitPosition = new();
    public Gauntlet gauntlet = new();
    public Roguelike roguelike = new();
    public DebugConfig debugConfig = new();
    public GPHSpriteAsset tmpSpriteAsset = new();
    public CustomAccessory customAccessory = new();
    public TimestampVisualConfig timestampConfig = new();
    public Mxp mxp = new();
    public Leaderboard leaderboard = new();
    public BountyBoard bountyBoard = new();
    public PexilRendererConfig pexilRenderer = new();
    public MobuGeneMap mobuGeneMap = new();
    [JsonProperty(ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<CurrencyStore> currencyStores =
    [
        new() { itemId = "gem", uri = ServiceSettings.Current["web.app"] + "/stores/tovrens" },
        new() { itemId = "scrap", uri = "Panel:NewUI/Disenchanting" },
    ];
    public UnequipAllConfig unequipAllConfig = new();
    public MetamorphConfig metamorph = new();
    public HauntedConfig haunted = new();
    public AppDotMobu appDotMobu = new() { shortcuts = AppDotMobu.DefaultShortcuts() };
    public Dictionary<string, GameModeVisual> gameModeVisualDictV2 = GameModes.Buttons();
    public Dictionary<string, GameMode> gameModeDictV2 = GameModes.Rules();
    public Dictionary<string, string> featurePaths = FeaturePaths.All();

    /// <summary>The same under the name that the texts use.</summary>
    public GPHSpriteAsset gphSpriteAsset => tmpSpriteAsset;

    /// <summary>Where the game was installed from, for statistics.</summary>
    public string GetInstallSource()
    {
        if (string.IsNullOrEmpty(installSource))
        {
            installSource = string.IsNullOrEmpty(buildDistribution) ? PlatformName.InstallSource : buildDistribution;
        }
        return installSource;
    }
}
