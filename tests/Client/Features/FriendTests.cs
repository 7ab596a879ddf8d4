/*
 * Plays friendship, search, blocking and challenges through the views of one client against a real
 * server. The other players are Visitor guests, who send their requests straight to the server
 * without any screen. What one side does reaches the other some frames later, so the tests step
 * the host until a row, popup or state appears before they read it. Open, Row and Entry find views
 * and rows for those waits. The tests of the class share one server.
 */
using System.Linq;
using Engine;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using UIManagement;
using UIManagement.Helper;
using Xunit;

namespace Mobu.Tests.Features;

public sealed class FriendTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    private const string Me = "/game/v2/users/me";

    [Fact]
    public void A_player_is_found_becomes_a_friend_and_his_challenge_leads_into_a_battle()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn("Bob").LoadGame();
        // The name holds markup on purpose: the search has to find the words after the tag, and
        // the detail view has to show the name as it was given.
        var ann = client.Wait(Visitor.Guest(house.Server, "Ann <b>of the Hill"));
        client.Do(FluxActions.GetFriends());

        var search = Open<AddFriendView>(client, UINames.Home.AddFriend);
        search.searchKeyInput.Text = "of the hill";
        search.OnSearchChanged();
        Frames.RunUntil(client.Host, () => Row(search) != null);
        Assert.Equal(ann.ID, Row(search)!.profile.userID);
        Row(search)!.OnAddButtonClicked();
        // The row leaves the results once the request is made. Ann's PUT below answers that
        // request, so the test waits for this first.
        Frames.RunUntil(client.Host, () => Row(search) == null);
        client.Wait(ann.Do($"PUT {Me}/friends/{GameServerAPI.LoginState.userID}"));

        var friends = Open<FriendsView>(client, UINames.Home.Friends);
        // The entry may be there before the friend can be challenged, so the wait is for the
        // button and not just for the row.
        Frames.RunUntil(client.Host, () => Entry(friends, ann.ID) is { challengeButton.IsInteractable: true });
        friends.OnSelectFriend(Entry(friends, ann.ID)!);
        Frames.RunUntil(client.Host, () => friends.friendDetailView.nameText.Text == "Ann <b>of the Hill");

        new SceneObject("MatchMaker").Add<MatchMaker>();
        var team = (int)client.Wait(ann.Do($"GET {Me}/teams"))["_items"]![0]!["id"]!;
        client.Wait(ann.Do($"POST {Me}/challenge", new { teamID = team, friendID = GameServerAPI.LoginState.userID }));
        Frames.RunUntil(client.Host, () => UIManager.GetCurrentView() is ChallengedPopup);
        // Counts the answers to ConfirmChallenge. OK is pressed twice with no frame between, and
        // still a single confirmation may go out.
        var answers = 0;
        GameServerAPI.RegisterActionResponsedEvent(action => answers += action.Type == FluxActions.Type.ConfirmChallenge ? 1 : 0);
        ((ChallengedPopup)UIManager.GetCurrentView()).OnOKButtonClicked();
        ((ChallengedPopup)UIManager.GetCurrentView()).OnOKButtonClicked();
        Frames.RunUntil(client.Host, () => LoadingController.stateData?.data.mode == "challenge");
        Assert.Equal(1, answers);
        // The server's view of Ann shows that the challenge went through on her side too.
        Assert.Equal("queued", (string)client.Wait(ann.Do($"GET {Me}/states"))["state"]!);
    }

    [Fact]
    public void A_new_search_begins_with_the_first_player_it_finds()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn("Bob").LoadGame();
        var search = Open<AddFriendView>(client, UINames.Home.AddFriend);
        search.searchKeyInput.Text = "i";
        search.OnSearchChanged();
        Frames.RunUntil(client.Host, () => search.users.ItemCount > 0);
        // Position 0 is the far end of the list. The results of the next search must bring the
        // container back to its start, or the player would begin in the middle of strangers.
        search.users.scroller.scroller.VerticalPosition = 0;

        search.searchKeyInput.Text = "e";
        search.OnSearchChanged();
        Frames.RunUntil(client.Host, () => search.users.scroller.ContainerPos == 0);
    }

    [Fact]
    public void A_search_that_failed_can_be_repeated()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn("Bob").LoadGame();
        var search = Open<AddFriendView>(client, UINames.Home.AddFriend);
        // Set before the search, so that its request fails and the message popup appears.
        house.Server.Troubles.Fail("/users/profiles");
        search.searchKeyInput.Text = "i";
        search.OnSearchChanged();
        Frames.RunUntil(client.Host, () => UIManager.GetCurrentView() is SystemMessagePopup);
        house.Server.Troubles.Clear();
        ((SystemMessagePopup)UIManager.GetCurrentView()).OnOKButtonClicked();

        // Submits the very text that failed. A search that skipped unchanged text would leave the
        // list empty.
        search.searchKeyInput.Submitted.Invoke("i");
        Frames.RunUntil(client.Host, () => search.users.ItemCount > 0);
    }

    [Fact]
    public void Whoever_challenges_a_friend_hears_what_becomes_of_it()
    {
        // The placeholder is filled with the friend's name, which gives "Ann has no time" further
        // down.
        using var speech = new Speech(("challenge_unanswered", "{name} has no time"));
        using var client = new RunningClient(house.Server).LogIn("Bob").LoadGame();
        var me = GameServerAPI.LoginState.userID;
        var ann = client.Wait(Visitor.Guest(house.Server, "Ann"));
        client.Wait(ann.Do($"POST {Me}/friends", new { friendID = me }));
        client.Do(FluxActions.AccceptFriend(ann.ID));
        var team = (int)client.Wait(ann.Do($"GET {Me}/teams"))["_items"]![0]!["id"]!;
        new SceneObject("MatchMaker").Add<MatchMaker>();
        // A challenge needs a MatchMaker that has learned from the server that the player is idle.
        Frames.RunUntil(client.Host, () => MatchMaker.IsIdle);

        MatchMaker.ChallengeFriend(ann.ID);
        // The popup opens before the challenge can be called back; Escape is sent once the cancel
        // button works.
        Frames.RunUntil(client.Host, () => UIManager.GetCurrentView() is ChallengingPopup { buttonCancel.Interactable: true });
        Input.Script(new KeyDown(Key.Escape));
        Input.Script(new KeyUp(Key.Escape));
        Frames.RunUntil(client.Host, () => MatchMaker.IsIdle && UIManager.GetTopView(LayerType.Popup) == null);
        // Ann has to be seen as idle again before the second challenge; the popup closing on this
        // side does not tell that.
        Frames.RunUntil(client.Host, () => GameServerAPI.FriendOnlines?.Find(ann.ID)?.state == RemoteStateType.idle);

        MatchMaker.ChallengeFriend(ann.ID);
        Frames.RunUntil(client.Host, () => UIManager.GetCurrentView() is ChallengingPopup { buttonCancel.Interactable: true });
        // This time Ann turns the challenge down, which must reach the challenger as a message.
        client.Wait(ann.Do($"POST {Me}/challenge/confirm", new { teamID = team, isAccept = false }));
        Frames.RunUntil(client.Host, () => UIManager.GetCurrentView() is SystemMessagePopup);
        var notice = (SystemMessagePopup)UIManager.GetCurrentView();
        Assert.Equal("Ann has no time", notice.messageText.Text);
        notice.OnOKButtonClicked();

        // Both ask at the same moment.
        Frames.RunUntil(client.Host, () => MatchMaker.IsIdle && UIManager.GetTopView(LayerType.Popup) == null);
        // Ann's challenge is at the server before the player sends his own. He must be shown hers,
        // not an error about his.
        client.Wait(ann.Do($"POST {Me}/challenge", new { teamID = team, friendID = me }));
        MatchMaker.ChallengeFriend(ann.ID);
        // Waits for either popup, so that a wrong one fails at the type check below and not as a
        // wait that runs out.
        Frames.RunUntil(client.Host, () => UIManager.GetCurrentView() is ChallengedPopup or SystemMessagePopup);
        Assert.IsType<ChallengedPopup>(UIManager.GetCurrentView());
    }

    [Fact]
    public void Requests_are_answered_and_blocked_players_come_back()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn("Cleo").LoadGame();
        var me = GameServerAPI.LoginState.userID;
        var visitors = new[] { "Dora", "Emil", "Fritz" }.Select(name => client.Wait(Visitor.Guest(house.Server, name))).ToList();
        // Each visitor asks for friendship, and each meets another fate: Dora is accepted, Emil is
        // blocked, Fritz stays unanswered.
        visitors.ForEach(visitor => client.Wait(visitor.Do($"POST {Me}/friends", new { friendID = me })));
        client.Do(FluxActions.GetFriends());

        var requests = Open<PendingFriendsView>(client, UINames.Home.PendingFriends);
        Frames.RunUntil(client.Host, () => visitors.All(visitor => Request(visitor) != null));
        Request(visitors[0])!.OnAcceptButtonClicked();
        // Both must hold: the state says Accepted, and the row has gone from the list of requests.
        Frames.RunUntil(client.Host, () => GameServerAPI.FriendsState.Find(visitors[0].ID).friendStatus == FriendStatus.Accepted && Request(visitors[0]) == null);
        Request(visitors[1])!.OnBlockClicked();
        Frames.RunUntil(client.Host, () => UIManager.GetCurrentView() is UserConfirmPopup);
        ((UserConfirmPopup)UIManager.GetCurrentView()).OnClickYes();
        // Blocking goes through a confirmation and then removes the player from the friends state
        // altogether.
        Frames.RunUntil(client.Host, () => GameServerAPI.FriendsState.Find(visitors[1].ID) == null);

        var blocked = Open<BlacklistView>(client, UINames.Home.Blacklist);
        Frames.RunUntil(client.Host, () => Row(blocked) is { profile.name: "Emil" });
        blocked.searchKeyInput.Text = "Fritz";
        // Fritz is known to the player but not blocked, so the filter leaves no row and the
        // "nobody found" sign shows. This happens at once, without a frame in between.
        Assert.Equal((null, true), (Row(blocked), blocked.nobodyFound.Active));
        blocked.searchKeyInput.Text = "";
        Row(blocked)!.OnUnblockClick();
        Frames.RunUntil(client.Host, () => UIManager.GetCurrentView() is UserConfirmPopup);
        ((UserConfirmPopup)UIManager.GetCurrentView()).OnClickYes();
        // An empty blacklist has its own sign, apart from the one for a search without a match.
        Frames.RunUntil(client.Host, () => Row(blocked) == null && blocked.goEmptyList.Active);

        // Inactive rows and rows without an address are passed over; null means that the visitor
        // has no request on show.
        FriendRequestEntry? Request(Visitor visitor) =>
            requests.Owner.GetAllBelow<FriendRequestEntry>().FirstOrDefault(row => row.Owner.Active && row.address?.friendId == visitor.ID);
    }

    [Fact]
    public void Nobody_who_is_blocked_is_offered_as_a_friend()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn("Bob").LoadGame();
        var nils = client.Wait(Visitor.Guest(house.Server, "Nils of the Marsh"));
        client.Do(FluxActions.BlockUser(nils.ID));
        // As after the next start of the game.
        GameServerAPI.instance.ClearAfterLoginStates();
        // The profile makes Nils known to the client again, which could turn him into a
        // suggestion. The list of blocked users then has to keep him out.
        client.Do(FluxActions.GetProfile(nils.ID));
        client.Do(FluxActions.GetBlockedUsers());
        Assert.DoesNotContain(nils.ID, AddressBookStateCache.QuerySuggestFriends());

        var search = Open<AddFriendView>(client, UINames.Home.AddFriend);
        search.searchKeyInput.Text = "of the marsh";
        search.OnSubmitSearch();
        Frames.RunUntil(client.Host, () => search.txtNoUserFound.Active);
        client.Do(FluxActions.UnblockUser(nils.ID));
        // The search stays open and is not repeated: unblocking alone has to bring the row back.
        Frames.RunUntil(client.Host, () => Row(search)?.profile.userID == nils.ID);
        Assert.Contains(nils.ID, AddressBookStateCache.QuerySuggestFriends());
    }

    /// <summary>
    /// The second streamer is in a battle on the test server, the first is not.
    /// </summary>
    [Theory]
    [InlineData("6513270e-269e-4d37-b2a7-4de452e6b438", false)]
    [InlineData("d23f0824-128b-4f33-8c5c-7fd0a6a3a450", true)]
    public void A_link_leads_only_to_a_battle_that_goes_on(string streamer, bool isBattling)
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn("Greta").LoadGame();
        UIManager.Open(UINames.Home.LiveViewLobby, new ViewDataString(streamer));
        // The first case has no event to wait for, so the client is left to settle before the
        // look.
        client.Settle();
        var lobby = UIManager.GetCurrentView() as LiveViewLobbyView;
        // No lobby at all counts the same as a lobby with its button switched off.
        Assert.Equal(isBattling, lobby?.okButton.IsInteractable == true);
    }

    /// <summary>
    /// The view need not be current right after the call, so frames run until it is. The cast holds
    /// because the wait ends on that very type.
    /// </summary>
    private static T Open<T>(RunningClient client, string view)
        where T : BaseUIView
    {
        UIManager.Open(view);
        Frames.RunUntil(client.Host, () => UIManager.GetCurrentView() is T);
        return (T)UIManager.GetCurrentView();
    }

    /// <summary>
    /// Gives the first active row that has a profile, or null. The tests use it both ways: to wait
    /// for a row to come and for it to go.
    /// </summary>
    private static UserView? Row(BaseUIView view) => view.Owner.GetAllBelow<UserView>().FirstOrDefault(row => row.Owner.Active && row.profile != null);

    private static FriendEntryView? Entry(FriendsView view, string id) =>
        view.friendScrollSnap.Owner.GetAllBelow<FriendEntryView>().FirstOrDefault(row => row.Owner.Active && row.friendEntry?.friendId == id);
}
