/*
 * Plays a player's actions through a running client on a real server and checks that the client's
 * copy of settings, creatures, items and profiles follows. Many tests act, then fetch the same
 * state again, so that the server's word and not the client's guess is compared. Others set a
 * trouble on the shared server and check that loading ends or can be repeated. This class has no
 * Dispose, so the tests clear their troubles themselves.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using System.Threading.Tasks;
using Core;
using Engine;
using Mobu.Pack;
using Mobu.Tests.Tables;
using UIManagement;
using UIManagement.Helper;
using Xunit;

namespace Mobu.Tests.Net;

/// <summary>What a player does with the real server, and how the client's copy of it follows.</summary>
public sealed class PlayerTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    /// <summary>
    /// Three checks run with one change between them, and one POST goes out. The first finds
    /// nothing new, the second sends, and the third must see that the settings have been stored.
    /// </summary>
    [Fact]
    public void Settings_are_sent_only_when_something_has_changed()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        ClientData.CheckSave();
        ClientData.CommonData.cardFilterParam.classes = [MobuClass.Bird];
        ClientData.CheckSave();
        client.Settle();
        ClientData.CheckSave();
        // Replaces the client's settings with the server's, so that the filter found below has
        // really been stored.
        client.Do(FluxActions.GetClientData());
        Assert.Equal((MobuClass.Bird, 1), (ClientData.CommonData.cardFilterParam.classes.Single(), client.Count("POST")));
        Assert.Equal(GameServerAPI.TeamsState.Items[0].id, ClientData.CommonData.GetActiveTeamId());

        // A screen that closes while the player logs out has nothing to save any more.
        GameServerAPI.instance.ClearAfterLoginStates();
        ClientData.CheckSave();
        client.Settle();
        Assert.Equal(1, client.Count("POST"));
    }

    /// <summary>
    /// The second choice is made while the first is still on its way. The answer to the first must
    /// not wipe it out, and it has to be sent although no further check is called for it.
    /// </summary>
    [Fact]
    public void What_is_chosen_while_older_choices_are_on_their_way_is_kept_and_sent()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        // Slow enough for the next choice to fall between the request and its answer.
        house.Server.Troubles.Slow("/me/settings", TimeSpan.FromMilliseconds(100));
        ClientData.CommonData.MarkFavoriteMobu(1, true);
        ClientData.CheckSave();
        ClientData.CommonData.MarkFavoriteMobu(2, true);
        client.Settle();
        Assert.Equal([1, 2], ClientData.CommonData.favMobus);
        client.Do(FluxActions.GetClientData());
        Assert.Equal([1, 2], ClientData.CommonData.favMobus);

        // Who takes a choice back is as he was before, and the server must hear of it all the same.
        ClientData.CommonData.MarkFavoriteMobu(2, false);
        ClientData.CheckSave();
        ClientData.CommonData.MarkFavoriteMobu(2, true);
        // The choices now equal what the server last confirmed, but the save before this one,
        // which removes 2, may still be under way. Comparing with the confirmed state alone would
        // skip this save and lose the 2.
        ClientData.CheckSave();
        client.Settle();
        house.Server.Troubles.Clear();
        client.Do(FluxActions.GetClientData());
        Assert.Equal([1, 2], ClientData.CommonData.favMobus);
    }

    /// <summary>
    /// Three saves fail one after another, which makes 3 POSTs. The client then repeats them as
    /// one, the fourth, and the fifth gets through with all three marks.
    /// </summary>
    [Fact]
    public void Settings_that_did_not_arrive_are_sent_again_together()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        house.Server.Troubles.Fail("/me/settings");
        for (var id = 1; id <= 3; id++)
        {
            ClientData.CommonData.MarkFavoriteMobu(id, true);
            ClientData.CheckSave();
            client.Settle();
        }
        Frames.RunUntil(client.Host, () => client.Count("POST") > 3);
        // Gives further retries time to show up. If the client repeated the failed saves singly,
        // the count would pass 4 here.
        client.Host.Step(1);
        client.Settle();
        Assert.Equal(4, client.Count("POST"));
        house.Server.Troubles.Clear();
        Frames.RunUntil(client.Host, () => client.Count("POST") > 4);
        client.Do(FluxActions.GetClientData());
        Assert.Equal([1, 2, 3], ClientData.CommonData.favMobus);
    }

    /// <summary>
    /// The server decides what a creature wears: an item the player does not own is refused, and
    /// the client's copy must stay as it was.
    /// </summary>
    [Fact]
    public void Creatures_wear_what_the_server_agrees_to()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var (mobu, rune, charm) = (GameServerAPI.MobusData.Items[0], Locators.DataSystem.Get<RuneInfos>().First(), Locators.DataSystem.Get<CharmInfos>().First(charm => charm.@class == MobuClass.None));
        // The creature in the list and the one in the team must give the same Id, as
        // configurations are looked up by it.
        Assert.Equal(mobu.Id, GameServerAPI.TeamsState.Items[0].fighters.First(fighter => fighter.id == mobu.id).Id);
        // The rune has not been unlocked yet, so the server says no. After the next line the same
        // call succeeds.
        Assert.False(client.Wait(Locators.GameAPIService.EquipRune(mobu, rune)));
        client.Do(FluxActions.UnlockListItemsForTest([rune.itemId, charm.itemId], 1));
        Assert.True(client.Wait(Locators.GameAPIService.EquipRune(mobu, rune)));
        Assert.True(client.Wait(Locators.GameAPIService.EquipCharm(mobu, charm, PartType.Eyes)));
        // Fetched again, so that the rune and the charm below come from the server and not from
        // what the client noted itself.
        client.Do(FluxActions.GetMyMobuConfigs());
        var config = GameServerAPI.MobuConfigs.Find(mobu.Id);
        Assert.Equal((rune.itemId, charm), (config.runes.Single(), config.GetCharmOfPart(PartType.Eyes)));
        // This rune was not unlocked. The refusal must leave the earlier rune in place and not
        // clear the slot.
        Assert.False(client.Wait(Locators.GameAPIService.EquipRune(mobu, Locators.DataSystem.Get<RuneInfos>().Last())));
        Assert.Equal(rune.itemId, GameServerAPI.MobuConfigs.Find(mobu.Id).runes.Single());
        client.Wait(Locators.GameAPIService.UnequipAllRuneCharm(mobu));
        client.Do(FluxActions.GetMyMobuConfig(mobu.Id));
        Assert.Equal((0, 0), (GameServerAPI.MobuConfigs.Find(mobu.Id).runes.Count, GameServerAPI.MobuConfigs.Find(mobu.Id).charmPoints.Count));
    }

    /// <summary>
    /// The borrower first changes the creature himself, and no warning may follow. Then the
    /// server's list is made to lack his rune, which looks like a change by the owner and must give
    /// one warning.
    /// </summary>
    [Fact]
    public void Who_borrows_a_creature_is_told_what_its_owner_changes_but_not_what_he_does_himself()
    {
        using var client = new RunningClient(house.Server);
        client.Do(FluxActions.RegisterStep1("scholar+rune@example.com", "Lantern1!"));
        client.Do(FluxActions.RegisterStep2("scholar+rune@example.com", house.MailedCode()));
        client.Do(FluxActions.LoginByEmail("scholar+rune@example.com", "Lantern1!"));
        client.Do(FluxActions.CreateProfile("Di"));
        client.LoadGame();
        var mobu = GameServerAPI.MobusData.Items.First(mobu => mobu.IsDelegated());
        var rune = Locators.DataSystem.Get<RuneInfos>().First(rune => rune.@class == MobuClass.None && rune.seasonId < 0);
        // Provides the rune to wear and the ticket that the change of the part uses up.
        client.Do(FluxActions.UnlockAllItemsForTest());
        Assert.True(client.Wait(Locators.GameAPIService.EquipRune(mobu, rune)));
        var eyes = new Part { @class = MobuClass.Bird, type = PartType.Eyes, index = 4, value = 4, stage = 1 };
        Assert.True(client.Wait(Locators.GameAPIService.MorphPart(new() { mobuData = mobu, toPart = eyes, morphTicket = "ticket_morph" })).parsedData.success);
        client.Wait(MobusLoader.LoadAll());
        Assert.Empty(ClientData.Delegation.GetWarningButNotNotifyMobus());

        // A list that could not be loaded says nothing about the creature, so it must not be taken
        // for a change.
        house.Server.Troubles.Fail("fighters/configs");
        client.Wait(MobusLoader.LoadAll());
        house.Server.Troubles.Clear();
        Assert.Empty(ClientData.Delegation.GetWarningButNotNotifyMobus());

        // An empty list that did arrive is different: the rune he put on is gone, and he did not
        // take it off.
        house.Server.Troubles.TalkNonsense("fighters/configs", """{"_items":[]}""");
        client.Wait(MobusLoader.LoadAll());
        house.Server.Troubles.Clear();
        Assert.Equal(mobu.Id, Assert.Single(ClientData.Delegation.GetWarningButNotNotifyMobus()).Id);

        // As home does at midnight.
        client.Wait(MobusLoader.LoadAllKavriMobus());
        Assert.True(GameServerAPI.MobusData.Find(mobu.Id).CanMorph());

        // As after a battle.
        client.Do(FluxActions.GetMyMobu(MobuType.kavri, mobu.id));
        Assert.True(GameServerAPI.MobusData.Find(mobu.Id).CanMorph());
    }

    /// <summary>
    /// Claims a letter and checks that the gain leads to jobs for the home screen, one for each of
    /// the three priorities.
    /// </summary>
    [Fact]
    public void A_gain_waits_to_be_shown_at_home()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        HomeJobPriority[] shown = [HomeJobPriority.ShowRewards, HomeJobPriority.ShowFeatureUnlock, HomeJobPriority.ShowTutorial];
        var home = new SceneObject("Home").Add<HomeJobSystem>();
        // Jobs left over from the start would make the later check pass without any gain, so they
        // are worked off first.
        client.CloseRewardsUntil(() => !shown.Any(HomeJobSystem.AnyJobWith));
        // Switched off before the claim, so that the new jobs stay in the queue and can be counted
        // there.
        home.IsEnabled = false;
        List<UserItem>? gains = null;
        client.Do(FluxActions.GetMails());
        var mail = GameServerAPI.UserMails.Items.First(mail => mail.claimable);
        UserDataReducer.FetchAndMonitor(FluxActions.ClaimMails([mail.id]), items => gains = items);
        Frames.RunUntil(client.Host, () => gains != null);
        Assert.NotEmpty(gains!);
        Assert.All(shown, priority => Assert.True(HomeJobSystem.AnyJobWith(priority)));
        client.Do(FluxActions.GetMails());
        Assert.False(GameServerAPI.UserMails.Find(mail.Id).claimable);
    }

    /// <summary>
    /// Two profiles are asked for on behalf of one row. The answer for the first must be dropped,
    /// or a reused row could show the wrong friend.
    /// </summary>
    [Fact]
    public void A_row_shows_the_player_that_it_was_given_last()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        client.Do(FluxActions.GetFriends());
        var friends = GameServerAPI.FriendsState.Items.Select(friend => friend.friendId).Take(2).ToList();
        var (row, shown) = (new SceneObject("row").Add<Label>(), new List<string>());
        friends.ForEach(friend => AddressBookStateCache.GetProfile(row, friend, profile => shown.Add(profile.userID)));
        client.Settle();
        Assert.Equal([friends[1]], shown);
    }

    /// <summary>
    /// The profile is read once at 0 points and once at 20. The second reading must not return the
    /// rank that was remembered from the first.
    /// </summary>
    [Fact]
    public void Who_reaches_a_rank_has_it_wherever_he_is_shown()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        List<string> shown = [];
        foreach (var points in (int[])[0, 20])
        {
            ProfileService.SetVstar(points);
            AddressBookStateCache.GetProfile(GameServerAPI.LoginState.userID, profile => shown.Add($"{profile.rank} {profile.tier}"));
            // Lets the answer for this round arrive before the points change again.
            client.Settle();
        }
        Assert.Equal(["Egg 4", "Egg 3"], shown);
    }

    /// <summary>
    /// Walks through calls of the newer service and checks that they fill the states which the
    /// older actions fill as well.
    /// </summary>
    [Fact]
    public void The_newer_calls_keep_the_same_states()
    {
        using var client = new RunningClient(house.Server).LogIn("Zoe").LoadGame();
        var api = Locators.GameAPIService;
        Assert.Equal("Zoe", client.Wait(api.GetMyRank()).yourRank.name);
        Assert.All(client.Wait(api.GetRankRewards()), reward => Assert.False(reward.isClaimed));
        // The text is matched against path and status, so this counts one successful request for
        // the rank rewards.
        Assert.Equal(1, client.Count("/rank-rewards 200"));
        Assert.NotEmpty(client.Wait(api.GetShopData()).parsedData.Items);
        var mission = client.Wait(api.GetMissions()).First();
        Assert.Contains(mission.quests, quest => quest.total > 0);
        Assert.NotEmpty(client.Wait(api.GetOffSeasonLeaderboard()).parsedData);
        Assert.NotNull(client.Wait(api.GetUserBlessingData()));

        var shop = client.Wait(api.GetShopData()).parsedData.Items[0];
        var products = client.Wait(api.GetShopProducts(shop.id, shop.tabs[0].id));
        Assert.All(products, product => Assert.NotEmpty(product.items));
        // A shop that does not exist gives null, not an empty list.
        Assert.Null(client.Wait(api.GetShopProducts("none", "none", 0, 1)));

        var runes = Locators.DataSystem.Get<RuneInfos>().First(rune => rune.CanUpgrade());
        var upgrade = runes.GetUpgradeInfo();
        client.Do(FluxActions.UnlockListItemsForTest([runes.itemId, .. upgrade.GetUpgradeRequiredMaterials().Select(item => item.itemID)], 500));
        // Read after the unlocking, so that the subtraction below starts from what the player
        // really has.
        var copies = GameServerAPI.UserItems.GetQuantity(runes.itemId);
        foreach (var rune in Locators.DataSystem.Get<RuneInfos>())
        {
            Locator<InventorySystem>.Instance.AddItem(new() { itemId = rune.itemId });
        }
        UserItemService.instance.checkChange = true;
        var reply = client.Wait(api.MassUpgradeRune([[new() { itemID = runes.itemId, quantity = upgrade.copyRequired }]]));
        Assert.True(reply.Success);
        Assert.True(UserItemService.instance.IsNew(reply.upgradedRuneInfos[0].rune));
        // The client has taken the used copies off without a new list of items. The fetch that
        // follows must give the same number, which shows that they were not taken off twice or too
        // early.
        Assert.Equal(copies - upgrade.copyRequired, GameServerAPI.UserItems.GetQuantity(runes.itemId));
        client.Do(FluxActions.GetUserItems([runes.itemId]));
        Assert.Equal(copies - upgrade.copyRequired, GameServerAPI.UserItems.GetQuantity(runes.itemId));
    }

    /// <summary>
    /// All calls must come to an end under a failing, a babbling and a slow service. Success is
    /// expected from the slow one alone.
    /// </summary>
    [Theory]
    [InlineData("fails")]
    [InlineData("<html>Welcome to the hotel network</html>")]
    [InlineData("is slow")]
    public void Whatever_a_service_does_the_start_goes_on(string trouble)
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        // A trouble that is not one of the two known words is itself the text the server answers
        // with.
        Action<string> begin = trouble switch
        {
            "fails" => path => house.Server.Troubles.Fail(path),
            "is slow" => path => house.Server.Troubles.Slow(path, TimeSpan.FromSeconds(.3)),
            _ => path => house.Server.Troubles.TalkNonsense(path, trouble),
        };
        begin("/game/");
        var api = Locators.GameAPIService;
        var (lists, creatures) = (GameServerAPI.DispatchListAsync(FluxActions.GetPlayerStats(), FluxActions.GetCraftingStats(), FluxActions.GetClientData()), MobusLoader.LoadAll());
        Task[] others =
        [
            api.GetMyRank(), api.GetRankRewards(), FluxActions.GetAllTeams(), FluxActions.GetAllUserItems(), api.GetShopData(), api.GetMissions(), api.GetBlessingInfos(), api.GetUserBlessingData(),
            GameServerAPI.DispatchAsync(FluxActions.GetListDailyReward()), GameServerAPI.DispatchAsync(FluxActions.GetUserLevelRewards()), api.GetMobuCheckin(7),
            api.GetMobuAccessories([1]), api.GetDelegateeMobuMorphPermission([new() { id = 1 }]),
        ];
        // The outcome of these calls is not looked at. That they end at all is what the start
        // depends on.
        client.Wait(Task.WhenAll(others));
        var isSlowOnly = trouble == "is slow";
        Assert.Equal((isSlowOnly, isSlowOnly), (client.Wait(lists), client.Wait(creatures)));
        house.Server.Troubles.Clear();
        // LoadGame had filled this list, so a count of 0 shows that a failed loading leaves it
        // empty.
        Assert.Equal(isSlowOnly, GameServerAPI.MobusData.count > 0);
    }

    /// <summary>
    /// The answers are valid JSON of the wrong shape: null entries, numbers in place of lists, and
    /// a total of 300 beside a single entry, which invites the client to ask for more pages.
    /// </summary>
    [Theory]
    [InlineData("[null]")]
    [InlineData("""{"_items":7,"_metadata":7}""")]
    [InlineData("""{"_items":[null,{}],"mobus":[null,{}],"items":[null],"userItems":[null,{}],"rankTierRewards":[null,{}]}""")]
    [InlineData("""{"_items":[{"id":"1","quests":[null],"milestones":[null],"fighters":[null],"tabs":[null]}],"_metadata":{"total":300}}""")]
    public void Answers_of_another_shape_hold_no_job_up(string answer)
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        house.Server.Troubles.TalkNonsense("/game/", answer);
        Job[] jobs =
        [
            new LoadMyTeamsJob(), new LoadUserItemsJob(), new PreloadShopDataJob(), new GetMissionListJob(), new PreloadDailyEventDataJob(),
            new LoadUserLevelRewardsJob(), new InitMobuCheckinJob(), new FetchStartUserData(), new LoadBlessingData(), new ValidateTeamsJob(),
        ];
        // The server is shared, so the false answers must be taken away even when a job hangs and
        // the wait throws.
        try
        {
            Array.ForEach(jobs, job => job.Start());
            Frames.RunUntil(client.Host, () => Array.TrueForAll(jobs, job => job.State == JobState.Completed));
            client.Wait(MobusLoader.LoadAll());
        }
        finally
        {
            house.Server.Troubles.Clear();
        }
    }

    /// <summary>
    /// Three jobs fail together, but the player should not have to confirm three times. One press
    /// must set them all going again.
    /// </summary>
    [Fact]
    public void What_failed_at_the_start_is_all_tried_again_after_one_press()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        house.Server.Troubles.Fail("/game/");
        Job[] jobs = [new LoadUserDBJob(), new LoadMyTeamsJob(), new LoadUserItemsJob()];
        Array.ForEach(jobs, job => job.Start());
        // Lets all three fail before the press, as a job that failed later would need another one.
        client.Settle();
        Frames.RunUntil(client.Host, () => UIManager.GetCurrentView() is SystemConfirmPopup);
        house.Server.Troubles.Clear();
        ((SystemConfirmPopup)UIManager.GetCurrentView()).OnOKButtonClicked();
        Frames.RunUntil(client.Host, () => Array.TrueForAll(jobs, job => job.State == JobState.Completed));
    }

    /// <summary>
    /// There is no assertion: the test passes when the wait ends in spite of the end time that
    /// cannot be parsed.
    /// </summary>
    [Fact]
    public void A_claim_ends_though_its_answer_has_a_date_that_nobody_can_read()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        house.Server.Troubles.TalkNonsense("/claim-quest-reward", """{"mission":{"id":"daily","endTime":"soon"}}""");
        client.Wait(Locators.GameAPIService.ClaimAllMissionReward("daily"));
        house.Server.Troubles.Clear();
    }

    /// <summary>
    /// The configuration has a section for android alone. The job must complete when it finds none
    /// for the system it runs on.
    /// </summary>
    [Fact]
    public void A_configuration_for_other_systems_holds_nobody_up()
    {
        using var client = new RunningClient(house.Server);
        house.Server.Troubles.TalkNonsense(".json", """{"android":{"cver":9999,"rver":9999}}""");
        var job = new CheckForceUpdateJob();
        job.Start();
        Frames.RunUntil(client.Host, () => job.State == JobState.Completed);
        house.Server.Troubles.Clear();
    }

    /// <summary>
    /// Both steps get content that can be fetched but not read, and must offer another try instead
    /// of ending or hanging.
    /// </summary>
    [Fact]
    public void A_damaged_configuration_or_archive_can_be_fetched_again()
    {
        using var client = new RunningClient(house.Server);
        // Kept to show afterwards that the second try has put a new object in its place.
        var env = HttpConstants.Current;
        // A list stands where the address should be a text, so reading fails although the JSON is
        // well formed.
        house.Server.Troubles.TalkNonsense(".json", """{"env":{"remoteUrl":[7]}}""");
        RetryAfter(house.Server.Troubles.Clear, new FetchRemoteConfigJob(required: true));
        Assert.NotSame(env, HttpConstants.Current);

        // The archive itself is packed properly and just the texts inside are cut short, so the
        // failure lies in parsing and not in unpacking.
        using var archives = new ArchiveServer { File = Archive("[7") };
        // Set after the first step, because that step has replaced the constants.
        HttpConstants.Current.remoteUrl = archives.Address;
        RetryAfter(() => archives.File = Archive("{}"), new FetchRemoteDataJob());
        Assert.NotNull(Locators.DataSystem.Get<L10NData>());

        // Both entries are supplied, so the texts are the one part that differs between the
        // damaged and the good archive.
        static byte[] Archive(string texts) => new GameDataArchive
        {
            [GameDataReader.Entry] = Encoding.UTF8.GetBytes("[]"),
            [L10NUtility.Entry] = Encoding.UTF8.GetBytes(texts),
        }.Pack(ServiceSettings.Current["content.archivePassword"]);

        // Runs a job into its failure, mends the cause and presses OK. The job must still be
        // running while the popup is open, since a completed one would let the start go on without
        // its data.
        void RetryAfter(Action mend, Job job)
        {
            job.Start();
            Frames.RunUntil(client.Host, () => UIManager.GetCurrentView() is { Active: true });
            Assert.Equal(JobState.Running, job.State);
            mend();
            // The button is found by its place in the view, so this works for whichever popup the
            // job opens.
            UIManager.GetCurrentView().Owner.Find("BG/BottomButtons/ButtonOk")!.Get<Button>()!.Click.Invoke();
            Frames.RunUntil(client.Host, () => job.State == JobState.Completed);
        }
    }
}
