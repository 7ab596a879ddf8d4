using System;
using System.IO;
using Engine;

namespace Mobu;

public static class CardInfoExt
{
    public static string LName(this PartType partType) => L10N.Text($"part.{partType}");

    /// <summary>The picture of the slot.</summary>
    public static Sprite GetGoldenSprite(this PartType partType) => MasterAssetDB.GetSprite($"part/{PartLevel.Golden}_{partType}");

    /// <summary>The picture of the part's slot, in the metal of its stage.</summary>
    public static Sprite GetSprite(this Part part)
    {
        var level = part.stage switch
        {
            0 => PartLevel.Bronze,
            1 => PartLevel.Silver,
            _ => PartLevel.Golden,
        };
        return MasterAssetDB.GetSprite($"part/{level}_{part.type}");
    }

    public static CardVisualInfo GetVisualInfo(this CardInfo card, CardViewOptions options) =>
        card.GetVisualInfo(options?.mobuType, options?.skin ?? 0);

    public static Sprite GetSprite(this CardInfo card, CardViewOptions options) => MasterAssetDB.GetSprite(card.GetVisualInfo(options).spriteName);

    public static bool IsEqual(this CardInfo card, Part part) =>
        card.partClass == part.@class && card.partType == part.type && card.partValue == part.value && card.stage == part.stage;

    public static Part ToPart(this CardInfo card) =>
        new() { @class = card.partClass, type = card.partType, index = card.partValue, value = card.partValue, stage = card.stage };

    /// <summary>Null when no card belongs to the part.</summary>
    public static CardInfo ToCard(this Part part) => Locators.DataSystem.Get<CardInfos>().Get(part.abilityStageId);

    public static bool IsToolCard(this CardInfo card) => card.AbilityStageId.StartsWith("tool-", StringComparison.Ordinal);
}

public static class StatusInfoExt
{
    /// <summary>The tag that shows the status's icon inside a text, or nothing when it has none there.</summary>
    public static string GPHSpriteIcon(this StatusInfo status) =>
        status.image?.StartsWith("status", StringComparison.Ordinal) == true
            ? $"<sprite name=\"status#{Path.GetFileNameWithoutExtension(status.image)}\"> "
            : "";
}
