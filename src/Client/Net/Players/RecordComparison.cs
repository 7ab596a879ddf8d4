using System;
using System.Collections.Generic;
using Mobu;

/// <summary>Whether records of the player say the same.</summary>
public static partial class GeneralExtensions
{
    /// <summary>Whether both lists hold the same records. Both come back sorted by id.</summary>
    public static bool IsSameData<T>(this List<T> list, List<T> other)
        where T : IUserData =>
        IsSame(list, other, Comparer<T>.Create((one, two) => string.CompareOrdinal(one.Id, two.Id)));

    public static bool IsEquals(this MobuAccessory one, MobuAccessory other) =>
        (one?.mobuId ?? 0) == (other?.mobuId ?? 0)
        && (one?.accessories?.Count ?? 0) == (other?.accessories?.Count ?? 0)
        && (one?.Meta).IsValueEquals(other?.Meta);

    /// <summary>Positive when the first stands higher. Within a rank, tier 1 is the highest.</summary>
    public static int Compare(this IRankTier one, IRankTier other) =>
        Math.Sign(one.rank != other.rank ? one.rank.CompareTo(other.rank) : other.tier.CompareTo(one.tier));
}
