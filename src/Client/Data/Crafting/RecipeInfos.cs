/*
 * Defines the table rows for recipes, crafting levels and utility slots. Tables built on DataDict
 * are keyed by each row's Id, while the recipes for certain items form a plain list without such a
 * key. Times pass through UTCDateTimeConverter because they are compared with the UTC clock.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>What a craft costs and when it is offered.</summary>
public sealed class RecipeMaterialInfo : IIdentifiable
{
    public string id;
    public int craftingLevel;
    /// <summary>
    /// The id of an item pack. RecipeMaterialInfoExt.GetRequiredMaterials looks it up, since this
    /// row is no IItemPackRef.
    /// </summary>
    public string materialRequired;
    public string image;
    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime unlockAt;
    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime startTime;
    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime endTime;
    public int liName;
    public int liDesc;
    public int group;
    [CSVIgnore]
    public List<string> allowedUtilityItems;

    public string Id => id;
}

public sealed class RecipeMaterialInfos : DataDict<RecipeMaterialInfo>;

/// <summary>A craft of one certain item.</summary>
public sealed class CraftingItemRecipeInfo : IItemRef, IItemPackRef
{
    public string itemId;
    public string materialRequired;
    public int craftingLevel;
    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime unlockAt;

    public string ItemId => itemId;

    /// <summary>
    /// The cost is the pack here, whereas in CraftingExpLevelInfo the same property names the
    /// reward.
    /// </summary>
    public string ItemPackId => materialRequired;
}

public sealed class CraftingItemRecipeInfos : DataList<CraftingItemRecipeInfo>;

public sealed class CraftingExpLevelInfo : IIdentifiable, IItemPackRef
{
    public int craftingExp;
    public int craftingLevel;
    public string reward;

    /// <summary>
    /// The level is the key, so the row for level 5 is found under "5" in whatever culture the game
    /// runs.
    /// </summary>
    public string Id => craftingLevel.ToString(CultureInfo.InvariantCulture);

    public string ItemPackId => reward;
}

public sealed class CraftingExpLevelInfos : DataDict<CraftingExpLevelInfo>;

/// <summary>A place for an item that shifts the chances of a craft.</summary>
public sealed class CraftingUtilitySlotInfo : IIdentifiable
{
    public int id;
    public int minLevel;
    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime unlockAt;

    public string Id => id.ToString(CultureInfo.InvariantCulture);
}

public sealed class CraftingUtilitySlotInfos : DataDict<CraftingUtilitySlotInfo>;
