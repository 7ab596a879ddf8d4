using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Mobu;

/// <summary>Numbers and lists that the whole game shares.</summary>
public static partial class GameDefines
{
    public const int SaveVersion = 1;

    public const float CardBaseWidth = 160;
    public const float CardBaseHeight = 250;
    public const float CardTooltipWidth = 350;
    public const float TooltipCardScaleInCollection = 1.4f;
    public const float TooltipCardScaleInBattle = 1.2f;

    /// <summary>A card that the player looks at grows by this and rises by so many units.</summary>
    public const float CardFocusScale = 1.6f;
    public const float CardFocusUp = 180;
    public const float CardFocusScaleRevert = 1;
    public const float CardCastScale = .8f;

    /// <summary>In seconds.</summary>
    public const int requestTimeout = 20;

    public const string DateTimeFormat = "MMM dd, yyyy HH:mm";

    /// <summary>From the middle to each anchor.</summary>
    public static readonly IReadOnlyDictionary<Alignment, Vector2> AnchorVectors =
        Enum.GetValues<Alignment>().ToDictionary(anchor => anchor, anchor => new Vector2((int)anchor % 3 - 1, 1 - (int)anchor / 3));

    /// <summary>Goes into the digests that stand for wallets in the statistics.</summary>
    public static string dataSalt => ServiceSettings.Current["analytics.dataSalt"];

    public static List<MobuClass> MobuClasses => Enum.GetValues<MobuClass>().Where(mobuClass => mobuClass != MobuClass.None).ToList();

    public static string[] MobuClassNames => MobuClasses.Select(mobuClass => mobuClass.ToString()).ToArray();

    public static List<PartType> MobuParts => Enum.GetValues<PartType>().Where(part => part != PartType.None).ToList();

    public static string[] MobuPartNames => MobuParts.Select(part => part.ToString()).ToArray();

    /// <summary>The keywords that a card shows with an icon.</summary>
    public static List<string> DisplayableAttributes => [.. cardTagColors.Keys];
}
