using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

/// <summary>Where players stand, as they themselves and their friends ask for it.</summary>
internal static class States
{
    /// <summary>Who is not heard of at the battle server after so many seconds is taken out of the queue.</summary>
    private const int longestQueue = 30;

    /// <summary>Made-up players think about a challenge for so many seconds. Who is there and free takes it.</summary>
    private const int thinking = 5;

    private const int longestChallenge = 60;

    private sealed record StateReply(string PlayerID, string State, string PreviousState, long LastTimeOnline, StateData Data, Ban Ban);
    private sealed record Ban(bool BanStatus, long BanUntil);

    public static void Map(Routes game)
    {
        game.Get("/users/me/states", call =>
        {
            Challenges.Come(call);
            return Reply(call, call.Me);
        });
        game.Signed.Get("/users/{id}/states", call => Reply(call, Profiles.Find(call, call.Route("id"))));
    }

    public static object Reply(Call call, Player player)
    {
        var state = Of(call, player);
        return new StateReply(player.ID, player.MadeUp?.Online ?? state.State, state.PreviousState, LastSeen(player, call.Seconds),
            player.MadeUp?.Online == PlayerState.InBattle ? Matches.AtBattleServer(call, new()) : state.Data, new(player.BanUntil > call.Seconds, player.BanUntil));
    }

    /// <returns>The state after everything that time alone has changed.</returns>
    public static PlayerState Of(Call call, Player player)
    {
        var state = player.State;
        long age = call.Seconds - state.Since;
        if (state.State == PlayerState.Challenging && age > thinking && call.World.Players.GetValueOrDefault(state.Data.FriendID!)?.MadeUp?.Online == PlayerState.Idle)
        {
            Matches.Begin(call, player, Matches.Challenge, state.TeamID);
            return state;
        }
        bool isOver = state.State switch
        {
            PlayerState.Queued => age > longestQueue && !call.Server.Battles.Expects(player.ID),
            PlayerState.Challenged => age > longestChallenge,
            PlayerState.Challenging => age > (call.World.Players.GetValueOrDefault(state.Data.FriendID!)?.MadeUp == null ? longestChallenge : thinking),
            _ => false,
        };
        if (isOver)
        {
            state.Become(PlayerState.Idle, call.Seconds);
        }
        return state;
    }

    /// <summary>Battles end with the server. Nobody may be led back into one that is gone.</summary>
    public static void EndBattles(World world)
    {
        foreach (var player in world.Players.Values.Where(player => player.State.State != PlayerState.Idle))
        {
            player.State = new();
        }
    }

    public static void GoIdle(Call call)
    {
        call.Me.State.Become(PlayerState.Idle, call.Seconds);
        call.Server.Store.SaveSoon();
    }

    public static void RequireIdle(Call call, Player player)
    {
        if (Of(call, player).State != PlayerState.Idle)
        {
            throw new ApiError(409003, "ERR_PLAYER_IS_BUSY", player == call.Me ? "You are queued or in a battle already." : "This player is busy.");
        }
    }

    public static long LastSeen(Player player, long now) =>
        player.MadeUp == null ? player.LastOnline : player.MadeUp.Online != null ? now : now - (long)TimeSpan.FromHours(player.MadeUp.HoursAway).TotalSeconds;
}
