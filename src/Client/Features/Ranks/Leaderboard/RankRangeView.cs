using System.Collections;
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>A range of places and the items that they bring.</summary>
public abstract class RankRangeView : Component
{
    public Label tmpRanks;
    public ListUserItemView listItemView;

    /// <param name="to">Negative for all places from the first on.</param>
    protected void Show(int from, int to, List<UserItem> items)
    {
        tmpRanks.SafeText(LRanks(from, to));
        listItemView.Setup(items, selectable: false);
        Runner.StartCoroutine(RebuildLayout());
    }

    private static string LRanks(int from, int to)
    {
        if (from == to)
        {
            return I2L.season_end_rank_top.Replace("{top}", from.Format());
        }
        var text = to < 0 ? I2L.season_end_rank_lowest : I2L.season_end_rank;
        return text.Replace("{from}", from.Format()).Replace("{to}", to.Format());
    }

    /// <summary>The groups within first, as the outer ones take their sizes from them.</summary>
    private IEnumerator RebuildLayout()
    {
        yield return EndOfFrame.Wait;
        if (this.IsMissing())
        {
            yield break;
        }
        var groups = Owner.GetAllBelow<LayoutGroup>();
        for (var i = groups.Count - 1; i >= 0; i--)
        {
            Layout.Rebuild(groups[i].Transform);
        }
        Layout.Rebuild(Transform);
    }
}
