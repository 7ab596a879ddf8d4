using System;
using System.IO;

namespace Mobu;

public static class CardInfoExt
{
    public static string LName(this PartType partType) => L10N.Text($"part.{partType}");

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
