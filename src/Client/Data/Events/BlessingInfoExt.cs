/*
 * Tells whether a blessing is running, finds the potions that feed it and builds the keys of its
 * texts. The text methods work on any IBlessingRef and share one key pattern.
 */
using System;
using System.Collections.Generic;

namespace Mobu;

public static class BlessingInfoExt
{
    private const string BoosterPrefix = "booster_";

    public static bool IsValid(this BlessingInfo blessing)
    {
        var now = Engine.Time.UtcNow.ToUnixTimeS();
        // The start counts and the end does not: from 100 to 200 it is valid at 100 and 199 but
        // not at 200.
        return now >= blessing.startDate && now < blessing.endDate;
    }

    /// <summary>The potions that feed the blessing, with their items.</summary>
    public static List<(PotionInfo potion, ItemInfo item)> GetBoosters(this BlessingInfo blessing)
    {
        var boosters = new List<(PotionInfo, ItemInfo)>();
        foreach (var potion in Locators.DataSystem.Get<PotionInfos>())
        {
            // A potion needs the prefix, a gain that names this blessing and an item under its own
            // id; one without an item is left out.
            if (potion.id.StartsWith(BoosterPrefix, StringComparison.Ordinal)
                && potion.gain == blessing.blessingId
                && Locators.DataSystem.Get<ItemInfos>().TryGet(potion.id, out var item))
            {
                boosters.Add((potion, item));
            }
        }
        return boosters;
    }

    public static string LName(this IBlessingRef reference) => L10N.Text(Key(reference, "name"));

    public static string LDesc(this IBlessingRef reference) => L10N.Text(Key(reference, "desc"));

    public static string LLink(this IBlessingRef reference) => L10N.Text(Key(reference, "link"));

    public static string TooltipKey(this IBlessingRef reference) => Key(reference, "tooltip");

    /// <summary>
    /// For a blessing "x" the name is looked up under "Blessing/x.name".
    /// </summary>
    private static string Key(IBlessingRef reference, string text) => $"Blessing/{reference.BlessingId}.{text}";
}
