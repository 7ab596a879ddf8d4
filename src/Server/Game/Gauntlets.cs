/*
 * Sells entry to the gauntlet that is open now, keeps the paid run in the player's Gauntlet field
 * and counts its battles. Entry stores a session with its own end time; Count adds each result to
 * it, pays out the win rewards and clears the field once the run is decided. Running tests whether
 * a session has time left, and both entry and Stats rely on it.
 */
using System;
using System.Globalization;
using System.Linq;

namespace Mobu.Server;

/// <summary>The timed event whose runs are paid for.</summary>
internal static class Gauntlets
{
    private sealed record Entry(int TeamID);

    public static void Map(Routes game) => game.Post("/rpc/users/me/matches/gauntlet", call =>
    {
        int team = call.Body<Entry>().TeamID;
        var row = call.Tables.Gauntlets.FirstOrDefault(row => row.StartTime <= call.Seconds && call.Seconds < row.EndTime)
            ?? throw ApiError.NotNow("ERR_GAUNTLET_CLOSED", "The gauntlet is closed.");
        // A session whose time is up counts as none here, so a new entry simply replaces it.
        if (Running(call) != null)
        {
            throw ApiError.NotNow("ERR_GAUNTLET_UNDER_WAY", "Your gauntlet session is still running.");
        }
        Matches.CheckTeam(call, team);
        // The higher of the two is demanded but just the cost is taken: with a minimum of 20 and a
        // cost of 5, the player must have 20 and loses 5.
        call.Me.Stamina.Require(Math.Max(row.RequiredMinStamina, row.EntryStaminaCost), call.Seconds);
        if (call.Me.Vstar < row.RequiredMinVstar)
        {
            throw ApiError.NotNow("ERR_RANK_TOO_LOW", "Your rank is too low for the gauntlet.");
        }

        call.Items.Pay(row.Currency, row.EntryFeeQuantity);
        call.Me.Stamina.Remaining -= row.EntryStaminaCost;
        // A late entry gets a shorter run: with 600 seconds until closing and a lifetime of 3600,
        // it ends after 600.
        call.Me.Gauntlet = new()
        {
            ID = Guid.NewGuid().ToString(),
            GauntletID = row.GauntletID,
            StartTime = call.Seconds,
            EndTime = Math.Min(row.EndTime, call.Seconds + row.SessionLifetime),
        };
        return new { row.Currency, quantity = call.Items[row.Currency] };
    });

    /// <summary>Counts a battle. Each win brings what its step holds; the last win or loss ends the run.</summary>
    /// <param name="score">1 for a win, 0 for a loss.</param>
    public static void Count(Call call, double score)
    {
        if (call.Me.Gauntlet is not { } session || call.Tables.Gauntlets.FirstOrDefault(row => row.GauntletID == session.GauntletID) is not { } row)
        {
            return;
        }
        session.TotalBattle++;
        session.TotalWin += score == 1 ? 1 : 0;
        session.TotalLose += score == 0 ? 1 : 0;
        session.TotalDraw += score is > 0 and < 1 ? 1 : 0;
        // A draw breaks the streak just as a loss does.
        session.CurrentWinStreak = score == 1 ? session.CurrentWinStreak + 1 : 0;
        session.MaxWinStreak = Math.Max(session.MaxWinStreak, session.CurrentWinStreak);
        if (score == 1)
        {
            // TotalWin must match exactly, so a step pays at the win that reaches it and not again
            // later. The streak asked for is the best of the run, not the present one.
            foreach (var reward in call.Tables.GauntletRewards.Where(reward => reward.GauntletID == session.GauntletID
                && reward.BattleWinAmount == session.TotalWin && reward.RequiredWinStreak <= session.MaxWinStreak
                && reward.MinBattleLoseAmount <= session.TotalLose && session.TotalLose <= reward.MaxBattleLoseAmount))
            {
                call.Items.Give(reward.RewardPack);
            }
        }
        // Draws can cost points too: two losses at 2 and one draw at 1 make 5. The rewards come
        // before this check, so the deciding win is still paid.
        double lost = session.TotalLose * row.LosePointPerLoseMatch + session.TotalDraw * row.LosePointPerDrawMatch;
        if (session.TotalWin >= row.WinPoint || lost >= row.LosePoint)
        {
            call.Me.Gauntlet = null;
        }
    }

    public static GauntletSession? Running(Call call) =>
        call.Me.Gauntlet is { } session && session.EndTime > call.Seconds ? session : null;

    public static object? Stats(Call call) => Running(call) is not { } session ? null : new
    {
        sessionID = session.ID,
        // The missing letter is the client's own spelling.
        gaunletID = int.TryParse(session.GauntletID, NumberStyles.None, CultureInfo.InvariantCulture, out int id) ? id : 0,
        state = "running",
        session.TotalBattle,
        session.TotalWin,
        session.TotalLose,
        session.TotalDraw,
        session.CurrentWinStreak,
        session.MaxWinStreak,
        session.StartTime,
    };
}
