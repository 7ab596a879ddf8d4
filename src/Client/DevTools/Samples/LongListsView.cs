/*
 * Gives each list below it the same numbers from 1 to count, formatted once and shared, with cells
 * of varied size where the layout supports them.
 */
using System.Globalization;
using System.Linq;
using Core;
using Core.UIScrollView;
using Engine;

namespace Mobu;

/// <summary>Fills every list below it with numbers, to look at all layouts side by side.</summary>
public class LongListsView : Component
{
    public int count = 10_000;

    protected override void Start()
    {
        var numbers = Enumerable.Range(1, count).Select(number => number.ToString("N0", CultureInfo.InvariantCulture)).ToArray();
        foreach (var list in Owner.GetAllBelow<ScrollView>())
        {
            list.DataSource = numbers;
            list.FuncItemType = _ => "cell";
            list.ActionItemDisplay = item => item.GetBelow<Label>().SafeText(numbers[item.Index]);
            if (list.Get<VerticalGridLayout_MultiSize>() != null)
            {
                // Uneven but repeatable sizes, 60 to 139 by 40 to 63. Index 3 gives 60 + 111 % 80
                // = 91 and 40 + 39 % 24 = 55.
                list.FuncItemSize = index => new(60 + index * 37 % 80, 40 + index * 13 % 24);
            }
            list.Rebuild(RebuildType.All);
        }
    }
}
