/*
 * Fills one row of the battle history and answers its two buttons. SetInfo keeps the PastBattle it
 * is given and draws the result, type, age, id and teams from it. The replay and share buttons act
 * on that kept battle, so SetInfo has to run before either is clicked.
 */
using System;
using System.Collections.Generic;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>One past battle: how it ended, both teams before the sky of that end, and the ways to see or share it.</summary>
public class MatchHistoryEntry : Component
{
    /// <summary>
    /// Counts the leading # and the three dots: a 36-character id becomes # with 11 characters and
    /// three dots, 15 in all.
    /// </summary>
    private const int LongestId = 15;

    public Label resultText;
    public Label battleTypeText;
    public Label timeText;
    public Label idText;
    public Image ground;
    public List<ResultLook> looks = [];

    /// <summary>The player's own, and his opponent's.</summary>
    public List<MatchHistoryTeam> teams = [];

    private PastBattle _battle;

    /// <summary>How an end is shown.</summary>
    public sealed class ResultLook
    {
        public BattleResultType result;
        public string term;
        public Color color;
        public Sprite ground;
    }

    public void SetInfo(PastBattle battle)
    {
        _battle = battle;
        // The found look is read at once, so looks needs an entry for each result that a battle
        // can have.
        var look = looks.Find(look => look.result == battle.Result);
        resultText.SafeText(I2L.SafeGet(look.term));
        resultText.Color = look.color;
        ground.Sprite = look.ground;
        var term = "battle_history_type_" + battle.Type;
        battleTypeText.SafeText(I2L.SafeGet(term, term));
        // An end later than the present clock counts as an age of 0, not a negative one.
        timeText.SafeText(ExtensionUtils.GetLocalizedTimeAgo(Math.Max(0, Time.UtcNow.ToUnixTimeS() - battle.EndedAt)));
        var id = "#" + battle.Uuid;
        idText.SafeText(id.Length > LongestId ? id[..(LongestId - 3)] + "..." : id);
        for (var i = 0; i < teams.Count; i++)
        {
            // A battle with no sides hides the teams; a row filled again with two sides shows them
            // again.
            teams[i].SafeActive(i < battle.Sides.Length);
            if (i < battle.Sides.Length)
            {
                teams[i].SetInfo(battle.Sides[i]);
            }
        }
    }

    public async void OnClick_Replay()
    {
        var trouble = await AwaitedRequest.Until(_battle.Replay());
        if (trouble != null)
        {
            UIManager.ShowMessagePopup(I2L.warning, trouble);
        }
    }

    public void OnClick_Share()
    {
        var link = DeeplinkUtils.GenerateLinkReplay(_battle.Uuid, GameServerAPI.LoginState.userID);
        Utils.Share(I2L.share_replay_battle_link.Replace("{link}", link), completeMessage: I2L.replay_link_copied);
    }
}
