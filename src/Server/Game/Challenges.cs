/*
 * Runs challenges between friends, from the invitation to the start of the battle or the return to
 * idle. A challenge has no object of its own: it lives in the players' states, Challenging on one
 * side and Challenged on the other, each with the other's id in FriendID. Confirming requires the
 * second state and withdrawing the first. Made-up players take part without having their own state
 * changed here, so each step asks whether MadeUp is null.
 */
using System;
using System.Linq;

namespace Mobu.Server;

internal static class Challenges
{
    /// <summary>A made-up friend asks who has had no battle for so long.</summary>
    private static readonly long longestLeisure = (long)TimeSpan.FromMinutes(20).TotalSeconds;

    /// <summary>Whoever isn't heard of for so many seconds was away.</summary>
    private const int absence = 300;

    private sealed record Invitation(int TeamID, string? FriendID);
    private sealed record Answer(int TeamID, bool IsAccept);

    public static void Map(Routes game)
    {
        game.Post("/users/me/challenge", call =>
        {
            var invitation = call.Body<Invitation>();
            var friend = Friends.Find(call, invitation.FriendID);
            // The checks on both players and the team come before the first change, so one that
            // throws leaves both states as they were.
            States.RequireIdle(call, call.Me);
            Matches.CheckTeam(call, invitation.TeamID);
            if (friend.MadeUp == null)
            {
                States.RequireIdle(call, friend);
                Challenge(call, call.Me, friend);
            }
            call.Me.State.Become(PlayerState.Challenging, call.Seconds, new() { FriendID = friend.ID, Challenger = call.Me.ID, Challengee = friend.ID });
            // Kept for later: if the friend accepts, the challenger's battle begins with this
            // team, without asking him again.
            call.Me.State.TeamID = invitation.TeamID;
            return null;
        });
        game.Post("/users/me/challenge/confirm", call =>
        {
            var answer = call.Body<Answer>();
            var challenger = Other(call, PlayerState.Challenged);
            if (answer.IsAccept)
            {
                // The team is checked before either side begins, so a wrong one can't send the
                // challenger into battle alone.
                Matches.CheckTeam(call, answer.TeamID);
                if (challenger.MadeUp == null)
                {
                    Matches.Begin(call, challenger, Matches.Challenge, challenger.State.TeamID);
                }
                Matches.Begin(call, call.Me, Matches.Challenge, answer.TeamID);
            }
            else
            {
                End(call, challenger);
            }
            return null;
        });
        game.Delete("/users/me/challenge", call =>
        {
            End(call, Other(call, PlayerState.Challenging));
            return null;
        });
    }

    /// <summary>To be called whenever the client asks where its player stands.</summary>
    public static void Come(Call call)
    {
        var me = call.Me;
        // Leisure goes on only if the player is idle and was last heard of at most 300 seconds
        // ago. Calls at seconds 0, 250 and 500 make one stretch since 0; with the next at 801, a
        // gap of 301, it starts anew.
        bool goesOn = States.Of(call, me).State == PlayerState.Idle && call.Seconds - me.Leisure.Until <= absence;
        me.Leisure = (goesOn ? me.Leisure.Since : call.Seconds, call.Seconds);
        // It takes 1200 seconds of unbroken leisure and an accepted made-up friend who is marked
        // as idle. The first such friend in the list is the one who asks.
        if (call.Server.Troubles.KeepGiftsClosed || call.Seconds - me.Leisure.Since < longestLeisure
            || Friends.Accepted(call).FirstOrDefault(friend => friend.MadeUp?.Online == PlayerState.Idle) is not { } friend)
        {
            return;
        }
        Challenge(call, friend, me);
        // Clearing it makes the next call see a long gap, so the full wait must pass before
        // another made-up friend asks.
        me.Leisure = default;
    }

    private static void Challenge(Call call, Player challenger, Player friend)
    {
        // Changes only the challenged side. When a player invites, his own state is set by the
        // caller; a made-up challenger needs none.
        friend.State.Become(PlayerState.Challenged, call.Seconds, new() { FriendID = challenger.ID, Challenger = challenger.ID, Challengee = friend.ID });
        call.Server.Push.Send(friend.ID, "challenged");
    }

    /// <returns>The other player of the challenge in which this one stands as told.</returns>
    private static Player Other(Call call, string state) =>
        States.Of(call, call.Me).State == state ? call.World.Players[call.Me.State.Data.FriendID!] : throw ApiError.NotNow("ERR_NO_CHALLENGE", "There is no challenge.");

    private static void End(Call call, Player other)
    {
        call.Me.State.Become(PlayerState.Idle, call.Seconds);
        if (other.MadeUp == null)
        {
            other.State.Become(PlayerState.Idle, call.Seconds);
        }
    }
}
