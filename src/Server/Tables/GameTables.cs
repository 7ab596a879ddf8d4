/*
 * Reads the game-data archive once, in the constructor, and hands out its tables as typed rows.
 * The constructor only files the raw JSON in rows by table name; a property turns its table into
 * objects on first use, through List or Keyed, and later calls get the cached object back. Keyed
 * builds on List, so a list and a dictionary of one table share their row objects. Cosmetics keeps
 * its merged dictionary in a backing field of its own; where an id occurs among both avatars and
 * borders, the avatar's row stays, because DistinctBy takes the first.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using ICSharpCode.SharpZipLib.Zip;
using Newtonsoft.Json.Linq;

namespace Mobu.Server;

/// <summary>The tables of the game-data archive, the same that the client reads.</summary>
internal sealed class GameTables
{
    /// <summary>
    /// Raw rows by table name, without the "Mobu." prefix. Only the constructor fills it and later
    /// calls just read it, so a plain dictionary serves several threads at once.
    /// </summary>
    private readonly Dictionary<string, JArray> rows = [];
    /// <summary>
    /// Typed tables, made on demand. A list lies under its table name and a dictionary under that
    /// name plus " by id", so both forms of a table can stand side by side. Values are cast back on
    /// the way out, so a table must be asked for with one row type: an unrelated second type would
    /// fail the cast.
    /// </summary>
    private readonly ConcurrentDictionary<string, object> tables = [];

    /// <param name="archive">None gives empty tables.</param>
    public GameTables(string archive, string password)
    {
        // Without the file, rows stays empty, and lists and dictionaries come out empty instead of
        // throwing.
        if (!File.Exists(archive))
        {
            return;
        }
        using var zip = new ZipFile(archive) { Password = password };
        // The entry under remote/ wins when the archive holds both.
        var entry = zip.GetEntry("remote/game_data.json") ?? zip.GetEntry("game_data.json")
            ?? throw new InvalidDataException($"{archive} holds no game_data.json");
        using var text = new StreamReader(zip.GetInputStream(entry));
        // Elements of the outer array that are not objects are skipped.
        foreach (var table in Json.Read<JArray>(text)!.OfType<JObject>())
        {
            // An object counts as a table only if it names its type and its _items is an array;
            // others are passed over without an error.
            if ((string?)table["$type"] is { } type && table["_items"] is JArray items)
            {
                // Cuts off the first five characters, so "Mobu.ItemInfos" is filed as "ItemInfos",
                // the form of name that the properties below ask for. A second table of the same
                // type replaces the first.
                rows[type["Mobu.".Length..]] = items;
            }
        }
    }

    public IReadOnlyDictionary<string, ItemRow> Items => Keyed<ItemRow>("ItemInfos", row => row.ID);
    public IReadOnlyDictionary<string, PackRow> Packs => Keyed<PackRow>("ItemPackInfos", row => row.ID);
    public IReadOnlyDictionary<string, PotionRow> Potions => Keyed<PotionRow>("PotionInfos", row => row.ID);
    public IReadOnlyList<ConversionRow> Conversions => List<ConversionRow>("ItemConvertInfos");

    /// <summary>Avatars and their borders.</summary>
    public IReadOnlyDictionary<string, CosmeticRow> Cosmetics => field ??=
        List<CosmeticRow>("AvatarInfos").Concat(List<CosmeticRow>("BorderInfos")).DistinctBy(row => row.ItemID).ToDictionary(row => row.ItemID);

    /// <summary>
    /// Like the other lists, it keeps the archive's order and any duplicates; nothing here sorts it
    /// by level.
    /// </summary>
    public IReadOnlyList<LevelRow> Levels => List<LevelRow>("ExpLevelInfos");
    public IReadOnlyList<CreatureLevelRow> CreatureLevels => List<CreatureLevelRow>("MobuLevelInfos");
    public IReadOnlyList<SeasonRow> Seasons => List<SeasonRow>("SeasonInfos");
    public IReadOnlyList<SeasonEndRewardRow> SeasonEndRewards => List<SeasonEndRewardRow>("SeasonEndRewardInfos");
    public IReadOnlyList<CollectorRewardRow> CollectorRewards => List<CollectorRewardRow>("CollectibleRewardInfos");
    public IReadOnlyList<RankRow> Ranks => List<RankRow>("VstarRankInfos");
    public IReadOnlyList<RankRewardRow> RankRewards => List<RankRewardRow>("SeasonRankRewardInfos");

    public IReadOnlyDictionary<string, StarterRow> Starters => Keyed<StarterRow>("StarterMobuInfos", row => row.ItemID);
    public IReadOnlyList<StarterStageRow> StarterStages => List<StarterStageRow>("StarterMobusStageInfos");
    public IReadOnlyList<PartRequirementRow> PartRequirements => List<PartRequirementRow>("StarterMobusPartStageRequirementInfos");
    public IReadOnlyList<PartEffectRow> PartEffects => List<PartEffectRow>("StarterMobusPartUpgradingEffectInfos");
    public IReadOnlyList<StarterMaterialRow> StarterMaterials => List<StarterMaterialRow>("StarterMobusUpgradingMaterialInfos");
    public IReadOnlyList<ChainBodyRow> ChainBodies => List<ChainBodyRow>("NftMobuBodyStageInfos");
    public IReadOnlyList<ChainPartRow> ChainParts => List<ChainPartRow>("NftMobuPartStageInfos");

    public IReadOnlyDictionary<string, RuneRow> Runes => Keyed<RuneRow>("RuneInfos", row => row.ItemID);
    public IReadOnlyDictionary<string, CharmRow> Charms => Keyed<CharmRow>("CharmInfos", row => row.ItemID);
    /// <summary>
    /// The key is the rune that goes into the upgrade, so one upgrade is kept for each such rune.
    /// </summary>
    public IReadOnlyDictionary<string, RuneUpgradeRow> RuneUpgrades => Keyed<RuneUpgradeRow>("UpgradeRuneInfos", row => row.UpgradeFromID);
    public IReadOnlyList<DisenchantRow> RuneDisenchants => List<DisenchantRow>("RuneDisenchantInfos");
    public IReadOnlyList<DisenchantRow> CharmDisenchants => List<DisenchantRow>("CharmDisenchantInfos");
    public IReadOnlyList<PotentialPointRow> PotentialPoints => List<PotentialPointRow>("PotentialPointInfos");

    public IReadOnlyList<ItemRecipeRow> ItemRecipes => List<ItemRecipeRow>("CraftingItemRecipeInfos");
    public IReadOnlyDictionary<string, RecipeRow> Recipes => Keyed<RecipeRow>("RecipeMaterialInfos", row => row.ID);
    /// <summary>
    /// UtilityClasses has the same row type, but its own table name keeps the two apart in the
    /// cache.
    /// </summary>
    public IReadOnlyDictionary<string, ClassWeights> RecipeClasses => Keyed<ClassWeights>("RecipeClassInfos", row => row.ID);
    public IReadOnlyDictionary<string, RecipeRarityRow> RecipeRarities => Keyed<RecipeRarityRow>("RecipeRarityInfos", row => row.ID);
    public IReadOnlyDictionary<string, KindWeights> RecipeKinds => Keyed<KindWeights>("RecipeTypeInfos", row => row.ID);
    public IReadOnlyDictionary<string, ClassWeights> UtilityClasses => Keyed<ClassWeights>("CraftingItemClassInfos", row => row.ID);
    public IReadOnlyDictionary<string, UtilityRarityRow> UtilityRarities => Keyed<UtilityRarityRow>("CraftingItemRarityInfos", row => row.ID);
    public IReadOnlyDictionary<string, KindWeights> UtilityKinds => Keyed<KindWeights>("CraftingItemTypeInfos", row => row.ID);
    public IReadOnlyList<PityRow> Pities => List<PityRow>("CraftingPityInfos");
    public IReadOnlyList<UtilitySlotRow> UtilitySlots => List<UtilitySlotRow>("CraftingUtilitySlotInfos");
    public IReadOnlyList<CraftingLevelRow> CraftingLevels => List<CraftingLevelRow>("CraftingExpLevelInfos");

    public IReadOnlyList<MorphCollectionRow> MorphCollections => List<MorphCollectionRow>("MetamorphCollectibleInfos");
    public IReadOnlyList<PartMorphRow> PartMorphs => List<PartMorphRow>("MetamorphPriceInfos");
    public IReadOnlyList<BodyMorphRow> BodyMorphs => List<BodyMorphRow>("MetamorphBodyInfos");
    public IReadOnlyList<ClassMaterialRow> ClassMaterials => List<ClassMaterialRow>("MetamorphClassMaterialInfos");

    public IReadOnlyList<IdleRewardRow> IdleRewards => List<IdleRewardRow>("AfkRewardInfos");
    public IReadOnlyList<NodeRow> Nodes => List<NodeRow>("ChimeraNodeInfos");
    public IReadOnlyList<GauntletRow> Gauntlets => List<GauntletRow>("GauntletConfigInfos");
    public IReadOnlyList<RoguelikeRewardRow> RoguelikeRewards => List<RoguelikeRewardRow>("RoguelikeRewardInfos");
    public IReadOnlyList<GauntletRewardRow> GauntletRewards => List<GauntletRewardRow>("GauntletRewardInfos");
    public IReadOnlyList<BoonRow> Boons => List<BoonRow>("GauntletBuffInfos");
    public IReadOnlyList<BoonOfferRow> BoonOffers => List<BoonOfferRow>("GameModeBuffInfos");
    public IReadOnlyList<CheckInEventRow> CheckInEvents => List<CheckInEventRow>("MobuCheckinInfos");
    public IReadOnlyList<CheckInCollectionRow> CheckInCollections => List<CheckInCollectionRow>("MobuCheckinCollectionInfos");
    public IReadOnlyList<CheckInRewardRow> CheckInRewards => List<CheckInRewardRow>("MobuCheckinRewardInfos");

    /// <summary>
    /// When two threads ask at once, the factory may run twice, but one result is stored and both
    /// get it. A name that the archive lacks gives an empty list, which is cached too, so a
    /// misspelt table name shows as missing rows and not as an error.
    /// </summary>
    private IReadOnlyList<T> List<T>(string table) => (IReadOnlyList<T>)tables.GetOrAdd(table,
        _ => rows.TryGetValue(table, out var items) ? items.ToObject<List<T>>(Json.Serializer)! : new List<T>());

    /// <summary>The last row of an id wins, as on the client.</summary>
    private IReadOnlyDictionary<string, T> Keyed<T>(string table, Func<T, string> id) => (IReadOnlyDictionary<string, T>)tables.GetOrAdd(table + " by id", _ =>
    {
        // The List call below adds to the same cache while this factory runs. That works because
        // ConcurrentDictionary calls factories outside its locks.
        var byID = new Dictionary<string, T>();
        foreach (var row in List<T>(table))
        {
            // Assigning lets a repeated id replace the earlier row, where Add would throw.
            byID[id(row)] = row;
        }
        return byID;
    });
}
