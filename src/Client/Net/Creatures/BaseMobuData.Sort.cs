/*
 * Orders lists of creatures in place by a chain of comparisons. SortMobuList puts favourites
 * first, then goes by type, by the chosen mode and finally by id.
 */
using System;
using System.Collections.Generic;

namespace Mobu;

public partial class BaseMobuData
{
    // The greater value comes first.
    public static readonly Comparison<BaseMobuData> compareId = (one, other) => other.id.CompareTo(one.id);
    public static readonly Comparison<BaseMobuData> compareLevel = (one, other) => other.xp.currentLevel.CompareTo(one.xp.currentLevel);
    public static readonly Comparison<BaseMobuData> compareHp = (one, other) => other.stats.hp.CompareTo(one.stats.hp);

    /// <summary>Starters come first.</summary>
    public static readonly Comparison<BaseMobuData> compareMobuType = (one, other) => one.mobuType.CompareTo(other.mobuType);

    /// <summary>
    /// A mode other than ID and HP sorts by level.
    /// </summary>
    public static Comparison<BaseMobuData> GetSortFunction(MobuSortMode mode) => mode switch
    {
        MobuSortMode.ID => compareId,
        MobuSortMode.HP => compareHp,
        _ => compareLevel,
    };

    /// <summary>
    /// List.Sort does not keep equal elements in their old order, so compareId at the end settles
    /// ties: of two starters with level 10 and ids 7 and 9, 9 comes first.
    /// </summary>
    public static void SortMobuList<T>(List<T> list, MobuSortMode mode)
        where T : BaseMobuData => Sort(list, compareMobuType, GetSortFunction(mode), compareId);

    /// <summary>The player's favourites come first; then each comparison decides what the ones before it left open.</summary>
    internal static void Sort<T>(List<T> list, params Comparison<BaseMobuData>[] comparisons)
        where T : BaseMobuData
    {
        var settings = ClientData.CommonData;
        list.Sort((one, other) =>
        {
            // The operands are swapped because false sorts before true. Without settings nobody is
            // a favourite and the comparisons decide alone.
            var order = IsFavorite(other).CompareTo(IsFavorite(one));
            for (var i = 0; order == 0 && i < comparisons.Length; i++)
            {
                order = comparisons[i](one, other);
            }
            return order;
        });

        bool IsFavorite(BaseMobuData mobu) => settings?.IsFavoriteMobu(mobu.id) == true;
    }
}
