/*
 * Holds default settings for special modes and for morphing, with no logic of its own. Code that
 * builds an environment may overwrite them after construction, as EnvPresets.Store does with the
 * marketplace address.
 */
namespace Mobu;

public sealed class Roguelike
{
    public float chooseBuffTimeout = 300;
}

public sealed class Gauntlet
{
    public bool showNewBannerInGameMode = true;
    /// <summary>
    /// Goes together with bgPrefab: an address of the other kind of asset needs that flag changed
    /// too.
    /// </summary>
    public string bgAddress = "battle-bg/summer24-gauntlet";

    /// <summary>Whether the background is an object or just a picture.</summary>
    public bool bgPrefab = true;
}

public sealed class HauntedConfig
{
    public bool battleVFXEnable = true;
    public float battleChangeGeneralDelay = 0.3f;
    public float battleChangeGeneDelay = 0.1f;
    public string battleVFXHauntedId = "hex";
}

/// <summary>Creatures that change a part or their body.</summary>
public sealed class MetamorphConfig
{
    public bool enableButtonInMobuProfile = true;
    public bool enableHomeButton = true;
    public bool enableRedDot = true;
    public int rateStep = 5;
    public bool enableMorphAuraInUI = true;
    public bool unequipRuneCharmAfterMorph = true;
    public bool enableMorphedCardOutlineInBattle = true;
    public string openMaterialShopPath = "Panel:ShopView:tovrens_minishop";
    public string openQTLShopPath;
    public bool battleMorphGeneEnable = true;
    public float battleMorphGeneDelay = 0.6f;
    public bool battleVFXEnable = true;
    public string battleVFXAuraBurstId = "morph_aura_burst";
    public string battleVFXAuraLoopId = "morph_aura_loop";
    public float battleVFXAuraLoopDelay = 1;
    /// <summary>
    /// Read from the settings whenever an instance is created, so the settings must be available by
    /// then. The store environments blank it afterwards.
    /// </summary>
    public string mobuMarketplaceUrl = ServiceSettings.Current["web.app"] + "/marketplace/mobus/?auctionTypes=Sale";
    public bool showMaterialConversion = true;
    public string materialConvertBoxId = "selection_class_material_01";
}
