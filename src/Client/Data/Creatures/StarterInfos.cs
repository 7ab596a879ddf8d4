/*
 * Holds the data of starters: who they are, how they look at each body stage, what upgrades need
 * and give, and which animations are mixed in. Rows that depend on both creature and stage are
 * keyed by a text made of the two numbers, built by the table's GetId for storing and finding
 * alike. StarterMobuInfos keeps a second index by item, which UpdateDict rebuilds along with the
 * first. The extensions at the end lead from a starter to its parsed gene and from a stage to its
 * animations.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;

namespace Mobu;

/// <summary>A creature that every player gets.</summary>
public sealed class StarterMobuInfo : IItemRef, IIdentifiable
{
    public int mobuId;
    public string genes;
    public string itemId;
    public string name;
    public MobuClass @class;
    public string eyesId;
    public string earsId;
    public string mouthId;
    public string hornId;
    public string backId;
    public string tailId;

    public string Id => mobuId.ToString(CultureInfo.InvariantCulture);

    public string ItemId => itemId;
}

public sealed class StarterMobuInfos : DataDict<StarterMobuInfo>
{
    /// <summary>
    /// Points to the same rows as _items. Only UpdateDict fills it, so a change to the rows shows
    /// up here after the next call.
    /// </summary>
    private readonly Dictionary<string, StarterMobuInfo> _cacheByItemId = [];

    public override void UpdateDict()
    {
        // The base table is brought up to date first, then the index is emptied so that no row of
        // an earlier load remains.
        base.UpdateDict();
        _cacheByItemId.Clear();
        foreach (var starter in _items)
        {
            // The first starter with an item keeps it. A later one with the same item, or one
            // without any, is logged and left out of this index only.
            if (starter.itemId == null || !_cacheByItemId.TryAdd(starter.itemId, starter))
            {
                Log.Warning("Data", $"The starter {starter.mobuId} has no item of its own");
            }
        }
    }

    /// <summary>
    /// Gives null for an unknown or null id.
    /// </summary>
    public StarterMobuInfo GetByItemId(string id) => TryGetByItemId(id, out var starter) ? starter : null;

    public bool TryGetByItemId(string id, out StarterMobuInfo starter)
    {
        // The test below stops before the lookup when id is null, so the result must be set first.
        // A null key would make the dictionary throw.
        starter = null;
        return id != null && _cacheByItemId.TryGetValue(id, out starter);
    }
}

/// <summary>A starter's look, health and milestones at one stage of its body.</summary>
public sealed class StarterMobusStageInfo : IIdentifiable
{
    public int mobuId;
    public int bodyStage;
    public string asset;
    public int baseHp;
    public int milestone1;
    public string milestone1Reward;
    public int milestone2;
    public string milestone2Reward;
    public int milestone3;
    public string milestone3Reward;
    public int milestone4;
    public string milestone4Reward;

    /// <summary>
    /// Uses the table's own GetId, so that the stored key and the one searched for can't drift
    /// apart.
    /// </summary>
    public string Id => StarterMobusStageInfos.GetId(mobuId, bodyStage);
}

public sealed class StarterMobusStageInfos : DataDict<StarterMobusStageInfo>
{
    public StarterMobusStageInfo Get(int mobuId, int bodyStage) => Get(GetId(mobuId, bodyStage));

    /// <summary>
    /// Creature 3 at stage 2 becomes "3_2". Without the separator, 1 with 12 and 11 with 2 would
    /// both give "112".
    /// </summary>
    public static string GetId(int mobuId, int bodyStage) => string.Create(CultureInfo.InvariantCulture, $"{mobuId}_{bodyStage}");
}

/// <summary>The stage that each part must have before the body reaches a stage.</summary>
public sealed class StarterMobusPartStageRequirementInfo
{
    public int bodyStage;
    public int requiredEarsStage;
    public int requiredEyesStage;
    public int requiredMouthStage;
    public int requiredHornStage;
    public int requiredBackStage;
    public int requiredTailStage;

    /// <summary>
    /// Builds a new map with one entry for each of the six parts, so a caller may change it without
    /// touching the row.
    /// </summary>
    public Dictionary<PartType, int> PartStageRequirement() => new()
    {
        [PartType.Back] = requiredBackStage,
        [PartType.Ears] = requiredEarsStage,
        [PartType.Eyes] = requiredEyesStage,
        [PartType.Mouth] = requiredMouthStage,
        [PartType.Tail] = requiredTailStage,
        [PartType.Horn] = requiredHornStage,
    };
}

public sealed class StarterMobusPartStageRequirementInfos : DataList<StarterMobusPartStageRequirementInfo>;

/// <summary>What raising a part to its next stage adds to the creature.</summary>
public sealed class StarterMobusPartUpgradingEffectInfo
{
    /// <summary>
    /// An effect is picked out by creature, body stage, part and next part stage together; the list
    /// itself has no key.
    /// </summary>
    public int mobuId;
    public int currentBodyStage;
    public int nextPartStage;
    public PartType partType;
    public int increasedHp;
    public int increasedSpeed;
    public int increasedSkill;
    public int increasedMorale;
    public int increasedStrength;
    public int increasedProtection;
    public int increasedWisdom;
}

public sealed class StarterMobusPartUpgradingEffectInfos : DataList<StarterMobusPartUpgradingEffectInfo>;

public sealed class StarterMobusUpgradingMaterialInfo : IItemPackRef
{
    public MobuClass @class;
    public int currentStage;
    public string upgradeAction;
    public string materialPackRequired;

    public string ItemPackId => materialPackRequired;
}

public sealed class StarterMobusUpgradingMaterialInfos : DataList<StarterMobusUpgradingMaterialInfo>;

/// <summary>An animation that plays on top of a starter's idle at one stage.</summary>
public sealed class StarterPexilAnimMixConfig : IIdentifiable
{
    public int mobuId;
    public int bodyStage;
    public List<MixAnim> mixAnims = [];

    public string Id => StarterPexilAnimMixConfigs.GetId(mobuId, bodyStage);

    public sealed class MixAnim
    {
        public int channel;
        public string anim;
    }
}

public sealed class StarterPexilAnimMixConfigs : DataDict<StarterPexilAnimMixConfig>
{
    public StarterPexilAnimMixConfig Get(int mobuId, int bodyStage) => Get(GetId(mobuId, bodyStage));

    /// <summary>
    /// The separator is a colon here and an underscore for the stages, so the ids of the two tables
    /// can't be swapped: "3:2" against "3_2".
    /// </summary>
    public static string GetId(int mobuId, int bodyStage) => string.Create(CultureInfo.InvariantCulture, $"{mobuId}:{bodyStage}");
}

public static class StarterMobuInfoExt
{
    /// <summary>
    /// Parses the text anew on each call, so keep the result when it is needed repeatedly.
    /// </summary>
    public static BigInteger GeneBigInt(this StarterMobuInfo starter) => GeneText.Parse(starter.genes);

    /// <summary>
    /// Passes the two numbers and not stage.Id, because the animation table writes its keys
    /// differently.
    /// </summary>
    public static StarterPexilAnimMixConfig GetMixAnimConfig(this StarterMobusStageInfo stage) =>
        Locators.DataSystem.Get<StarterPexilAnimMixConfigs>().Get(stage.mobuId, stage.bodyStage);
}
