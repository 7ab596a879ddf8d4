/*
 * Turns rarities, card keywords and classes into colours through private tables, with a fallback
 * colour for keys that a table lacks. The hex lookups and ColorFromClass draw on different
 * sources: the tables here and the palette in ColorConstants. A new class therefore needs an entry
 * in both.
 */
using System.Collections.Generic;
using Engine;
using Mobu;

/// <summary>The colours of rarities, keywords and classes.</summary>
public static partial class GameDefines
{
    private const string NoColor = "#ffffff";

    private static readonly Dictionary<Rarity, string> rarityColors = new()
    {
        [Rarity.Common] = "#B5A5A5",
        [Rarity.Rare] = "#8CC906",
        [Rarity.Epic] = "#1AB3E3",
        [Rarity.Mystic] = "#C373E9",
    };

    /// <summary>
    /// The keys also make up DisplayableAttributes, so adding a colour here adds the keyword to
    /// those shown with an icon. Case counts: "skill" is not found and gets NoColor.
    /// </summary>
    private static readonly Dictionary<string, string> cardTagColors = new()
    {
        ["AttackMelee"] = "#FB4A09",
        ["AttackRanged"] = "#FB4A09",
        ["Banish"] = "#2F6EFF",
        ["Ethereal"] = "#4BFBFF",
        ["Innate"] = "#BFFF44",
        ["Power"] = "#FDA509",
        ["Retain"] = "#20F68B",
        ["Secret"] = "#DF25FF",
        ["Skill"] = "#1ED626",
        ["Unplayable"] = "#FC1E44",
        ["Exile"] = "#4A7BED",
        ["Unstable"] = "#6085DB",
        ["Fade"] = "#35D0D4",
        ["Degrade"] = "#22A0A3",
    };

    private static readonly Dictionary<MobuClass, (string text, string background)> classColors = new()
    {
        [MobuClass.Beast] = ("#ffb812", "#DC4343"),
        [MobuClass.Bug] = ("#ff5341", "#B9BD00"),
        [MobuClass.Bird] = ("#ff8bbd", "#009AF1"),
        [MobuClass.Plant] = ("#6cc000", "#F18200"),
        [MobuClass.Aquatic] = ("#00b8ce", "#FF79A9"),
        [MobuClass.Reptile] = ("#dc8be4", "#00B2BD"),
        [MobuClass.Mech] = ("#beceff", "#789EA0"),
        [MobuClass.Dawn] = ("#c6bdd4", "#F5D62E"),
        [MobuClass.Dusk] = ("#129092", "#0F4841"),
    };

    public static string GetColorHexFromRarity(Rarity rarity) => rarityColors.GetValueOrDefault(rarity, NoColor);

    public static string GetColorHexFromCardAttribute(string cardAttribute) => cardTagColors.GetValueOrDefault(cardAttribute, NoColor);

    /// <summary>
    /// Item1 is the text colour and Item2 the background. A class without a row, such as None, gets
    /// #111111 on white.
    /// </summary>
    public static string GetColorHexFromClass(MobuClass mobuClass) => classColors.GetValueOrDefault(mobuClass, ("#111111", NoColor)).Item1;

    public static string GetColorHexMobuBgFromClass(MobuClass mobuClass) => classColors.GetValueOrDefault(mobuClass, ("#111111", NoColor)).Item2;

    public static Color ColorFromClass(MobuClass mobuClass)
    {
        var colors = ColorConstants.MobuClassColors;
        // The palette has ten entries, so 0 to 9 index it directly, while -1 or 10 gives the last
        // one, Color.Clear.
        return (int)mobuClass >= 0 && (int)mobuClass < colors.Length ? colors[(int)mobuClass] : colors[^1];
    }

    /// <summary>
    /// Beast, for example, is looked up as "class_beast" and coloured #ffb812.
    /// </summary>
    public static string ConvertClassToFormatedString(MobuClass mobuClass) =>
        $"<color={GetColorHexFromClass(mobuClass)}>{I2L.SafeGet("class_" + mobuClass.ToString().ToLowerInvariant(), mobuClass.ToString().ToTitleCase())}</color>";
}
