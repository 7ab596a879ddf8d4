using System.Collections;
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>What a range of ranks receives when the season ends.</summary>
public class SeasonEndRewardView : Component
{
    public Image rankImg;
    public Label tmpRanks;
    public ListUserItemView listItemView;

    public void Setup(SeasonEndRewardInfo row, List<UserItem> items)
    {
        UIHelper.LoadSpriteAsync(rankImg, row.image);
        tmpRanks.SafeText(LRanks(row));
        listItemView.Setup(items, selectable: false);
        Runner.StartCoroutine(RebuildLayout());
    }

    private static string LRanks(SeasonEndRewardInfo row)
    {
        if (row.rankFrom == row.rankTo)
        {
            return I2L.season_end_rank_top.Replace("{top}", row.rankFrom.Format());
        }
        var text = row.rankTo < 0 ? I2L.season_end_rank_lowest : I2L.season_end_rank;
        return text.Replace("{from}", row.rankFrom.Format()).Replace("{to}", row.rankTo.Format());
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
