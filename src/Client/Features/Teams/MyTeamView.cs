/*
 * Lists the player's teams and shows the details of the selected one. ReloadData reads the teams
 * from the store, fills the cached entries and hands one of them to SelectTeam, which sets
 * currentTeam and refreshes details and buttons. It runs when the view is enabled, when TeamsData
 * arrives while it is open, and after a favourite is toggled. The selected team, currentTeam, is
 * not the team in use, Choices.currentTeam: SelectTeam leaves the latter as it is.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Home.RoguelikePVE;
using UIManagement;

namespace Mobu;

/// <summary>The player's teams. One of them is in use: it fights in every mode.</summary>
public partial class MyTeamView : BaseUIView
{
    private const float TimeToSeeChoice = .25f;

    public HomeTeamEntry template;
    public SceneObject txtEmtyTeam;
    public SceneObject detail;
    public Label txtName;
    public List<MobuView> mobuViews = [];
    public MobuTeamFiguresDetail figuresDetail;
    public KavriSpiritView spirit;
    public StatefulButton btnSelect;
    public Button btnEdit;
    public Button btnDelete;
    public Toggle toggleFavorite;
    public Button btnTeamGuide;

    private readonly List<HomeTeamEntry> caches = [];

    public override Opening Opening => Opening.Screen;

    [NotInTemplate] public List<TeamData> teams { get; private set; } = [];

    [NotInTemplate] public HomeTeamEntry currentTeam { get; private set; }

    private static CommonData Choices => ClientData.CommonData;

    /// <summary>
    /// Entries are reused, so the cache may be longer than the list after a team is gone; those
    /// left over must not be found or selected.
    /// </summary>
    private IEnumerable<HomeTeamEntry> Shown => caches.Take(teams.Count);

    protected override void Created()
    {
        template.SafeActive(false);
        // Also while the editor covers the list: it selects the new team as soon as it closes.
        GameServerAPI.On<TeamsData>(this, (_, _) =>
        {
            // A closed view can skip this, because Enabled reloads the data.
            if (IsOpen)
            {
                ReloadData();
            }
        });
    }

    protected override void Enabled()
    {
        ReloadData();
        ScrollToCurrent();
    }

    protected override void Update()
    {
        var step = (Input.IsPressed(Key.Down) ? 1 : 0) - (Input.IsPressed(Key.Up) ? 1 : 0);
        // Above the first and below the last entry ElementAtOrDefault gives null, so the selection
        // stays where it is.
        if (step != 0 && currentTeam != null && Shown.ElementAtOrDefault(caches.IndexOf(currentTeam) + step) is { } next)
        {
            SelectTeam(next);
        }
    }

    protected override void OnBeforeShow(object initData) => btnTeamGuide.SafeActive(HttpConstants.Current.common.enableTeamGuide);

    protected override void OnHided() => ClientData.CheckSave();

    public void ReloadData()
    {
        // Must be read before the entries are refilled, since the selected entry may hold another
        // team afterwards. Without a selection the team in use is taken.
        var selected = currentTeam?.teamData.id ?? Choices.currentTeam;
        // Favourites come first, then lower ids: teams 3, 5 and 8 with 8 as favourite give 8, 3,
        // 5.
        teams = [.. GameServerAPI.TeamsState.GetTeamsOf(GameServerAPI.LoginState.userID)
            .Where(team => !team.IsForRun)
            .OrderByDescending(team => Choices.IsFavoriteTeam(team.id))
            .ThenBy(team => team.id)];
        Utils.ShowCachedViews(template, teams, caches, (entry, team) =>
        {
            // Removed before it is added, or a reused entry would call SelectTeam once more after
            // each reload.
            entry.OnClickTeam -= SelectTeam;
            entry.OnClickTeam += SelectTeam;
            entry.SetInfo(team);
        });
        // If the selected team is gone, the first one takes over; with no teams the entry is null
        // and SelectTeam empties the details.
        SelectTeam(Find(selected) ?? Shown.FirstOrDefault());
        txtEmtyTeam.SafeActive(teams.Count == 0);
        // An only team is put in use by itself if none is chosen yet. Its entry was filled before
        // that, so its mark has to be renewed.
        if (teams.Count == 1 && Choices.currentTeam < 1)
        {
            Choices.CurrentTeam = teams[0].id;
            currentTeam.UpdateIsCurrentTeam();
        }
    }

    public void SelectTeam(HomeTeamEntry entry)
    {
        // Compared before currentTeam is overwritten. Selecting the same entry again, as a reload
        // often does, then doesn't scroll the list.
        var isOther = entry != currentTeam;
        currentTeam = entry;
        caches.ForEach(other => other.SetSelected(other == entry));
        if (isOther)
        {
            ScrollToCurrent();
        }
        var team = entry?.teamData;
        detail.SafeActive(team != null);
        toggleFavorite.SetQuietly(team != null && Choices.IsFavoriteTeam(team.id));
        txtName.SafeText(team?.name ?? "");
        ShowMembers(team);
        btnEdit.SafeInteractable(team != null);
        btnDelete.SafeInteractable(team != null);
        toggleFavorite.Interactable = team != null;
        btnSelect.SetInteractable(IsSelectableTeam());
    }

    /// <summary>A team waits for its creatures that are lent out.</summary>
    public bool IsSelectableTeam()
    {
        if (currentTeam == null)
        {
            return false;
        }
        currentTeam.teamData.fighters.ForEach(member => member.RenewOwnership());
        // One member that is lent out is enough to block the whole team.
        return !currentTeam.teamData.fighters.Exists(member => member.IsDelegating());
    }

    private void ScrollToCurrent()
    {
        if (currentTeam != null)
        {
            currentTeam.GetAbove<ScrollRect>()?.BringIntoView(currentTeam.Transform);
        }
    }

    private HomeTeamEntry Find(int teamId) => Shown.FirstOrDefault(entry => entry.teamData.id == teamId);

    private void ShowMembers(TeamData team)
    {
        // Sorted first, because members and views are matched by their index.
        team?.SortMembers();
        for (var i = 0; i < mobuViews.Count; i++)
        {
            var member = team?.fighters.ElementAtOrDefault(i);
            // Views without a member, or with an empty one, are hidden and not set up.
            mobuViews[i].SafeActive(member is { IsValid: true });
            if (member is { IsValid: true })
            {
                mobuViews[i].Setup(member);
            }
        }
        if (team != null)
        {
            figuresDetail.Setup(mobuViews.ConvertAll(view => view.renderer), team);
            spirit.SetData(team.kavriSpirit, team.haveMobuLocked);
        }
    }
}
