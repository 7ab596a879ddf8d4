/*
 * Lists accepted friends, those in a PvP battle first, then suggested players, and carries out
 * what the rows ask for. The rows post home events with a player's id, and the reactions table
 * maps these events to handlers while the view is enabled. Fill rebuilds the list from the shared
 * state when the popup is shown and when friends, online states or blocked players change.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Friends whose battles can be watched, and players who were seen lately and could become friends.</summary>
public class DirectConnectPlayersView : BaseUIView
{
    public DirectPlayerScroller players;
    public SceneObject nobody;

    private Dictionary<HomeEventID, Action<object>> reactions;

    public override Opening Opening => Opening.Popup with { TapCloses = true };

    protected override void Created()
    {
        // Kept in a field so that Disabled can remove the very delegates that Enabled registered;
        // newly written lambdas would not be equal to them.
        reactions = new()
        {
            [HomeEventID.OnStartListenAddress] = Watch,
            [HomeEventID.OnRemoveDirectAddress] = address => PlayerQuestions.Unfriend((string)address),
            [HomeEventID.OnAddDirectAddress] = address => AwaitedRequest.Send(FluxActions.AddFriend((string)address), HomeCentreView.RequestReloadFriendData),
        };
        GameServerAPI.On<FriendsData>(this, (_, _) => Fill());
        GameServerAPI.On<FriendOnlinesData>(this, (_, _) => Fill());
        GameServerAPI.On<BlockedPlayersData>(this, (_, _) => Fill());
    }

    protected override void Enabled()
    {
        reactions.ForEach(reaction => this.RegisterHomeListener(reaction.Key, reaction.Value));
        HomeCentreView.RequestReloadFriendData();
    }

    protected override void Disabled() => reactions.ForEach(reaction => this.RemoveHomeListener(reaction.Key, reaction.Value));

    protected override void OnShown() => Fill();

    private void Watch(object address)
    {
        // The online state is looked up at the click, so it can be newer than the one the row was
        // drawn from.
        MatchMaker.WatchFriend(GameServerAPI.FriendOnlines?.Find((string)address));
        Hide();
    }

    private void Fill()
    {
        // The listeners from Created can fire while the popup is closed; OnShown catches up on
        // what was skipped.
        if (!IsOpen)
        {
            return;
        }
        // The sort is stable and puts true first, so friends keep their order within the battling
        // and the idle group. Without online data everybody counts as idle.
        var friends = (GameServerAPI.FriendsState?.Items ?? []).Where(entry => entry.friendStatus == FriendStatus.Accepted)
            .Select(entry => new DirectPlayerData { address = entry.friendId, wasAdded = true, isBattling = GameServerAPI.FriendOnlines?.Find(entry.friendId).isPvP() == true })
            .OrderByDescending(player => player.isBattling);
        List<DirectPlayerData> all = [.. friends, .. AddressBookStateCache.QuerySuggestFriends().Select(id => new DirectPlayerData { address = id })];
        players.SetData(all);
        nobody.SafeActive(all.Count == 0);
    }
}
