/*
 * Builds rank names from translation terms that contain the rank's own text, so renaming a
 * SeasonRank value changes the term looked up. Tier 0 adds no numeral, tier 3 adds "III".
 */
using Mobu;

/// <summary>Season ranks in the player's language.</summary>
public static partial class GeneralExtensions
{
    public static string rank2L(this SeasonRank rank)
    {
        var term = $"Ranking/rank.name.{rank}";
        return I2L.SafeGet(term, term);
    }

    public static string rank2L(this IRankTier standing) => standing.rank.rank2L();

    /// <summary>"Tiger III".</summary>
    public static string rankTier2L(this IRankTier standing) =>
        standing.tier == 0 ? standing.rank2L() : $"{standing.rank2L()} {standing.tier.ToRoman()}";
}
