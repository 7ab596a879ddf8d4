namespace Mobu;

/// <summary>What comes of taking apart a rune or a charm of one rarity and tier.</summary>
public class Disenchant : IIdentifiable
{
    public int tier;
    public string rarity;
    public string result;

    public string Id => GetId(rarity, tier);

    public static string GetId(string rarity, int tier) => $"{rarity}_{tier}";
}

public sealed class RuneDisenchantInfo : Disenchant;

public sealed class RuneDisenchantInfos : DataDict<RuneDisenchantInfo>
{
    /// <summary>Null when the rune has no item, or taking it apart gives nothing.</summary>
    public RuneDisenchantInfo Get(RuneInfo rune) =>
        rune.Item() is { } item ? Get(Disenchant.GetId(item.rarity.ToString(), rune.tier)) : null;
}

public sealed class CharmDisenchantInfo : Disenchant;

public sealed class CharmDisenchantInfos : DataDict<CharmDisenchantInfo>;
