/*
 * Answers questions about one creature from its own fields, and fetches the records, sprites and
 * texts that belong to it through the service locators. IsBanned and IsKavri are the base: the
 * type icon builds on both, and the starter lookups use IsKavri to turn a creature away before its
 * id serves as a key.
 */
using Core;
using Engine;

namespace Mobu;

/// <summary>What screens ask about one creature.</summary>
public static class UserMobuDataExt
{
    /// <summary>
    /// Without bannedInfo the comparison is null == true, which is false, so the creature counts as
    /// not banned.
    /// </summary>
    public static bool IsBanned(this BaseMobuData mobu) => mobu.bannedInfo?.isBanned == true;

    public static bool IsStarter(this BaseMobuData mobu) => mobu.mobuType == MobuType.starter;

    /// <summary>It lives on the chain.</summary>
    public static bool IsKavri(this BaseMobuData mobu) => mobu.mobuType == MobuType.kavri;

    public static StarterMobuInfo GetStarterInfo(this MobuData mobu)
    {
        // Kavri creatures have no starter record, so they end in a logged error and null, which
        // callers must expect.
        if (mobu.IsKavri())
        {
            Log.Error("Attempt to get starter mobu info on Kavri mobu!");
            return null;
        }
        return Locators.DataSystem.Get<StarterMobuInfos>().Get((int)mobu.id);
    }

    public static StarterMobusStageInfo GetStarterStageInfo(this MobuData mobu)
    {
        if (mobu.IsKavri())
        {
            Log.Error("Attempt to get starter mobu stage info on Kavri mobu!");
            return null;
        }
        return Locators.DataSystem.Get<StarterMobusStageInfos>().Get((int)mobu.id, mobu.BodyStage);
    }

    /// <summary>
    /// The ban is tested first, so a banned kavri creature gets "lock" and not "key".
    /// </summary>
    public static string GetMobuTypeIcon(this MobuData mobu) => mobu.IsBanned() ? "lock" : mobu.IsKavri() ? "key" : "egg";

    public static Sprite GetMobuTypeSprite(this MobuData mobu) => Locators.AssetDB.Get<Sprite>("icons/" + mobu.GetMobuTypeIcon());

    public static Sprite GetSprite(this MobuClass mobuClass) => Locators.AssetDB.Get<Sprite>($"class/{mobuClass}");

    /// <summary>
    /// Aquatic asks for "class_aquatic"; without a text system, or when it returns null, the enum's
    /// own name is shown.
    /// </summary>
    public static string LName(this MobuClass mobuClass) =>
        Locator<L10NSystem>.Instance?.GetText("class_" + mobuClass.ToString().ToLowerInvariant()) ?? mobuClass.ToString();

    /// <summary>Null for a starter, which wears nothing.</summary>
    public static MobuAccessory GetAccessory(this MobuData mobu) => Locators.DataSystem.Get<UserMobuAccessoryData>().Get(mobu);
}
