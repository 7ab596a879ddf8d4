/*
 * Shows the single ranking between seasons with the rewards of offSeasonEraId. It has no
 * countdown, so the info text of the tab before is emptied.
 */
using System.Collections.Generic;

namespace Mobu.Leaderboard;

/// <summary>The ranking between two seasons.</summary>
public class OffSeasonUIHandler : RankingUIHandler
{
    private const string Key = "off-season";

    protected override IEnumerable<string> Keys => [Key];

    public override void OnShown()
    {
        view.txtInfo.SafeText("");
        ShowRewards(config.offSeasonEraId);
        LoadRanking(Key, Locators.GameAPIService.GetOffSeasonLeaderboard);
    }
}
