/*
 * Checks the badges that tell the player something is waiting, and the service that decides which
 * items are new. Apart from the group test, each test logs a RunningClient in to the server shared
 * by the class and loads the game. Put then creates a badge from its template, and Set places a
 * new state in the store with a notification, which is what the badges react to. The order
 * matters: the first items set serve as the baseline that later ones are compared with.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu.Tests.Net;
using Xunit;

namespace Mobu.Tests.Home;

public sealed class BadgeTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    /// <summary>
    /// Checks nothing by itself, so Count is only what the test sets.
    /// </summary>
    private sealed class Mark : NotificationView
    {
        protected override void DoCheckNotify()
        {
        }
    }

    [Fact]
    public void A_group_follows_its_children()
    {
        using var host = new Host();
        var (any, all) = (new SceneObject("any").Add<NotificationGroupAny>(), new SceneObject("all").Add<NotificationGroupAll>());
        host.Step();
        // Without children the groups answer like Any and All on an empty list: false and true.
        Assert.Equal((false, true), (any.IsShow, all.IsShow));
        Mark[] marks = [new SceneObject("a").Add<Mark>(), new SceneObject("b").Add<Mark>()];
        var told = 0;
        marks[0].OnValueChanged.Add(_ => told++);
        Array.ForEach(marks, any.AddChild);
        Array.ForEach(marks, all.AddChild);
        marks[0].Count = 1;
        Assert.Equal((true, false), (any.IsShow, all.IsShow));
        // The first mark goes from 1 to 2 here. Setting it to 2 again must tell nobody, so told
        // ends at 2 and not 3.
        marks[0].Count = marks[1].Count = 2;
        marks[0].Count = 2;
        Assert.Equal((true, true, 2), (any.IsShow, all.IsShow, told));
    }

    [Fact]
    public void Marks_show_what_waits()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var me = GameServerAPI.LoginState.userID;
        var friends = Put("Friends");
        // The request with index 0 was sent by the player and doesn't count, which leaves 119; the
        // label stops at 99.
        Set<FriendsData, FriendEntry>(Enumerable.Range(0, 120).Select(i => new FriendEntry { firstUserID = $"{i}", secondUserID = me, fromUserID = i == 0 ? me : $"{i}" }));
        Assert.Equal((119, "99", true), (friends.Count, friends.GetBelow<Label>(inactive: true)!.Text, friends.Owner.Find("Mark")!.Active));

        var mails = Put("Mails");
        // A read mail is finished only if it has no reward to collect; the second one has, so it
        // still waits.
        Set<UserMailsData, UserMail>([new UserMail { id = 1, isRead = true }]);
        Assert.False(mails.IsShow);
        Set<UserMailsData, UserMail>([new UserMail { id = 1, isRead = true, reward = new() { items = [new() { itemID = "gold", quantity = 1 }] } }]);
        Assert.True(mails.IsShow);

        var inventory = Put("Inventory");
        client.Host.Step();
        UserItemService.instance.checkChange = true;
        var pack = Locators.DataSystem.Get<ItemInfos>().First(item => item.category == ItemCategory.Pack).id;
        // The pack is owned, but feature_inventory is at 0, so nothing shows. The next call takes
        // the pack down to 0, so that the one after it counts as a gain.
        SetItems(("feature_inventory", 0), (pack, 1));
        Assert.False(inventory.IsShow);
        SetItems(("feature_inventory", 1), (pack, 0));
        SetItems(("feature_inventory", 1), (pack, 1));
        Assert.True(inventory.IsShow);
        UserItemService.instance.RemoveNewItem(ItemType.Pack);
        Assert.False(inventory.IsShow);
    }

    [Fact]
    public void Who_stays_at_home_is_told_as_soon_as_the_wagon_is_full()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        // The stats have to be loaded before the time of the last claim can be moved back.
        client.Do(FluxActions.GetPlayerStats());
        var finds = Put("Finds");
        client.Host.Step();
        Assert.False(finds.IsShow);
        // Moves the last claim back by the longest span that counts. The store sends no
        // notification for this, so the badge has to notice by itself within the 1.1 seconds
        // stepped.
        GameServerAPI.PlayerStats.lastClaimedAfk -= AfkRewardsService.maxSeconds;
        client.Host.Step(1.1);
        Assert.True(finds.IsShow);
    }

    [Fact]
    public void Only_what_the_player_did_not_have_is_new()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var service = UserItemService.instance;
        var runes = Locators.DataSystem.Get<RuneInfos>().Where(rune => rune.IsNonSeason()).Take(5).Select(rune => rune.itemId).ToArray();
        // Set before checkChange is on, so these amounts are the baseline and nothing is new yet.
        SetItems((runes[0], 0), (runes[1], 2));
        Assert.Equal(0, service.HaveNewItem(ItemType.Rune));
        service.checkChange = true;
        var changes = 0;
        service.OnItemChange.Add(() => changes++);
        // New are runes[0], from 0 to 5, and runes[2], unknown before. Going from 2 to 5 is only
        // more of the same, a quantity of 0 is no item, and an id without data is passed over.
        SetItems(("nobody knows it", 1), (runes[0], 5), (runes[1], 5), (runes[2], 3), (runes[3], 0), ("avatar_8", 1));
        Assert.Equal([runes[0], runes[2]], service.GetNewRuneInfos().Select(rune => rune.itemId));
        Assert.True(service.IsNew(ItemType.Avatar, "avatar_8"));
        service.RemoveNewItem(ItemType.Rune);
        // Nothing is left to remove this time: three calls follow the subscription, yet changes
        // must be 2.
        service.RemoveNewItem(ItemType.Rune);
        Assert.Equal((0, 2), (service.HaveNewItem(ItemType.Rune), changes));
    }

    private static NotificationView Put(string name)
    {
        var badge = Templates.Load("Badges/" + name)!.Copy(null);
        badge.Active = true;
        return badge.Get<NotificationView>()!;
    }

    private static void SetItems(params (string Id, int Quantity)[] items) =>
        Set<UserItemsData, UserItem>(items.Select(item => new UserItem { itemID = item.Id, quantity = item.Quantity }));

    /// <summary>
    /// Puts a fresh state under the reducer's name, so items missing from the list are gone and not
    /// kept from the call before.
    /// </summary>
    private static void Set<TState, T>(IEnumerable<T> items)
        where TState : UserResponseData<T>, new()
        where T : class, IUserData
    {
        var state = new TState();
        state.SetItems(items.ToList());
        GameServerAPI.Store.SetState(TheReducer<TState>.StateName, state, notify: true);
    }
}
