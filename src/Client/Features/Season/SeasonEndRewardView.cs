using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>What a range of ranks receives when the season ends.</summary>
public class SeasonEndRewardView : RankRangeView
{
    /// <summary>Narrow rows leave it out.</summary>
    public Image rankImg;

    public void Setup(SeasonEndRewardInfo row, List<UserItem> items)
    {
        if (!rankImg.IsMissing())
        {
            UIHelper.LoadSpriteAsync(rankImg, row.image);
        }
        Show(row.rankFrom, row.rankTo, items);
    }
}
