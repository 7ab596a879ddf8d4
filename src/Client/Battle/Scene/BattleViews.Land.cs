/*
 * Sets up the scenery and both sides' blocks from the battle state, the rules and the server's
 * settings. BuildLand copies the parallax template and fills parallaxV3 and battleSpawnPoints, so
 * it must run before a fighter is placed or the land is moved. BuildBlocks wires up playerInfos
 * and the hud, then calls Introduce for names, ranks, turn and wave. Both reverse their places
 * when team 1 is viewed, so that an index goes on meaning a team while the viewed side keeps its
 * place on the screen.
 */
using System;
using System.Globalization;
using System.Linq;
using Engine;
using Tovren.State;

namespace Mobu;

// The land, its music, and the blocks of both sides.
public partial class BattleViews
{
    public Transform land;

    private const string BloodMoon = "Prefabs/Battle/BloodMoon";

    private ParallaxV3 parallaxV3;
    private SceneObject bloodMoon;
    private BattleSpawnPoints battleSpawnPoints;

    /// <summary>The sky turns red, with its music, until the battle ends.</summary>
    public void ShowBloodMoon()
    {
        // A second call changes nothing, so the status may be reported again without a second
        // cover or a restart of the music.
        if (bloodMoon != null || parallaxV3.IsMissing())
        {
            return;
        }
        bloodMoon = parallaxV3.Cover(BloodMoon);
        // The cover borrows the pictures of the land that is shown, so it fits whichever
        // background was built.
        bloodMoon.Find("Evening").Get<Image>().Sprite = parallaxV3.land.Sprite;
        if (!parallaxV3.sky.IsMissing())
        {
            bloodMoon.Find("Sky").Get<Image>().Sprite = parallaxV3.sky.Sprite;
        }
        bloodMoon.Find("Moon").Active = bloodMoon.Find("Ring").Active = parallaxV3.hasSun;
        if (Locators.DataSystem.Get<BattleBGMusicConfig>().bloodmoonMusic is { Length: > 0 } music)
        {
            AudioManager.instance.PlayMusic(music, false);
        }
    }

    public void MoveParallax()
    {
        if (controller.IsOwnTurn)
        {
            parallaxV3.OrNull()?.MoveLeft();
        }
        else
        {
            parallaxV3.OrNull()?.MoveRight();
        }
    }

    public void MoveToNextWave(float seconds) => parallaxV3.OrNull()?.MoveToNextWave(seconds);

    private void BuildLand()
    {
        var usual = Locators.DataSystem.Get<BattleBGMusicConfig>();
        var (type, node) = (battleState.BattleInfo.BattleType, controller.pveNode);
        // Land and music fall back separately: a node with a background but no music gets its own
        // land and the usual music of the battle type. Outside the adventure both are null and the
        // usual ones are taken.
        var (background, music) = controller.rules.IsPve ? (node?.background, node?.music) : (null, null);
        var template = Locators.AssetDB.Get<SceneObject>(string.IsNullOrEmpty(background) ? usual.GetBattleBG(type) : background);
        var built = template.Copy(land.Owner);
        built.Name = "Parallax";
        parallaxV3 = built.GetBelow<ParallaxV3>(inactive: true);
        battleSpawnPoints = built.GetBelow<BattleSpawnPoints>(inactive: true);
        if (controller.mainViewTeam == 1)
        {
            battleSpawnPoints.Reverse();
        }
        AudioManager.instance.PlayMusic(string.IsNullOrEmpty(music) ? usual.GetBattleMusic(type) : music, false);
        // The status may be there already when the land is built. This stays last: ShowBloodMoon
        // needs parallaxV3, and its music would be replaced by the PlayMusic above.
        if (battleState.Statuses.Any(status => status?.Info.statusCode == StatusCode.BloodMoon_Str))
        {
            ShowBloodMoon();
        }
    }

