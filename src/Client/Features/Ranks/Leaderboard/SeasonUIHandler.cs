/*
 * Shows the season's ranking for one era at a time, chosen in a dropdown. OnShown fills the
 * dropdown first, because EndOf reads its position and the era names; ShowEra then writes the time
 * left, the rewards and the ranking. SetupUI picks the starting era, and after that curSelectedEra
 * keeps the player's choice through changes of tab.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;
using Mobu.Leaderboard;

namespace Mobu;

/// <summary>The ranking of the season, one for each of its eras.</summary>
public class SeasonUIHandler : RankingUIHandler
{
    private int curSelectedEra;
    private List<string> eraNameAndDates = [];

    protected override IEnumerable<string> Keys => config.seasonEraIds.Select(KeyOf);

    public override void SetupUI(LeaderboardViewV2.View widgets)
    {
        base.SetupUI(widgets);
        view.dropdownEra.SafeActive(false);
        var era = SeasonService.instance.GetCurrentEra();
        // A negative era means that none is running, and the last configured one is taken.
        curSelectedEra = era < 0 ? config.seasonEraIds[^1] : era;
    }

    public override void OnShown()
    {
        ListEras();
        ShowEra();
    }

    public override void OnHidden()
    {
        base.OnHidden();
        view.dropdownEra.SafeActive(false);
    }

    public override void ShowTimeLeft() => view.txtInfo.SafeText(EndOf(curSelectedEra));

    private static string KeyOf(int era) => era.ToString(CultureInfo.InvariantCulture);

    private void ListEras()
    {
        var season = SeasonService.instance.GetRecentSeason();
        // Names and ids are matched by position, so seasonEraNameKeys must have the same order as
        // seasonEraIds.
        eraNameAndDates = config.seasonEraNameKeys.ConvertAll(term => I2L.SafeGet(term, postfix: season?.Id));
        var dropdown = view.dropdownEra;
        dropdown.SafeActive(true);
        // ListEras runs each time the tab is shown; without this the listeners would pile up and
        // one choice would load several times.
        dropdown.Changed.RemoveAll();
        dropdown.Changed.Add(OnEraChanged);
        dropdown.Options = eraNameAndDates.ConvertAll(name => new DropdownOption { Text = name });
        dropdown.SetQuietly(config.seasonEraIds.IndexOf(curSelectedEra));
    }

    private void OnEraChanged(int position)
    {
        curSelectedEra = config.seasonEraIds[position];
        ShowEra();
    }

    private void ShowEra()
    {
        // Key and request share this copy, so an answer can't be stored under another era's key.
        var era = curSelectedEra;
        ShowTimeLeft();
        ShowRewards(era);
        LoadRanking(KeyOf(era), () => Locators.GameAPIService.GetSeasonLeaderboard(era));
    }

    private string EndOf(int era)
    {
        // The text stays empty when no season runs or when this era has no reward row to take an
        // end from.
        if (SeasonService.instance.GetCurrentSeason() == null || RecentRewards.FirstOrDefault(row => row.milestone == era) is not { } reward)
        {
            return "";
        }
        // Below zero the end has passed; at zero or above, the time left is shown in whole
        // seconds.
        var left = reward.endDate - Time.UtcNow;
        var text = left.Ticks < 0
            ? I2L.season_milestone_reward_passed
            : I2L.season_milestone_reward_duration_left.Replace("{time}", ExtensionUtils.GetTimeLeft((long)left.TotalSeconds));
        return text.Replace("{era}", eraNameAndDates[view.dropdownEra.Value]);
    }
}
