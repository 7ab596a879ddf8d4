namespace Mobu.Server;

static class Challenges
{
    sealed record Invitation(int TeamID, string? FriendID);
    sealed record Answer(int TeamID, bool IsAccept);

    public static void Map(Routes game)
    {
        game.Post("/users/me/challenge", call =>
        {
            var invitation = call.Body<Invitation>();
            var friend = Friends.Find(call, invitation.FriendID);
            States.RequireIdle(call, call.Me);
            Matches.CheckTeam(call, invitation.TeamID);
            if (friend.MadeUp == null)
            {
                States.RequireIdle(call, friend);
                friend.State.Become(PlayerState.Challenged, call.Seconds, new() { FriendID = call.Me.ID, Challenger = call.Me.ID, Challengee = friend.ID });
                call.Server.Push.Send(friend.ID, "challenged");
            }
            call.Me.State.Become(PlayerState.Challenging, call.Seconds, new() { FriendID = friend.ID, Challenger = call.Me.ID, Challengee = friend.ID });
            call.Me.State.TeamID = invitation.TeamID;
            return null;
        });
        game.Post("/users/me/challenge/confirm", call =>
        {
            var answer = call.Body<Answer>();
            var challenger = Other(call, PlayerState.Challenged);
            if (answer.IsAccept)
            {
                Matches.CheckTeam(call, answer.TeamID);
                Matches.Begin(call, challenger, Matches.Challenge, challenger.State.TeamID);
                Matches.Begin(call, call.Me, Matches.Challenge, answer.TeamID);
            }
            else
                End(call, challenger);
            return null;
        });
        game.Delete("/users/me/challenge", call =>
        {
            End(call, Other(call, PlayerState.Challenging));
            return null;
        });
    }

    /// <returns>The other player of the challenge in which this one stands as told.</returns>
    static Player Other(Call call, string state) =>
        States.Of(call, call.Me).State == state ? call.World.Players[call.Me.State.Data.FriendID!] : throw ApiError.NotNow("There is no challenge.");

    static void End(Call call, Player other)
    {
        call.Me.State.Become(PlayerState.Idle, call.Seconds);
        if (other.MadeUp == null)
            other.State.Become(PlayerState.Idle, call.Seconds);
    }
}
