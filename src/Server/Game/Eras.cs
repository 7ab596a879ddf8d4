using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

/// <summary>The parts of a season. Where a player stood at the end of one stays so, and brings its reward when the season is over.</summary>
internal sealed record Era(int SeasonID, int Milestone, long Start, long End)
{
    private string Key => $"{SeasonID}:{Milestone}";

    /// <summary>In their order.</summary>
    public static List<Era> Of(SeasonRow season, GameTables tables)
    {
        long start = season.StartDate;
        List<Era> eras = [];
        foreach (var (milestone, end) in tables.SeasonEndRewards.Where(row => row.SeasonID == season.ID).Select(row => (row.Milestone, row.EndDate)).Distinct().OrderBy(era => era.EndDate))
        {
            eras.Add(new(season.ID, milestone, start, end));
            start = end;
        }
        return eras;
    }

    /// <summary>To be called before a player's stars change: those that he had when eras ended are kept.</summary>
    public static void Remember(Call call)
    {
        foreach (var era in call.Tables.Seasons.SelectMany(season => Of(season, call.Tables)).Where(era => era.End < call.Seconds && call.Me.CreatedAt <= era.End))
        {
            call.Me.PastStars.TryAdd(era.Key, call.Me.Vstar);
        }
    }

    /// <summary>Sends what the seasons have brought that ended since the player came.</summary>
    public static void Reward(Call call)
    {
        foreach (var season in call.Tables.Seasons.Where(season => season.EndDate < call.Seconds && call.Me.CreatedAt <= season.EndDate))
        {
            string mail = $"season_end {season.ID}";
            if (call.Me.ReceivedMails.Contains(mail))
            {
                continue;
            }
            List<MailPack> packs = [];
            foreach (var era in Of(season, call.Tables))
            {
                int place = 1 + call.World.Players.Values.Count(player => era.Stars(player, call.Seconds) > era.Stars(call.Me, call.Seconds));
                var row = call.Tables.SeasonEndRewards.FirstOrDefault(row =>
                    row.SeasonID == season.ID && row.Milestone == era.Milestone && row.RankFrom <= place && (row.RankTo < 0 || place <= row.RankTo));
                if (era.Stars(call.Me, call.Seconds) > 0 && row?.Reward != null)
                {
                    packs.Add(new(row.Reward, 1));
                }
            }
            var items = OfCollector(call);
            if (packs.Count + items.Count > 0)
            {
                Mails.Send(call, "season_end", mail, packs, items);
            }
            else
            {
                call.Me.ReceivedMails.Add(mail);
            }
        }
    }

    private static List<Item> OfCollector(Call call)
    {
        int own = Ranks.Collected(call.Me);
        int place = 1 + call.World.Players.Values.Count(player => Ranks.Collected(player) > own);
        return own == 0 ? [] : call.Tables.CollectorRewards.FirstOrDefault(row => row.From <= place && (row.To < 0 || place <= row.To))?.Items ?? [];
    }

    /// <returns>Null for who wasn't here yet.</returns>
    public int? Stars(Player player, long now)
    {
        if (now <= End)
        {
            return player.Vstar;
        }
        if (player.MadeUp != null)
        {
            // They have come a part of their way since then, each as fast as his name is long.
            return player.Vstar * (100 - 4 * (5 - Milestone) - player.Name!.Length % 5 * Milestone) / 100;
        }
        return player.CreatedAt <= End ? player.PastStars.GetValueOrDefault(Key, player.Vstar) : null;
    }
}
