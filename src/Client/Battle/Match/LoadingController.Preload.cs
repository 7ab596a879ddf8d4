/*
 * Fills the loading view with the teams that are about to meet and fetches a battle's assets
 * before its scene opens. ShowLoading takes the teams from battleStage, from rpsData or from the
 * player's own data, whichever is there first in that order. FinishLoadBattleData needs
 * battleStage to be set; it runs as a routine, waits for PreloadBattle and then changes to the
 * battle scene. LongestPreload bounds its waits, so slow assets delay the battle but don't hold it
 * back for good.
 */
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Home.RoguelikePVE;
using MobuMixer.Vessa.Helper;
using UIManagement;

namespace Mobu;

// The loading view, and what a battle needs before it can be shown.
public partial class LoadingController
{
    /// <summary>Seconds; what isn't there by then comes late or not at all.</summary>
    private const float LongestPreload = 10;

    private static readonly string[] Groups = ["battle-sfx", "battle-vfx", "summoner"];

    private void ShowLoading() => UIManager.Open(
        isPvE ? UINames.Home.PvELoadingView : UINames.Home.PvPLoadingView,
        new BaseLoadingView.ViewData { onCancel = CancelQueue, isSearching = queueAction != null || stateData.isInQueue() },
        onShown: view =>
        {
            loadingView = view as BaseLoadingView;
            // A known battle comes first because it can name both sides. The last branch is left
            // out for a friend's state, as the player's own team would be wrong there.
            if (battleStage != null)
            {
                ShowTeams(Get2Teams(battleStage));
            }
            else if (rpsData != null)
            {
                ShowTeams(rpsData.GetTeams());
            }
            else if (stateData == null || stateData.playerID == GameServerAPI.LoginState.userID)
            {
                // A run's team, without its fallen, goes before the active one in PvE. The other
                // side is null here, so the right half stays untouched.
                ShowTeams((isPvE && RoguelikeData.RoguelikeTeamData is { } run ? Awake(run) : GameServerAPI.TeamsState.Find(ClientData.CommonData.GetActiveTeamId()), null));
            }
        });

    /// <summary>Who fell in this run stays behind.</summary>
    private static TeamData Awake(TeamData team)
    {
        // An empty list means nothing is recorded, and the whole team stays. Otherwise a member
        // needs an entry with its id, its type and hp above 0: with A at 0 hp, B at 5 and no entry
        // for C, only B is left. The result is a new TeamData, so the run's own list keeps its
        // members.
        var joined = RoguelikeUtils.GetFighters(GameServerAPI.PlayerStats?.pveBattleStats);
        return new()
        {
            id = team.id,
            owner = team.owner,
            fighters = team.fighters.FindAll(member => joined.Count == 0 || joined.Exists(fighter => fighter.mobu_id == member.id && fighter.mobu_type == $"{member.mobuType}" && fighter.hp > 0)),
        };
    }

    private void ShowTeams((TeamData Own, TeamData Other) teams)
    {
        if (teams.Own != null)
        {
            loadingView.OrNull()?.SetLeftTeam(teams.Own);
        }
        if (teams.Other != null)
        {
            loadingView.OrNull()?.SetRightTeam(teams.Other);
        }
    }

    /// <summary>First the one that stands on the left in the battle.</summary>
    private static (TeamData, TeamData) Get2Teams(BattleStage stage)
    {
        if (stage?.battleInfo is not { } info)
        {
            return (null, null);
        }
        var (first, second) = (TeamOf(info, 0, info.firstTeamId, info.firstClientId), TeamOf(info, 1, info.secondTeamId, info.secondClientId));
        // With myIndex 1 the second team goes left; any other value keeps the order of the battle
        // info.
        return info.battleState.myIndex == 1 ? (second, first) : (first, second);
    }

    private static TeamData TeamOf(IBattleGameInfo info, int side, int id, string owner) => new()
    {
        id = id,
        name = I2L.team_id.Replace("{id}", id.ToString(CultureInfo.InvariantCulture)),
        owner = owner,
        fighters = [.. info.GetFighters().Where(fighter => fighter.teamIndex == side).Select(MemberOf)],
    };

    private static TeamMemberData MemberOf(IFighterInfo fighter)
    {
        var (type, id, user) = BaseMobuData.UnpackId(fighter.packedId);
        var member = new TeamMemberData { mobuType = type, id = id, userID = user, position = fighter.position };
        if (fighter is FerrikFighterInfo { Genes: { Length: > 0 } known })
        {
            member.genes = known;
        }
        else
        {
            // The genes arrive by callback, perhaps after the member was already handed to the
            // view; the callback then fills in the same object.
            GeneStore.instance.GetGenesAsync(fighter.packedId, genes => member.genes = GeneText.Format(genes));
        }
        return member;
    }

    private IEnumerator FinishLoadBattleData()
    {
        // Taken before the preload, so both waits share one limit: after 4 seconds of preloading,
        // the view may hold the battle back for 6 more.
        var start = Time.RealNow;
        yield return PreloadBattle(battleStage);
        // Who comes back into a battle has no time to lose.
        if (battleStage.battleInfo is BattleGameInfo { battleState.startMessageIndex: -1 })
        {
            // Only an explicit false from CanLeave keeps waiting. If the view is gone the result
            // is null, which lets the battle open.
            yield return new WaitUntil(() => loadingView.OrNull()?.CanLeave(Time.RealNow - start) != false || Time.RealNow - start >= LongestPreload);
        }
        Main.LoadScene(SceneNames.CardBattle);
    }

    /// <summary>
    /// Looks at the task once a frame. Reaching the limit only ends the waiting, while the task
    /// itself runs on; a failed task counts as completed too.
    /// </summary>
    internal static IEnumerator PreloadBattle(BattleStage stage)
    {
        var preload = Preload(stage);
        var start = Time.RealNow;
        while (!preload.IsCompleted && Time.RealNow - start < LongestPreload)
        {
            yield return null;
        }
    }

    private static Task Preload(BattleStage stage)
    {
        // Null for any other kind of battle info; there are then no fighters to look up below.
        var state = (stage.battleInfo as BattleGameInfo)?.battleState;
        var background = stage.Node?.background;
        var address = string.IsNullOrEmpty(background) ? Locators.DataSystem.Get<BattleBGMusicConfig>().GetBattleBG(state?.BattleInfo.BattleType) : background;
        List<Task> tasks = [Locators.AssetDB.GetAsync<SceneObject>(address), .. Groups.Select(group => Locators.AssetDB.PreloadGroup(group))];
        var worn = Locators.DataSystem.Get<UserMobuAccessoryData>();
        // Only fighters of type kavri whose accessories aren't held yet are asked for, all in a
        // single request. The ids are turned into culture-independent text because the data is
        // keyed that way.
        var unknown = (state?.Fighters ?? []).Where(fighter => fighter.Info.IsMobu() && fighter.Info.Id.UnpackId().type == MobuType.kavri)
            .Select(fighter => fighter.Info.Id.UnpackId().id).Where(id => !worn.Has(id.ToString(CultureInfo.InvariantCulture))).ToList();
        if (unknown.Count > 0 && HttpConstants.Current.accessory.enable)
        {
            tasks.Add(Locators.GameAPIService.GetMobuAccessories(unknown));
        }
        return Task.WhenAll(tasks);
    }
}
