/*
 * Finds out whether the player may fight with the active team, and says why not. QueueMode needs
 * an instance in the scene, an active team and no objection from IsStopped before it waits for the
 * idle state. The checks answer true when something stands in the way and show the popup
 * themselves: Stops gives a plain notice, while WarnsOfTeam also offers the way to the teams.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Before a battle: whether this player and this team may fight.</summary>
public partial class MatchMaker
{
    private static TeamData ActiveTeam => FindTeam(ClientData.CommonData.GetActiveTeamId());

    /// <summary>
    /// Empty without a team, so the checks that go through the members find nothing to object to.
    /// </summary>
    private static List<TeamMemberData> ActiveMembers => ActiveTeam?.fighters ?? [];

    /// <param name="limit">How many seconds the player's state may take to become idle.</param>
    /// <param name="onComplete">Called once, whether there is a battle or not.</param>
    public static void QueueMode(GameMode mode, int limit, Action onComplete)
    {
        // Tested from left to right up to the first failure, so the player sees no second popup.
        // The caller is told of a refusal too.
        if (UnsafeInstance is not { } own || !HasTeam() || own.IsStopped(mode))
        {
            onComplete?.Invoke();
            return;
        }
        WaitForOK(
            () => IsIdle,
            () => !InstanceExists,
            () =>
            {
                onComplete?.Invoke();
                UIManager.ShowPanel(UINames.StillToCome, new ViewDataString(I2L.battles_still_to_come));
            },
            limit,
            onComplete);
    }

    /// <summary>
    /// A team that can't be found isn't stopped, since null doesn't equal true.
    /// </summary>
    public static bool IsAnyMobuBanned(int teamId) => Stops(FindTeam(teamId)?.haveMobuBanned == true, I2L.content_notice_ban_mobu_battle);

    public static bool IsAnyMobuLocked(int teamId)
    {
        // Only the first locked member is looked at, and the notice is its own.
        var locked = FindTeam(teamId)?.fighters.Find(member => member.IsLocked);
        return Stops(locked != null, locked?.LockNotice());
    }

    /// <summary>Members that were given away lately can't play for a while.</summary>
    public bool CheckGiftedMobu() => ActiveTeam is not { } team || IsAnyMobuLocked(team.id);

    /// <summary>
    /// Here a missing team does count as stopped, but without a notice.
    /// </summary>
    public bool CheckBannedMobu() => ActiveTeam is not { } team || IsAnyMobuBanned(team.id);

    /// <summary>
    /// Compared in Unix seconds, with the last second still banned. Without a profile the
    /// comparison with null is false, and the player passes.
    /// </summary>
    public bool CheckBannedAccount() =>
        Stops(GameServerAPI.ProfileState?.banUntil >= Time.UtcNow.ToUnixTimeS(), I2L.content_notice_ban_account_battle);

    /// <summary>
    /// What a member wears is looked up by its id; one without an entry passes.
    /// </summary>
    public bool CheckUsedExpireRuneCharm() => Stops(
        ActiveMembers.Select(member => GameServerAPI.MobuConfigs.Find(member.Id)).Any(worn => worn != null && (worn.IsUsingExpireCharm() || worn.IsUsingExpireRune())),
        I2L.content_notice_expire_rune_charm_battle);

    public bool CheckDelegatingMobu() => WarnsOfTeam(ActiveMembers.Exists(member =>
    {
        // The ownership is brought up to date from MobusData first, and becomes null for a
        // creature missing there. Exists stops at the first hit, so the members after it aren't
        // updated.
        member.ownership = GameServerAPI.MobusData.Find(member.Id)?.ownership;
        return member.IsDelegating();
    }));

    public bool CheckExceedMaxMorphMobu() => WarnsOfTeam(ActiveMembers.Exists(member => member.IsExceedMaxMorph()));

    private static TeamData FindTeam(int teamId) => GameServerAPI.TeamsState.Find(teamId);

    private static bool HasTeam()
    {
        // An id of zero or below means that no team is chosen.
        if (ClientData.CommonData.GetActiveTeamId() > 0)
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
                .SetAction1(I2L.go_to_teams, () => Main.GoToFeaturePath("View:" + UINames.Home.MyTeam))
                .Show();
        }
        return isStopped;
    }

    /// <summary>
    /// The first three checks hold for every mode, the others only if the mode asks for them. The
    /// first objection ends the chain.
    /// </summary>
    private bool IsStopped(GameMode mode) =>
        CheckBannedAccount()
        || CheckBannedMobu()
        || CheckUsedExpireRuneCharm()
        || (mode.checkGiftedMobu && CheckGiftedMobu())
        || (mode.checkDelegatingMobu && CheckDelegatingMobu())
        || (mode.CheckExceedMaxMorphMobu && CheckExceedMaxMorphMobu());
}
