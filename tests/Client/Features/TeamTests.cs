/*
 * Drives the team list, the team editor and the screens around them as a player would, with a
 * logged-in client. Each test starts with Enter, brings up a screen with Open, calls its handlers,
 * and lets time go by with Pass so that panels and requests can follow. Top checks which panel is
 * in front, and Answer closes the message that an action brought up. The server is shared by the
 * class, so teams made by one test may still be there in another; the tests compare ids and counts
 * taken at their own start.
 */
using System.Linq;
using Core;
using Engine;
using Home.RoguelikePVE;
using Mobu.Tests.Net;
using UIManagement;
using UIManagement.Helper;
using Xunit;

namespace Mobu.Tests.Features;

/// <summary>The list of teams and the editor, against the real server.</summary>
public sealed class TeamTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void A_new_team_is_put_together_saved_and_selected()
    {
        using var client = Enter();
        var list = Open<MyTeamView>(client, UINames.Home.MyTeam);
        // Kept to prove later that the list has moved on to the new team.
        var old = list.currentTeam.teamData.id;
        list.OnNewTeam();
        Pass(client);
        var editor = Top<TeamDetailView>();
        Assert.Equal([3, 2, 1], editor.panels.Select(panel => panel.data.position));

        // Saving a team without members brings up a message and sends nothing.
        editor.OnSave();
        Answer(client);
        Assert.Equal(0, client.Count("POST"));

        // The places are filled out of order on purpose; the saved members must come out by
        // falling position, 7 5 1.
        foreach (var place in new[] { 5, 1, 7 })
        {
            editor.slots[place].Clicked();
            Pass(client);
            var picker = Top<MyMobusView>();
            var choice = picker.GetViewData;
            // Whoever is already in the team must not be offered a second time.
            Assert.DoesNotContain(choice.filter.FilteredItems, creature => editor.teamData.fighters.Any(member => member.IsValid && member.PackedId == creature.PackedId));
            Assert.Equal($"{choice.filter.FilteredItems.Count(creature => creature.IsStarterUpgradable())}", picker.Owner.Find("Tools/CanGrow/Count")!.Get<Label>()!.Text);
            // Calls the picker's callback with the first creature on offer, as a choice in the
            // picker would.
            choice.onSelectMobu(picker, choice.filter.FilteredItems[0]);
            Pass(client);
        }
        // The team has its three members, so an empty place no longer opens the picker.
        editor.slots[0].Clicked();
        Assert.Same(editor, Top<TeamDetailView>());
        editor.inputTeamName.Text = " Moss ";
        editor.OnSave();
        Frames.RunUntil(client.Host, () => UIManager.GetTopView(LayerType.Sytem) is SystemMessagePopup { Active: true });
        Answer(client);

        Assert.Same(list, Top<MyTeamView>());
        var team = list.currentTeam.teamData;
        Assert.NotEqual(old, team.id);
        // The blanks around the name are kept as they were typed.
        Assert.Equal((" Moss ", "7 5 1"), (team.name, string.Join(' ', team.fighters.Select(member => member.position))));
        list.OnSelect();
        Assert.Equal(team.id, ClientData.CommonData.GetActiveTeamId());
    }

    /// <summary>
    /// One, two and three start at places 1, 2 and 8. Moving 2 to 1 swaps two members, 2 to 5 moves
    /// one to a free place, and 2 to 2 changes nothing. The panels always run from the highest
    /// place down.
    /// </summary>
    [Theory]
    [InlineData(2, 1, "three 8, one 2, two 1")]
    [InlineData(2, 5, "three 8, two 5, one 1")]
    [InlineData(2, 2, "three 8, two 2, one 1")]
    public void Members_change_places(int from, int to, string expected)
    {
        using var client = Enter();
        // A copy, so the names and places set here stay out of the shared list of teams.
        var saved = GameServerAPI.TeamsState.Items[0].Copy();
        foreach (var (member, name, position) in saved.fighters.Zip(["one", "two", "three"], [1, 2, 8]))
        {
            (member.name, member.position) = (name, position);
        }
        var editor = Open<TeamDetailView>(client, UINames.Home.TeamDetail, new TeamDetailView.ViewData { teamData = saved });
        editor.slots[from].Clicked();
        editor.slots[to].Clicked();
        Assert.Equal(from != to, editor.hasChanges);
        Assert.Equal(expected, string.Join(", ", editor.panels.Select(panel => $"{panel.data.name} {panel.data.position}")));
        // A panel and the slot at its place must hold the very same object, or a change to one
        // would not reach the other.
        Assert.All(editor.panels, panel => Assert.Same(panel.data, editor.slots[panel.data.position].data));
    }

    [Fact]
    public void A_member_changes_under_the_players_eyes_and_his_unsaved_changes_stay()
    {
        using var client = Enter();
        var editor = Open<TeamDetailView>(client, UINames.Home.TeamDetail, new TeamDetailView.ViewData { teamData = GameServerAPI.TeamsState.Items[0] });
        // Clicking the two members' slots in turn swaps them, which gives the editor a change that
        // isn't saved.
        editor.slots[editor.panels[0].data.position].Clicked();
        editor.slots[editor.panels[1].data.position].Clicked();
        // ConvertAll makes the list at once. A lazy query would be evaluated at the end and
        // compare the panels with themselves.
        var order = editor.panels.ConvertAll(panel => panel.data.PackedId);
        editor.panels[0].OnClickView();
        Pass(client);
        Top<MobuProfileView>();

        var creature = GameServerAPI.MobusData.Find(order[0]);
        creature.name = "Moss";
        // The new name is passed on to the teams and then announced, while the profile covers the
        // editor; the panel below has to take it up and keep the swap.
        GameServerAPI.TeamsState.UpdateTeamData(creature);
        GameServerAPI.DispatchStateChanged(GameServerAPI.MobusData);
        Assert.Equal((true, "Moss"), (editor.hasChanges, editor.panels[0].nameText.Text));

        // The teams may come anew at any moment.
        Top<MobuProfileView>().Hide();
        // Fetches the teams while the editor holds changes; its order must win over the one that
        // arrives.
        client.Do(FluxActions.GetMyTeams(0, 100));
        Assert.Equal((true, true), (editor.Active, editor.hasChanges));
        Assert.Equal(order, editor.panels.Select(panel => panel.data.PackedId));
    }

    [Fact]
    public void A_long_list_opens_at_the_team_in_use_and_follows_the_choice()
    {
        using var client = Enter();
        // Eight more teams make the list long enough to scroll.
        for (var i = 0; i < 8; i++)
        {
            client.Do(FluxActions.CreateTeam(GameServerAPI.TeamsState.Items[0]));
        }
        // The highest id belongs to the newest team, which stands at the end of the list. A
        // vertical position near 0 is the bottom and near 1 the top.
        ClientData.CommonData.CurrentTeam = GameServerAPI.TeamsState.Items.Max(team => team.id);
        var list = Open<MyTeamView>(client, UINames.Home.MyTeam);
        var scroll = list.currentTeam.GetAbove<ScrollRect>()!;
        Assert.InRange(scroll.VerticalPosition, 0, .1f);
        list.SelectTeam(list.Owner.GetAllBelow<HomeTeamEntry>()[0]);
        Assert.InRange(scroll.VerticalPosition, .9f, 1);

        list.SelectTeam(list.Owner.GetAllBelow<HomeTeamEntry>()[^1]);
        list.Hide();
        Open<MyTeamView>(client, UINames.Home.MyTeam);
        // The same ScrollRect is read after hiding and opening again, and it must be at the chosen
        // team once more.
        Assert.InRange(scroll.VerticalPosition, 0, .1f);
    }

    [Fact]
    public void A_team_that_a_borrowed_creature_has_left_gets_its_new_name_all_the_same()
    {
        using var client = Enter();
        var team = GameServerAPI.TeamsState.Items[0].Copy();
        // Only the copy loses a member; the stored team still has it, and the new name must reach
        // that one through the shared id.
        team.fighters.RemoveAt(1);
        var editor = Open<TeamDetailView>(client, UINames.Home.TeamDetail, new TeamDetailView.ViewData { teamData = team });
        editor.OnClickEditTeamName();
        Pass(client);
        var question = (CommonPromt)UIManager.GetTopView(LayerType.Popup);
        question.inputField.Text = "Duo";
        question.OnOK();
        client.Settle();
        Assert.Equal("Duo", GameServerAPI.TeamsState.Find(team.id).name);
    }

    [Fact]
    public void A_name_given_amid_changes_stays_when_they_are_saved()
    {
        using var client = Enter();
        var editor = Open<TeamDetailView>(client, UINames.Home.TeamDetail, new TeamDetailView.ViewData { teamData = GameServerAPI.TeamsState.Items[0] });
        editor.slots[editor.panels[0].data.position].Clicked();
        // The first member moves to place 8, so the team has unsaved changes when it is renamed.
        editor.slots[8].Clicked();
        editor.OnClickEditTeamName();
        Pass(client);
        var question = (CommonPromt)UIManager.GetTopView(LayerType.Popup);
        question.inputField.Text = "Moss";
        question.OnOK();
        client.Settle();
        Answer(client);
        // Saving the moved member must not bring the old name back.
        editor.OnSave();
        client.Settle();
        Assert.Equal("Moss", GameServerAPI.TeamsState.Find(editor.teamData.id).name);
    }

    [Fact]
    public void The_adventures_own_team_is_never_listed()
    {
        using var client = Enter();
        var count = GameServerAPI.TeamsState.count;
        new InitRoguelikeJob().Start();
        var lobby = Open<RoguelikeLobby>(client, UINames.Roguelike.RoguelikeLobby);
        house.Server.Troubles.LoseAnswers("/teams");
        lobby.OnClick_Start();
        Frames.RunUntil(client.Host, () => UIManager.GetTopView(LayerType.Sytem) is SystemMessagePopup { Active: true });
        house.Server.Troubles.Clear();
        // The lost answer gave the player a message, yet the team was made: it turns up in the
        // state once answers get through.
        Frames.RunUntil(client.Host, () => GameServerAPI.TeamsState.count > count);
        Answer(client);
        var list = Open<MyTeamView>(client, UINames.Home.MyTeam);
        // The state holds one team more than before, but the list leaves it out.
        Assert.Equal(count, list.teams.Count);

        // The next run takes it.
        lobby.OnClick_Start();
        Frames.RunUntil(client.Host, () => lobby.IsMissing());
        // Still only one more: the second start used the team that was there and made no other.
        Assert.Equal(count + 1, GameServerAPI.TeamsState.count);

        // That a run was given up, since a creature is missing, is told once.
        RoguelikeData.RoguelikeTeamData.fighters[0] = null;
        var home = new SceneObject("Home") { Active = false }.Add<HomeCentreView>();
        foreach (var told in new[] { true, false })
        {
            home.OnClick_Roguelike();
            Pass(client);
            // Without a popup the name is null and the comparison false, which is what the second
            // click expects.
            Assert.Equal(told, UIManager.GetTopView(LayerType.Popup)?.viewProperty.Name == UINames.Roguelike.RoguelikeAbandoned);
            UIManager.GetTopView(LayerType.Popup)?.Hide();
        }
    }

    [Fact]
    public void Whoever_may_not_rename_or_delete_a_team_hears_of_it()
    {
        using var client = Enter();
        var list = Open<MyTeamView>(client, UINames.Home.MyTeam);
        // Set after the list has opened, so the rename and the deletion are what fails.
        house.Server.Troubles.Fail("/teams/");
        list.OnChangeTeamName();
        Pass(client);
        ((CommonPromt)UIManager.GetTopView(LayerType.Popup)).OnOK();
        client.Settle();
        // Closes the message about the rename, so the one found at the end must come from the
        // deletion.
        Answer(client);
        list.OnDelete();
        Pass(client);
        ((SystemConfirmPopup)UIManager.GetTopView(LayerType.Sytem)).OnOKButtonClicked();
        client.Settle();
        house.Server.Troubles.Clear();
        Assert.IsType<SystemMessagePopup>(UIManager.GetTopView(LayerType.Sytem), exactMatch: false);
    }

    [Fact]
    public void Whoever_is_held_for_a_second_can_be_replaced()
    {
        using var client = Enter();
        var editor = Open<TeamDetailView>(client, UINames.Home.TeamDetail, new TeamDetailView.ViewData { teamData = GameServerAPI.TeamsState.Items[0] });
        var place = editor.slots[editor.panels[0].data.position];
        place.OnPointerDown(null!);
        place.OnPointerExit(null!);
        // One Pass is 8 * .05 = .4 seconds, so three make 1.2, longer than the hold needs. The
        // pointer left the slot at once, so nothing may open.
        Pass(client);
        Pass(client);
        Pass(client);
        Assert.Same(editor, Top<TeamDetailView>());

        place.OnPointerDown(null!);
        // After .4 seconds of holding the editor is still in front; after 1.2 the picker must have
        // opened.
        Pass(client);
        Assert.Same(editor, Top<TeamDetailView>());
        Pass(client);
        Pass(client);
        Top<MyMobusView>();
    }

    [Fact]
    public void A_team_with_a_creature_that_is_lent_out_waits()
    {
        using var client = Enter();
        var team = GameServerAPI.TeamsState.Items[0];
        var member = team.fighters[0];
        // The latest possible expiry keeps the creature lent out for the whole test.
        GameServerAPI.MobusData.Find(member.Id).ownership = new() { delegatorID = member.userID, delegationExpireAt = long.MaxValue };
        var list = Open<MyTeamView>(client, UINames.Home.MyTeam);
        Assert.False(list.btnSelect.Button.Interactable);
        // The team can't be selected, but it can still be opened; in the editor it is saving that
        // is turned off.
        list.OnEdit();
        Pass(client);
        Assert.False(Top<TeamDetailView>().btnSave.Button.Interactable);
    }

    private RunningClient Enter()
    {
        var client = new RunningClient(house.Server).LogIn().LoadGame();
        Locator<AssetDB>.Set(new());
        return client;
    }

    /// <summary>
    /// Accepts types derived from T too, and fails the test when another panel is in front.
    /// </summary>
    private static T Top<T>() => Assert.IsType<T>(UIManager.GetTopView(LayerType.Panel), exactMatch: false);

    /// <summary>
    /// Pass data only for views that need it, as the editor does with its team. The result is
    /// checked by Top, so the call fails if the view didn't come to the front.
    /// </summary>
    private static T Open<T>(RunningClient client, string name, object? data = null)
    {
        UIManager.Open(name, data!);
        Pass(client);
        return Top<T>();
    }

    /// <summary>
    /// Call it only when a message is due: the first Pass gives it time to appear, the second lets
    /// the closing take effect.
    /// </summary>
    private static void Answer(RunningClient client)
    {
        Pass(client);
        UIManager.GetTopView(LayerType.Sytem).Hide();
        Pass(client);
    }

    /// <summary>
    /// Lets .4 seconds go by in small steps rather than one jump, so work spread over several
    /// frames gets its turns.
    /// </summary>
    private static void Pass(RunningClient client)
    {
        for (var i = 0; i < 8; i++)
        {
            client.Host.Step(.05);
        }
    }
}