    private void BuildBlocks()
    {
        if (controller.mainViewTeam == 1)
        {
            // Reverses the list in place, so running this twice would undo it. With team 1 viewed,
            // the block that was at 0 moves to 1, and playerInfos[mainViewTeam] is the own block
            // in both cases.
            playerInfos.Reverse();
        }
        var (rules, hud) = (controller.rules, controller.hud);
        // Chimeras have none.
        var hasTwoHands = rules.SeesSecrets && battleState.PveNodeId.IsNone;
        for (var i = 0; i < playerInfos.Count; i++)
        {
            var (block, isOwn) = (playerInfos[i], i == controller.mainViewTeam);
            block.controller = controller;
            if (block.handController.OrNull() is { } hand)
            {
                hand.controller = controller;
            }
            if (block.playerInput.OrNull() is { } input)
            {
                input.controller = controller;
            }
            // The own hand is shown in any case, the other one only if both may be seen.
            block.SetHand(isShown: isOwn || hasTwoHands, isWhole: !hasTwoHands, isLeft: isOwn);
            block.BeginTurn(i == battleState.TurnPlayerIndex, rules.Plays);
            if (!isOwn && rules.Plays && HttpConstants.Current.common.hideOpponentPiles)
            {
                block.HideCounts();
            }
            var battle = HttpConstants.Current.battle;
            block.hpBar.SafeActive(battle.whpEnable && battle.whpLiveModes.Contains(rules.Mode) && !battle.whpIgnoreBattleTypes.Contains(battleState.BattleInfo.BattleType));
            block.hpBar.OrNull()?.hpText.SafeActive(battle.whpShowNumber);
        }
        hud.clockView.SafeActive(controller.HasClock);
        hud.optionButton.SafeActive(!rules.IsRecording);
        hud.chatButtons.ForEach(button => button.SafeActive(rules.Plays));
        hud.lunarTributeButton.SafeActive(rules.Plays && !HttpConstants.Current.featureSetting.IsHidden("lunarTribute"));
        Introduce();
    }

    /// <summary>Who fights and how far they are, in the player's language.</summary>
    private void Introduce()
    {
        // Either list may be the shorter one; blocks without a player are left as they are.
        for (var i = 0; i < Math.Min(playerInfos.Count, battleState.Players.Count); i++)
        {
            Introduce(playerInfos[i], battleState.Players[i]);
        }
        var hud = controller.hud;
        hud.SetTurnNumber(battleState.TurnNumber);
        hud.ShowWave(battleState);
        // For those who only watch. The count of 2 is needed because 1 - mainViewTeam names the
        // other side.
        if (!controller.rules.Plays && battleState.Players.Count == 2)
        {
            hud.NameTurns(NameOf(battleState.Players[controller.mainViewTeam]), NameOf(battleState.Players[1 - controller.mainViewTeam]));
        }
    }

    private void Introduce(BattlePlayerInfo block, PlayerState player)
    {
        // The first fighter decides for the whole side. A side without fighters is shown as a
        // player.
        if (player.Fighters.FirstOrDefault()?.Info is { } first && first.IsChimera())
        {
            var place = controller.rules.IsTutorial ? I2L.SafeGet("lesson") : $"{I2L.SafeGet("lantern")} {battleState.PveNodeId.ValueOrDefault}";
            block.SetChimeras(player, NameOf(player), place, Locators.DataSystem.Get<ChimeraInfos>().Get(first.Id)?.avatar);
            return;
        }
        block.SetPlayer(player, NameOf(player));
        block.eloText.SafeText(RankOf(player.Info));
    }

    /// <summary>
    /// In a lesson the side is called after its first chimera, in the adventure after its team if
    /// it has a team id. In other cases the player's own name is used.
    /// </summary>
    private string NameOf(PlayerState player) =>
        controller.rules.IsTutorial && player.Fighters.FirstOrDefault()?.Info is { } first && first.IsChimera() ? I2L.SafeGet("Chimera/chimera.name." + first.Id)
        : controller.rules.IsPve && player.Fighters.FirstOrDefault()?.Info.IsChimera() == true && player.Info.teamIdInt is { } team
            ? Utils.GetChimeraTeamName(team)
            : player.Info.Name;

    private static string RankOf(PlayerInfo player)
    {
        // The result may be ignored: on a missing or unknown name TryParse leaves the enum's
        // default value in rank.
        Enum.TryParse<SeasonRank>(player.Rank.ValueOrDefault, out var rank);
        // A Challenger with topRank 7 is shown as the rank's name and "#7"; with topRank 0 he gets
        // rank and tier like the others.
        return rank == SeasonRank.Challenger && player.topRank > 0
            ? string.Format(CultureInfo.InvariantCulture, "{0} #{1}", rank.rank2L(), player.topRank)
            : new RankTier { rank = rank, tier = player.Tier.IsSome ? player.Tier.ValueOrDefault : LowestTier }.rankTier2L() ?? "";
    }

    /// <summary>
    /// Stands in for the tier of a player who has none.
    /// </summary>
    private const int LowestTier = 4;
}
