/*
 * Shows a team's creatures and owner, and can play the change into their metamorphosis. Init draws
 * the usual look, InitWithMorphGene the changed one at once, and InitWithMorphVfx starts
 * PlayMorph, which goes from the first to the second with timed pauses. These paths share Pair,
 * which sorts the members, shows as many views as the team fills and matches both by position. The
 * queue mode selects the effect, the delay and the genes that are drawn. Changed looks are built
 * on clones, not on the team's members.
 */
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>A team with its owner.</summary>
public class TeamAvatarView : Component
{
    private const float FirstLookTime = 1;

    /// <summary>Stands for genes that differ from those of the body, so that the aura of a metamorphosis is drawn.</summary>
    private const string OtherGenes = "something";

    public Label teamName;
    public Label ownerName;
    public Label textRank;
    public UserAvatarView avatarView;
    public List<MobuView> mobuViews = [];
    public MobuTeamFiguresDetail mobuTeamFiguresDetail;
    [NotInTemplate] public bool isFaceRight;

    /// <summary>All creatures stand there.</summary>
    public bool IsDrawn => mobuViews.TrueForAll(view => !view.Owner.Active || !view.renderer.IsLoading);

    /// <param name="team">None for the player's active team.</param>
    public void Init(TeamData team, float figureScale, bool faceRight, bool showAccessory)
    {
        isFaceRight = faceRight;
        // If the active team isn't found either, the views stay as they were.
        team ??= GameServerAPI.TeamsState.Find(ClientData.CommonData.GetActiveTeamId());
        if (team == null)
        {
            return;
        }
        ShowOwner(team);
        foreach (var (view, member) in Pair(team))
        {
            view.Setup(member);
            view.renderer.FaceRight = faceRight;
        }
        // Passes the renderers of hidden views too, so that each button keeps the index of its
        // fighter. Pair has sorted the team by now.
        mobuTeamFiguresDetail.OrNull()?.Setup(mobuViews.ConvertAll(view => view.renderer), team);
    }

    /// <summary>Shows the player's active team; without one there is nothing to see.</summary>
    public void ShowOwn(float figureScale)
    {
        // Hiding has to happen here, since Init just returns when there is no team.
        this.SafeActive(GameServerAPI.TeamsState.Find(ClientData.CommonData.GetActiveTeamId()) != null);
        Init(null, figureScale, faceRight: true, showAccessory: true);
    }

    /// <summary>Shows the creatures as their metamorphosis made them.</summary>
    public void InitWithMorphGene(TeamData team, bool faceRight, string queueMode)
    {
        foreach (var (view, member) in Pair(team))
        {
            view.renderer.FaceRight = faceRight;
            view.renderer.RenderAsync(member.IsMorphed() ? Morph(member, queueMode) : member);
        }
    }

    /// <summary>Shows the metamorphosis itself.</summary>
    public void InitWithMorphVfx(TeamData team, bool faceRight, string queueMode) => Runner.StartCoroutine(PlayMorph(team, faceRight, queueMode));

    public string GetMorphVfx(string queueMode) =>
        IsHaunted(queueMode) ? HttpConstants.Current.haunted.battleVFXHauntedId : HttpConstants.Current.metamorph.battleVFXAuraBurstId;

    private static bool IsHaunted(string queueMode) => queueMode == QueueModeType.haunted;

    /// <summary>The changed look, on a copy.</summary>
    private static TeamMemberData Morph(TeamMemberData member, string queueMode)
    {
        // The metamorph genes take the place of the main ones. A member with genes A and metamorph
        // genes B is drawn with genes B, and its genesMetamorph becomes null in a haunted queue or
        // OtherGenes in another.
        var morphed = TeamMemberData.Clone(member);
        (morphed.mobuType, morphed.genes, morphed.genesMetamorph) = (MobuType.kavri, member.genesMetamorph, IsHaunted(queueMode) ? null : OtherGenes);
        return morphed;
    }

    private List<(MobuView View, TeamMemberData Member)> Pair(TeamData team)
    {
        teamName.SafeText(team.name);
        team.SortMembers();
        // The team before may have been larger.
        for (var i = 0; i < mobuViews.Count; i++)
        {
            mobuViews[i].SafeActive(i < team.fighters.Count);
        }
        // Zip stops at the shorter side, so members beyond the last view aren't drawn. The result
        // is a list of its own, from which PlayMorph can remove pairs.
        return mobuViews.Zip(team.fighters).ToList();
    }

    private void ShowOwner(TeamData team)
    {
        // With nothing to fill, no profile is asked for.
        if (ownerName.IsMissing() && textRank.IsMissing() && avatarView.IsMissing())
        {
            return;
        }
        AddressBookStateCache.GetProfile(this, team.owner, profile =>
        {
            // Falls back from the profile's name to the team's ownerName, then to the owner id,
            // then to a blank.
            ownerName.SafeText(profile?.name ?? team.ownerName ?? team.owner ?? "");
            textRank.SafeText(((IRankTier)profile ?? team.ownerRank)?.rankTier2L() ?? (team.owner.isUuid() ? I2L.level_unknown : ""));
            avatarView.OrNull()?.Setup(profile ?? new ProfileData());
        });
    }

    private IEnumerator PlayMorph(TeamData team, bool faceRight, string queueMode)
    {
        var pairs = Pair(team);
        foreach (var (view, member) in pairs)
        {
            var before = TeamMemberData.Clone(member);
            // In a haunted queue the first look carries no metamorph genes; in others it keeps
            // them.
            before.genesMetamorph = IsHaunted(queueMode) ? null : before.genesMetamorph;
            view.renderer.RenderAsync(before);
            view.renderer.FaceRight = faceRight;
        }
        // Loading starts before the pause so that it can finish during it. If it hasn't by then,
        // the effect is left out and the change of look still follows.
        var loading = Locators.AssetDB.GetAsync<SceneObject>("morph-vfx/" + GetMorphVfx(queueMode));
        yield return new WaitSeconds(FirstLookTime);
        // Views can vanish during the pause, and members without a metamorphosis have nothing to
        // change, so neither reaches the steps below.
        pairs.RemoveAll(pair => pair.View.IsMissing() || !pair.Member.IsMorphed());
        foreach (var (view, _) in pairs)
        {
            if (loading.IsCompletedSuccessfully && loading.Result is { } effect)
            {
                effect.Copy(view.renderer.AboveGraphic.Owner).Active = true;
            }
        }
        yield return new WaitSeconds(IsHaunted(queueMode) ? HttpConstants.Current.haunted.battleChangeGeneDelay : HttpConstants.Current.metamorph.battleMorphGeneDelay);
        // Checked again because views can also vanish during the second pause.
        foreach (var (view, member) in pairs.Where(pair => !pair.View.IsMissing()))
        {
            view.renderer.RenderAsync(Morph(member, queueMode));
        }
    }
}
