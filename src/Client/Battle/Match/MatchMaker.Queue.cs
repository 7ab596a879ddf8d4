/*
 * Holds the ways from home into a battle: queueing, the adventure, its tutorial, challenging or
 * watching a friend, and replays. Most first check the player and the team, then hand their last
 * step to WhenIdle, which runs it once the server's state is idle. The Check and IsAny methods
 * return true when the battle must not go on, and those that find a reason show its notice
 * themselves. Callers therefore chain them with || and stop at the first true, which keeps it to
 * one notice at a time.
 */
using System.Collections.Generic;
using System.Threading.Tasks;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Before a battle: whether this player and this team may fight.</summary>
public partial class MatchMaker
{
    // Seconds until the player's state must be idle.
    private const int UsualLimit = 10;
    private const int TutorialLimit = 20;

    /// <param name="limit">How many seconds the player's state may take to become idle.</param>
    /// <param name="onComplete">Called once, whether there is a battle or not.</param>
    public static async void QueueMode(GameMode mode, int limit, Action onComplete)
    {
        // The quick checks stand before IsStopped, which may have to wait for a reload. An async
        // void can't be awaited, so onComplete is how the caller learns that the attempt is over.
        if (UnsafeInstance is not { } own || !HasTeam(ClientData.CommonData.GetActiveTeamId()) || await own.IsStopped(mode))
        {
            onComplete?.Invoke();
            return;
        }
        WhenIdle(
            () =>
            {
                // Called ahead of the scene change, so the caller can tidy up before the way out
                // of home begins.
                onComplete?.Invoke();
                LoadBattleScene(FluxActions.QueueMode(mode.stateMode, ClientData.CommonData.GetActiveTeamId()), RequestJsons.StartMode(mode.startMessage));
            },
            limit,
            onComplete);
    }

    /// <summary>A place on the adventure's map.</summary>
    public static async void QueuePvE(int nodeId, int level, int teamId, int limit, Action onComplete)
    {
        // Locked members stop this way whatever the mode's checkGiftedMobu says; the other
        // optional checks follow the pve mode's settings.
        if (UnsafeInstance is not { } own || !HasTeam(teamId) || IsAnyMobuLocked(teamId) || await own.IsStopped(HttpConstants.Current.gameModeDictV2[QueueModeType.pve], teamId))
        {
            onComplete?.Invoke();
            return;
        }
        WhenIdle(
            () =>
            {
                onComplete?.Invoke();
                LoadBattleScene(FluxActions.QueuePvE(nodeId, level, teamId), RequestJsons.StartPvE());
            },
            limit,
            onComplete);
    }

    /// <summary>
    /// The active team is read once, at the call, so the same team is checked and queued even if
    /// the player picks another while waiting.
    /// </summary>
    public static void QueuePvE(int nodeId, int level, int limit, Action onComplete) =>
        QueuePvE(nodeId, level, ClientData.CommonData.GetActiveTeamId(), limit, onComplete);

    public static void QueueTutorialPvE(int nodeId, int chapterId)
    {
        var team = ClientData.CommonData.GetActiveTeamId();
        if (InstanceExists && HasTeam(team))
        {
            // Only a team is asked for here, without the checks of the other queues. No callback
            // is passed, so a wait that runs out ends silently.
            WhenIdle(() => LoadBattleScene(FluxActions.QueueTutorialPvE(nodeId, chapterId, team), RequestJsons.StartPvE()), TutorialLimit);
        }
    }

    public static async void ChallengeFriend(string friendId)
    {
        // No game mode is at hand to switch checks off, so all of them apply, unlike in IsStopped.
        if (UnsafeInstance is not { } own || !HasTeam(ClientData.CommonData.GetActiveTeamId())
            || own.CheckBannedAccount() || own.CheckBannedMobu() || await own.CheckUsedExpireRuneCharm() || own.CheckDelegatingMobu() || own.CheckExceedMaxMorphMobu())
        {
            return;
        }
        // remoteState is read after the wait, so the popup gets the idle state and not the one
        // from the time of the call.
        WhenIdle(() => OnChallenging(instance.remoteState, friendId), UsualLimit);
    }

    /// <param name="friend">What the friend is doing.</param>
    public static void WatchFriend(RemoteStateData friend) => WhenIdle(
        () =>
        {
            // This is the friend's state as it was handed in; it isn't asked for again after the
            // wait.
            if (friend.isInGame())
            {
                LoadBattleScene(friend);
            }
            else
            {
                UIManager.ShowMessagePopup(I2L.error, I2L.invalid_friend_state);
            }
        },
        UsualLimit);

    public static void Replay(BattleStage stage) => WhenIdle(
        () => LoadBattleScene(stage),
        UsualLimit,
        () => UIManager.ShowMessagePopup(I2L.error, I2L.invalid_state));

    public static bool IsAnyMobuBanned(int teamId) => Stops(FindTeam(teamId)?.haveMobuBanned == true, I2L.content_notice_ban_mobu_battle);

    public static bool IsAnyMobuLocked(int teamId)
    {
        // The first locked member supplies the text. A team that isn't found counts as not locked.
        var locked = FindTeam(teamId)?.fighters.Find(member => member.IsLocked);
        return Stops(locked != null, locked?.LockNotice());
    }

