using System;
using System.IO;

namespace Mobu;

public static class CardInfoExt
{
    public static string LName(this PartType partType) => L10N.Text($"part.{partType}");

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
