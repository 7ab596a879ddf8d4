/*
 * Drives a running client against a real server while answers are lost, late or cut off, and
 * checks that the client still ends up with what the server holds. The large test sends a table of
 * requests, writes the client's state down with Shown, loads everything anew and compares the two
 * texts. The smaller tests set a trouble, act, clear the trouble and step frames until the client
 * has caught up by itself. The server and its Troubles are shared by the tests of the class, so a
 * trouble has to be gone before the next test starts.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Core;
using Engine;
using Home.Rewards;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Mobu.Tests.Net;

/// <summary>The server does what the player wants, and nobody hears of it.</summary>
public sealed class LostAnswerTests(RealServerHouse house) : IClassFixture<RealServerHouse>, IDisposable
{
    /// <summary>
    /// Filled by the handler that the large test registers, emptied by LoadAnew before it asks
    /// again, and read by Shown like the other lists.
    /// </summary>
    private List<string> blocked = [];

    /// <summary>
    /// xUnit makes a new instance for a test and disposes it afterwards, but the house and the
    /// static locator live on. Without this, a trouble or a check-in system would reach into the
    /// next test.
    /// </summary>
    public void Dispose()
    {
        house.Server.Troubles.Clear();
        Locator<MobuCheckinSystem>.Set(null!);
    }

    /// <summary>
    /// For a row, three texts are compared: the state before the request, the state the client
    /// reached without the answer, and the state after a full reload. The second must equal the
    /// third, and the third must differ from the first, or the row has proved nothing.
    /// </summary>
    [Fact]
    public void Whatever_the_player_changed_he_sees_it_also_when_the_answer_is_lost()
    {
        using var client = EnterWithPlenty();
        var (api, data) = (Locators.GameAPIService, Locators.DataSystem);
        var ann = client.Wait(Visitor.Guest(house.Server, "Ann"));
        // Made before LoadAnew, so that the reload brings it into the lists that the helpers below
        // search.
        client.Wait(api.CreateMobu(CreatureTests.Genes("plant-02 plant-04 plant-06 plant-08 beast-02 beast-04", skin: 1, bodySkin: 1)));
        // The screen of blocked players keeps the list.
        GameServerAPI.RegisterActionResponsedEvent(action => blocked = action.Type == FluxActions.Type.GetBlockedUsers && action.IsSucceed
            ? [.. JObject.Parse(action.response)["_items"]!.Select(player => $"{player["blockedID"]}")] : blocked);
        // The helpers and the choice of the rune need loaded lists, and the handler must be
        // registered by now to hear the answer about blocked players.
        LoadAnew(client);

        var rune = data.Get<RuneInfos>().First(rune => rune.CanUpgrade() && rune.seasonId < 0);
        // These helpers search when a row is sent, not when the table is built, because LoadAnew
        // empties and refills the lists between rows.
        MobuData Starter() => GameServerAPI.MobusData.Items.First(mobu => mobu.IsStarter());
        MobuData Collectible() => GameServerAPI.MobusData.Items.First(mobu => mobu.IsKavri());
        // Takes the team with the highest id. If a new team gets the next id, the rows that change
        // and delete a team work on the one that was just created.
        TeamData Team() => GameServerAPI.TeamsState.Items.OrderBy(team => team.id).Last().Copy();
        string Friend(FriendStatus status) => GameServerAPI.FriendsState.Items.First(friend => friend.friendStatus == status).friendId;
        // Throws when no day has the wanted state. EnterWithPlenty makes the player three days
        // older so that there are missed days to find.
        UserDailyEventDetail Day(DailyRewardState state) => GameServerAPI.DailyEventData.userDailyEventDatas["login_week"].items.First(day => day.status == state);

        (string Name, string Lost, Func<object> Send)[] rows =
        [
            ("a profile", "/profiles", () => FluxActions.CreateProfile("Rookie")),
            ("a name", "/profiles", () => FluxActions.UpdateName("Champion")),
            ("a portrait", "/profiles", () => FluxActions.UpdateAvatar("3;1")),
            ("a favourite", "/settings", () =>
            {
                // The mark is set on the client first, inside the row, so that the text taken
                // before the row does not have it yet.
                ClientData.CommonData.MarkFavoriteMobu(1, true);
                return FluxActions.SetClientData(GameServerAPI.ClientData);
            }),
            ("crafted essences", "/craft", () => FluxActions.CraftItem("selection_class_material_01", 5)),
            ("crafted runes", "/craft", () => FluxActions.CraftRuneCharm("craft_simple", 10, [])),
            ("runes taken apart", "/disenchant", () => FluxActions.Disenchant([], new() { [rune.itemId] = 5 })),
            ("a better rune", "/runes/", () => api.MassUpgradeRune([[new() { itemID = rune.itemId, quantity = rune.GetUpgradeInfo().copyRequired }]])),
            ("an opened pack", "/claim-random-pack", () => FluxActions.ClaimRandomPack("pack_rune_rare", 5)),
            ("a chosen gift", "/claim-selection-pack", () => FluxActions.ClaimSelectionPack("selection_class_material_01", [("essence_bird", 2)])),
            ("exchanged scrap", "/convert-items", () => FluxActions.ConvertItem("scrap", 20, "convert_scrap", "convert_scrap", [])),
            ("a lit blessing", "/consume-potion", () => FluxActions.ConsumePotion("booster_coins", 1, null, null)),
            ("a creature's treat", "/consume-potion", () => FluxActions.ConsumePotion("mxp_potion_small", 1, Collectible().id, "kavri")),
            ("a bought creature", "/products", () => FluxActions.BuyProduct("tovrens_minishop", "mini_shop_mobu", "piper", 1)),
            ("finds", "/claim-afk-reward", () => FluxActions.ClaimAfkReward()),
            ("a read letter", "/mails", () => FluxActions.ReadMails([GameServerAPI.UserMails.Items.First(mail => !mail.isRead).id])),
            ("a letter's gift", "/mails/rewards", () => FluxActions.ClaimMails([GameServerAPI.UserMails.Items.First(mail => mail.claimable).id])),
            ("a level's reward", "/levels/reward", () => FluxActions.ClaimUserLevelRewards(2)),
            ("today's gift", "/rewards", () => FluxActions.ClaimDailyReward(Day(DailyRewardState.Claimable).id, "login_week")),
            ("a missed gift", "/reclaim", () => FluxActions.ReclaimDailyReward(Day(DailyRewardState.Missed).date, "login_week")),
            ("a check-in", "/mobu-checkins", () => api.MobuCheckin(Starter().id, "starter", "Starter", 1)),
            ("a missed check-in", "/reclaim-mobu-checkin", () => api.ReclaimMobuCheckin(Starter().id, "starter", "Starter", 1, Time.UtcNow.Date.AddDays(-1))),
            ("all missed check-ins", "/reclaim-all", () => api.ReclaimAllMobuCheckin(Starter().id, "starter", "Starter", 1)),
            ("rank rewards", "/claim-all", () => api.ClaimRankRewards()),
            ("the gauntlet", "/gauntlet", () => FluxActions.StartGauntletSession(Team().id)),
            ("an adventure that was given up", "/delete-current-session", () => FluxActions.AbandonPVE()),
            .. Enum.GetValues<PartType>().Take(6).Select(part => ($"a grown {part}", "/starter-mobus", (Func<object>)(() => FluxActions.UpgradePartMobu((int)Starter().id, part)))),
            ("an awakened creature", "/starter-mobus", () => FluxActions.AwakenMobu((int)Starter().id)),
            ("a reward for growth", "/claim-upgrade-milestone", () => FluxActions.ClaimMilestoneMobu((int)Starter().id)),
            ("a changed part", "/upgrade", () => api.MorphPart(new() { mobuData = Collectible(), morphTicket = "ticket_morph", toPart = new() { @class = MobuClass.Bird, type = PartType.Eyes, index = 4, value = 4, stage = 1 } })),
            ("a changed body", "/upgrade-body", () => api.MorphBody(new() { mobuData = Collectible(), morphTicket = "ticket_morph", toClass = MobuClass.Mech })),
            ("a worn rune", "/configs", () => FluxActions.UpsertMobuConfig(Starter().PackedId, new(Starter()) { runes = [rune.itemId] })),
            ("a quest", "/claim-quest-reward", () => api.ClaimMissionReward("daily", "daily_4")),
            ("all quests", "/claim-quest-reward", () => api.ClaimAllMissionReward("daily")),
            ("all quests of the week", "/claim-quest-reward", () => api.ClaimAllMissionReward("weekly")),
            ("a chest", "/claim-milestone-reward", () => api.ClaimMissionMilestoneReward("daily", 30)),
            ("all chests", "/claim-milestone-reward", () => api.ClaimAllMissionMilestoneReward("weekly")),
            ("a team", "/teams", () => FluxActions.CreateTeam(new() { name = "Two", fighters = Team().fighters })),
            ("a changed team", "/teams", () => FluxActions.UpdateTeam(new() { id = Team().id, name = "Second", fighters = Team().fighters[..2] })),
            ("a deleted team", "/teams", () => FluxActions.DeleteTeam(Team().id)),
            ("an accepted friend", "/friends", () => FluxActions.AccceptFriend(Friend(FriendStatus.Pending))),
            ("a friend no more", "/friends", () => FluxActions.Unfriend(Friend(FriendStatus.Accepted))),
            ("a rejected wish", "/friends", () => FluxActions.RejectFriend(Friend(FriendStatus.Pending))),
            ("all rejected wishes", "/friends", () => FluxActions.RejectAllFriendRequests()),
            ("a wish for a friend", "/friends", () => FluxActions.AddFriend(ann.ID)),
            ("a blocked player", "/friends", () => FluxActions.BlockUser(ann.ID)),
            ("an unblocked player", "/friends", () => FluxActions.UnblockUser(ann.ID)),
            ("a player with an address", "/link-with", () => FluxActions.AnonymousLinkEmail("Champion", "champion@example.com", "Lantern1!")),
        ];
        // Faults are gathered instead of asserted at once, so that one run names all the rows that
        // went wrong.
        List<string> faults = [];
        // The rows run in this order on one player and build on each other: a player is blocked
        // before he is unblocked, and a team is created before it is changed and deleted. Moving a
        // row can leave a later one with nothing to do.
        foreach (var (name, lost, send) in rows)
        {
            // Both are taken before the request goes out. The count is the mark against which the
            // wait below sees that this request, and not one from an earlier row, has reached the
            // server.
            var (before, answered) = (Shown(), client.Count(lost));
            house.Server.Troubles.LoseAnswers(lost);
            var request = send();
            // Calls of the newer service have already started and return a Task. A FluxAction is
            // just a description of a request, so it has to be dispatched here.
            var end = request as Task ?? GameServerAPI.DispatchAsync((FluxAction)request);
            // What the client asks next is answered.
            SpinWait.SpinUntil(() => client.Count(lost) > answered, TimeSpan.FromSeconds(5));
            // Cleared before the wait for the end, because the client may have to ask the server
            // for its belongings before the request can finish.
            house.Server.Troubles.Clear();
            client.Wait(end);
            // Result can be read without blocking since the wait is over. An action that touches
            // belongings must not end with any error but AnswerLost, as another one would invite
            // the player to repeat what has already happened. Tasks with other results are not
            // judged here.
            if (end is Task<FluxAction> { Result: { changes: not Belongings.None, error.errorStatus: not ErrorMessage.AnswerLost } })
            {
                faults.Add($"{name}: the player reads that he should try again");
            }
            // Has to be written down before LoadAnew, which wipes the very state that is being
            // tested. What is read after the reload stands for the truth of the server.
            var shown = Shown();
            LoadAnew(client);
            var held = Shown();
            // The server did not change anything, so equal texts would be no evidence that the
            // client had caught up.
            if (held == before)
            {
                faults.Add($"{name}: nothing happened");
            }
            else if (shown != held)
            {
                // Names the differing lines in both directions. If the client shows lines A and B
                // and the server holds A and C, the fault reads "B instead of C".
                faults.Add($"{name}: {Extra(shown, held)} instead of {Extra(held, shown)}");
            }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));

        // Shown writes one line for a kind of belongings, so the difference by lines leaves out
        // the kinds that agree.
        static string Extra(string text, string other) => string.Join('\n', text.Split('\n').Except(other.Split('\n')));
    }

    /// <summary>
    /// An answer is held back until a later purchase has been paid, so it carries an amount of gold
    /// from before that purchase. Applying it as it stands would give the player his 500 gold back.
    /// </summary>
    [Fact]
    public void An_answer_that_was_overtaken_by_a_purchase_undoes_nothing()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var gold = GameServerAPI.UserItems.GetQuantity("gold");
        // The first round delays a plain list of items, which costs nothing. The second delays a
        // purchase for 200, so two payments cross each other.
        foreach (var (path, late, price) in new[] { ("/me/items", FluxActions.GetUserItems(), 0), ("/mini_shop_daily/", Shards, 200) })
        {
            // Half a second leaves room for the short sleep and the purchase below to come before
            // the late answer.
            house.Server.Troubles.DelayAnswers(path, TimeSpan.FromSeconds(.5));
            var overtaken = GameServerAPI.DispatchAsync(late);
            // By then the server knows what it will say.
            Thread.Sleep(100);
            client.Do(FluxActions.BuyProduct("tovrens_minishop", "mini_shop_rune_charm", "rune_common", 1));
            client.Wait(overtaken);
            client.Settle();
            // The first round takes 500 and the second 500 + 200, so 1200 are gone at the end. The
            // sum runs on across the rounds because the player stays the same.
            gold -= 500 + price;
            Assert.Equal(gold, GameServerAPI.UserItems.GetQuantity("gold"));
        }
    }

    /// <summary>
    /// While the outcome of a purchase is unknown, the client refuses the next one by itself. It
    /// opens the shop again once it has learnt what the player owns.
    /// </summary>
    [Fact]
    public void Nobody_pays_twice_while_he_cannot_see_whether_he_has_paid()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var gold = GameServerAPI.UserItems.GetQuantity("gold");
        LosePurchase(client);
        // The server has taken 200 by now, but the client cannot know it and still shows the old
        // amount.
        Assert.Equal(gold, GameServerAPI.UserItems.GetQuantity("gold"));
        Assert.False(client.Send(Shards).IsSucceed);
        house.Server.Troubles.Clear();
        // The test asks for nothing here. Stepping frames is enough for the client to fetch the
        // items and find the 200 missing.
        Frames.RunUntil(client.Host, () => GameServerAPI.UserItems.GetQuantity("gold") == gold - 200);
        client.Do(Shards);
        // Two purchases at 200 make 400. Two POSTs for three attempts show that the refused one
        // did not leave the client.
        Assert.Equal((gold - 400, 2), (GameServerAPI.UserItems.GetQuantity("gold"), client.Count("POST")));
    }

    [Fact]
    public void Who_hears_of_a_failure_sees_what_came_of_it()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var isSeen = false;
        // The count is taken at the moment of the signal. Taken after the wait, it could not tell
        // whether the items were asked for before or after the player heard of the failure.
        SignalHub.On<RequestRefused>(BelongingsKeeper.instance, _ => isSeen = client.Count("/me/items") > 0);
        house.Server.Troubles.LoseAnswers("/claim-quest-reward");
        client.Wait(Locators.GameAPIService.ClaimAllMissionReward("daily"));
        Assert.True(isSeen);
    }

    /// <summary>
    /// The server grows the creature, but neither the answer nor the list of starters gets through.
    /// The grown part can therefore appear on the client just through a later fetch of that list.
    /// </summary>
    [Fact]
    public void A_creature_that_grew_is_asked_for_until_its_own_list_has_come()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        client.Do(FluxActions.UnlockAllItemsForTest());
        house.Server.Troubles.LoseAnswers("/starter-mobus");
        // Matches the query of the list, whereas the trouble above matches the path of the
        // upgrade. With the first alone, the client could repair its copy at once.
        house.Server.Troubles.Cut("mobuType=starter");
        Assert.False(client.Send(FluxActions.UpgradePartMobu(1, PartType.Eyes)).IsSucceed);
        house.Server.Troubles.Clear();
        Frames.RunUntil(client.Host, () => GameServerAPI.MobusData.Items.First(mobu => mobu.IsStarter() && mobu.id == 1).parts.Exists(part => part.stage == 1));
    }

    [Fact]
    public void What_a_battle_brought_is_asked_for_until_it_has_come()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var gold = GameServerAPI.UserItems.GetQuantity("gold");
        // Spoils the client's copy by hand, so that the old amount can come back from the server
        // alone. The true amount was read one line earlier.
        GameServerAPI.UserItems.Items.First(item => item.itemID == "gold").quantity = 0;
        house.Server.Troubles.Cut("/me/items");
        client.Wait(UserDataReducer.FetchAllItemsAndMonitor());
        house.Server.Troubles.Clear();
        Frames.RunUntil(client.Host, () => GameServerAPI.UserItems.GetQuantity("gold") == gold);
    }

    /// <summary>
    /// Five jobs meet a dead path apiece and must complete all the same, so that the start is not
    /// held up. What they missed is fetched later without another call from the test.
    /// </summary>
    [Fact]
    public void What_the_start_could_not_load_comes_by_itself_later()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        HttpConstants.Current.common.enableBlessings = true;
        string[] paths = ["/missions", "/blessings", "/mobu-checkins", "/levels/reward", "/leaderboards"];
        Array.ForEach(paths, house.Server.Troubles.Cut);
        Job[] jobs = [new GetMissionListJob(), new LoadBlessingData(), new InitMobuCheckinJob(), new LoadUserLevelRewardsJob(), new FetchStartUserData()];
        Array.ForEach(jobs, job => job.Start());
        // The troubles stay until the jobs have completed. Cleared earlier, a first try could
        // succeed and the later fetch would go untested.
        Frames.RunUntil(client.Host, () => Array.TrueForAll(jobs, job => job.State == JobState.Completed));
        house.Server.Troubles.Clear();
        var data = Locators.DataSystem;
        Frames.RunUntil(client.Host, () => data.Get<UserMissionData>().Count > 0 && data.Get<BlessingInfos>().Any() && Locator<MobuCheckinSystem>.Instance.EventIds.Count > 0
            && GameServerAPI.UserLevelRewards.count > 0 && data.Get<UserRankData>().yourRank != null);
    }

    /// <summary>
    /// The job starts in the callback of Logout, so its failure belongs to nobody. The keeper must
    /// still count the missions as known, or it would keep asking for a player who has left.
    /// </summary>
    [Fact]
    public void What_fails_after_a_logout_is_not_asked_for_again()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        house.Server.Troubles.Cut("/missions");
        var job = new GetMissionListJob();
        GameServerAPI.instance.Logout(job.Start);
        Frames.RunUntil(client.Host, () => job.State == JobState.Completed);
        house.Server.Troubles.Clear();
        Assert.True(BelongingsKeeper.instance.Knows(Belongings.Missions));
    }

    /// <summary>
    /// The first player leaves with an unsettled purchase. That must not block the shop for the
    /// next one, whose first purchase has to go through and cost him 200.
    /// </summary>
    [Fact]
    public void Who_logs_in_next_can_pay_at_once()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        LosePurchase(client);
        house.Server.Troubles.Clear();
        GameServerAPI.instance.Logout();
        client.Settle();
        client.LogIn("Next").LoadGame();
        var gold = GameServerAPI.UserItems.GetQuantity("gold");
        client.Do(Shards);
        Assert.Equal(gold - 200, GameServerAPI.UserItems.GetQuantity("gold"));
    }

    /// <summary>
    /// Builds a new action on each read, so a request that has been sent is not sent a second time.
    /// The tests here count on a price of 200.
    /// </summary>
    private static FluxAction Shards => FluxActions.BuyProduct("tovrens_minishop", "mini_shop_daily", "daily_moonshard", 1);

    /// <summary>The purchase is made, and then there is no network.</summary>
    private void LosePurchase(RunningClient client)
    {
        // Both troubles are needed: the first hides the outcome of the purchase, the second keeps
        // the client from looking it up among its items. They stay on, and the caller clears them.
        house.Server.Troubles.LoseAnswers("/products");
        house.Server.Troubles.Cut("/me/items");
        Assert.False(client.Send(Shards).IsSucceed);
    }

    /// <summary>A guest without a profile, who has been here for some days.</summary>
    private RunningClient EnterWithPlenty()
    {
        // Outlives the first client, so that the second can open the same folder and go on as the
        // same player without a login.
        string folder;
        using (var client = new RunningClient(house.Server))
        {
            folder = client.Folder;
            client.Do(FluxActions.LoginAnonymous());
            // Registers the address that the last row of the table links the guest with. The code
            // for the second step is mailed by the first, so the order is fixed.
            client.Do(FluxActions.RegisterStep1("champion@example.com", "Lantern1!"));
            client.Do(FluxActions.RegisterStep2("champion@example.com", house.MailedCode()));
            client.LoadGame();
            // The world is edited inside the restart, so that the server comes up with the changed
            // file. LoadGame has to come first, because the item table is read below.
            client.Wait(house.Restart(() =>
            {
                var world = JObject.Parse(File.ReadAllText(house.WorldFile));
                var player = world["players"]![GameServerAPI.LoginState.userID]!;
                player["vstar"] = 100;
                // An adventure under way, for the row that gives one up.
                player["roguelike"] = JObject.FromObject(new { level = 1, fighters = new[] { new { id = 1, mobuType = "starter" } } });
                // Three days, or 259200 seconds, earlier. The rows for missed gifts and missed
                // check-ins need days that have passed.
                player["createdAt"] = (long)player["createdAt"]! - 3 * 24 * 60 * 60;
                // Six hours, or 21600 seconds, earlier, so that there are finds to claim.
                player["lastClaimedAfk"] = (long)player["lastClaimedAfk"]! - 6 * 60 * 60;
                // Enough of everything for the rows that craft, convert, open and upgrade.
                // Creatures are left out, since they are more than a quantity.
                foreach (var item in Locators.DataSystem.Get<ItemInfos>().Where(item => item.category != ItemCategory.Mobu))
                {
                    player["items"]![item.id] = 9000;
                }
                // Two friendships are turned into open requests, because accepting one uses it up
                // and the row that rejects one needs another.
                foreach (var friendship in world["friendships"]!.Where(entry => $"{entry}".Contains(GameServerAPI.LoginState.userID)).Take(2))
                {
                    friendship["friendStatus"] = $"{FriendStatus.Pending}";
                }
                File.WriteAllText(house.WorldFile, world.ToString());
            }));
        }
        return new RunningClient(house.Server, folder).LoadGame();
    }

    /// <summary>
    /// Empties the client's copy and fetches all of it again. The emptying comes first, so that a
    /// leftover cannot pass for something the server has sent.
    /// </summary>
    private void LoadAnew(RunningClient client)
    {
        GameServerAPI.instance.ClearAfterLoginStates();
        // These three and the check-in system live outside the states that the call above clears,
        // so they are replaced one by one.
        Locators.DataSystem.Set(new UserMissionData());
        Locators.DataSystem.Set(new UserRankRewardData());
        Locators.DataSystem.Set(new UserBlessingData());
        Locator<MobuCheckinSystem>.Set(new());
        var api = Locators.GameAPIService;
        blocked = [];
        // Whatever Shown reads must be fetched here. A kind that is missing would look empty after
        // the reload and be reported as a difference.
        client.Wait(Task.WhenAll(
            GameServerAPI.DispatchListAsync(
                FluxActions.RefreshToken(), FluxActions.GetMyProfile(), FluxActions.GetClientData(), FluxActions.GetMails(), FluxActions.GetFriends(), FluxActions.GetBlockedUsers(), FluxActions.GetPlayerStats(),
                FluxActions.GetCraftingStats(), FluxActions.GetUserLevelRewards(), FluxActions.GetUserDailyReward("login_week")),
            FluxActions.GetAllTeams(), FluxActions.GetAllUserItems(), MobusLoader.LoadAll(),
            api.GetMissions(), api.GetRankRewards(), api.GetUserBlessingData(), api.GetMobuCheckin(1)));
    }

    /// <summary>
    /// Writes the belongings as text, one line for a kind, so that two states can be compared with
    /// a plain equality. Items with quantity 0 and configurations without anything worn are left
    /// out, so a used-up entry and a missing one count as the same.
    /// </summary>
    private string Shown()
    {
        var data = Locators.DataSystem;
        var (profile, stats) = (GameServerAPI.ProfileState, GameServerAPI.PlayerStats);
        return string.Join('\n',
            All(GameServerAPI.UserItems.Items.Where(item => item.quantity > 0), item => new { item.itemID, item.quantity }),
            All(GameServerAPI.MobusData.Items, mobu => new { mobu.PackedId, mobu.@class, mobu.genes, mobu.genesMetamorph, mobu.stats, mobu.xp }),
            All(GameServerAPI.MobuConfigs.Items.Where(config => config.WearsAnything()), config => new { config.packedId, config.runes, config.charmPoints }),
            All(GameServerAPI.TeamsState.Items, team => new { team.id, team.name, fighters = team.fighters.Select(member => new { member.position, member.PackedId, member.genes, member.genesMetamorph }) }),
            All(GameServerAPI.UserMails.Items, mail => new { mail.id, mail.isRead, mail.isClaimed }),
            All(GameServerAPI.FriendsState.Items, friend => new { friend.friendId, friend.friendStatus, friend.isMyRequest }),
            All(blocked, player => player),
            All([profile], _ => new { profile.name, profile.avatar, profile.timesOfNameChanged, profile.rank, profile.tier, GameServerAPI.LoginState.payload.isGuest }),
            All([stats], _ => new { stats.lastClaimedAfk, stats.stamina.remaining, stats.gauntletData, stats.pveBattleStats }),
            All(GameServerAPI.UserLevelRewards.Items, reward => new { reward.level, reward.isClaimed }),
            All(GameServerAPI.DailyEventData.userDailyEventDatas, entry => new { entry.Key, days = entry.Value.items.Select(day => new { day.id, day.status }) }),
            All(Locator<MobuCheckinSystem>.Instance.GetEventData(1), day => new { day.dateTimestamp, day.isClaimed }),
            // How far a quest has come is told by the push service.
            All(data.Get<UserMissionData>(), mission => new { mission.id, mission.point, quests = mission.quests.Where(quest => quest.isClaimed).Select(quest => quest.questID).Order(), mission.milestones }),
            All(data.Get<UserRankRewardData>(), reward => reward),
            All(data.Get<UserBlessingData>(), blessing => new { blessing.blessingID, blessing.stack }),
            All(GameServerAPI.CraftingStats.pities, pity => pity),
            All(ClientData.CommonData.favMobus, favourite => favourite));

        // Sorting the written records makes the order in which the lists arrived irrelevant. An
        // empty list still gives its own empty line.
        static string All<T>(IEnumerable<T> records, Func<T, object> tell) => string.Join(' ', records.Select(record => Json.Plain.Write(tell(record))).Order(StringComparer.Ordinal));
    }
}