    /// <summary>Members that were given away lately can't play for a while.</summary>
    /// <param name="teamId">The team that sets out; none for the active one.</param>
    public bool CheckGiftedMobu(int? teamId = null) => TeamOrActive(teamId) is not { } team || IsAnyMobuLocked(team.id);

    /// <summary>
    /// A team that isn't found stops the player here, but without a notice, whereas IsAnyMobuBanned
    /// lets it pass.
    /// </summary>
    public bool CheckBannedMobu(int? teamId = null) => TeamOrActive(teamId) is not { } team || IsAnyMobuBanned(team.id);

    /// <summary>
    /// The last second still counts: with banUntil at 100 the player is stopped at 100 and free at
    /// 101. Without a profile the comparison is false and he passes.
    /// </summary>
    public bool CheckBannedAccount() =>
        Stops(GameServerAPI.ProfileState?.banUntil >= Time.UtcNow.ToUnixTimeS(), I2L.content_notice_ban_account_battle);

    /// <summary>What a season took with it while the game was open comes off now, as it does whenever the creatures are loaded.</summary>
    public async Task<bool> CheckUsedExpireRuneCharm(int? teamId = null)
    {
        // Reloading is done only when something expired is found. The second look decides, so a
        // team that the reload has put right may play.
        if (WearsExpired(teamId))
        {
            await AwaitedRequest.Until(MobusLoader.LoadAllMobuConfigs());
        }
        return Stops(WearsExpired(teamId), I2L.content_notice_expire_rune_charm_battle);
    }

    public bool CheckDelegatingMobu(int? teamId = null) => WarnsOfTeam(Members(teamId).Exists(member =>
    {
        // Ownership is copied from the creature's current data before it is judged, as the team's
        // entry may be older. This writes to the team's own member, and Exists ends at the first
        // delegated one, leaving those after it as they were.
        member.ownership = GameServerAPI.MobusData.Find(member.Id)?.ownership;
        return member.IsDelegating();
    }));

    public bool CheckExceedMaxMorphMobu(int? teamId = null) => WarnsOfTeam(Members(teamId).Exists(member => member.IsExceedMaxMorph()));

    /// <summary>
    /// Asks the server at once instead of waiting for the next poll, unless polling is paused or
    /// the player is leaving. The condition is then tried about once a second: with a limit of 10
    /// the last try comes after some ten seconds, and only then is onTimeOut called. If the match
    /// maker disappears meanwhile, the wait ends without either callback.
    /// </summary>
    private static void WhenIdle(Action then, int limit, Action onTimeOut = null)
    {
        // What was heard last may be a challenge that has ended since.
        if (!IsIdle && !isPaused() && !IsLeaving)
        {
            GetMyState();
        }
        WaitForOK(() => IsIdle, () => !InstanceExists, then, limit, onTimeOut);
    }

    private static TeamData FindTeam(int teamId) => GameServerAPI.TeamsState.Find(teamId);

    private static TeamData TeamOrActive(int? teamId) => FindTeam(teamId ?? ClientData.CommonData.GetActiveTeamId());

    /// <summary>
    /// An unknown team gives an empty list, so the checks built on it find nothing and let the
    /// player pass.
    /// </summary>
    private static List<TeamMemberData> Members(int? teamId) => TeamOrActive(teamId)?.fighters ?? [];

    private static bool WearsExpired(int? teamId) =>
        Members(teamId).Exists(member => GameServerAPI.MobuConfigs.Find(member.Id) is { } worn && (worn.IsUsingExpireCharm() || worn.IsUsingExpireRune()));

    private static bool HasTeam(int teamId)
    {
        // Looks at the id alone: zero or less means that no team is chosen. Whether the team
        // exists is not asked.
        if (teamId > 0)
        {
            return true;
        }
        UIManager.ShowMessagePopup(I2L.error, I2L.no_team_to_play);
        return false;
    }

    private static bool Stops(bool isStopped, string notice)
    {
        if (isStopped)
        {
            UIManager.ShowMessagePopup(I2L.notice, notice);
        }
        return isStopped;
    }

    private static bool WarnsOfTeam(bool isStopped)
    {
        if (isStopped)
        {
            WarningPopup.CreateActions()
                .SetTitle(I2L.title_cannnot_play)
                .SetMessage(I2L.text_team_contains_unavailable_mobu)
                .SetAction1(I2L.go_to_teams, () => UIManager.Open(UINames.Home.MyTeam))
                .Show();
        }
        return isStopped;
    }

    /// <summary>
    /// The first three checks hold for every mode, the last three only where the mode turns them
    /// on. Each later check runs only if those before it found nothing, so the reload is spared for
    /// a banned account or team.
    /// </summary>
    private async Task<bool> IsStopped(GameMode mode, int? teamId = null) =>
        CheckBannedAccount()
        || CheckBannedMobu(teamId)
        || await CheckUsedExpireRuneCharm(teamId)
        || (mode.checkGiftedMobu && CheckGiftedMobu(teamId))
        || (mode.checkDelegatingMobu && CheckDelegatingMobu(teamId))
        || (mode.CheckExceedMaxMorphMobu && CheckExceedMaxMorphMobu(teamId));
}
