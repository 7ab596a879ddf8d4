/*
 * Offers commands that concern the whole battle and shows icons for statuses that aren't active. A
 * command fills only the parts of an UpdateBattleState that it is about and passes it to Change,
 * which sends it and hides the window; adding cards is left to SandboxUtils. The turn field is
 * emptied and the statuses are collected in OnBeforeShow, so the selection of icons is that of the
 * moment of opening.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu.Sandbox;

/// <summary>What a developer can do to the battle as a whole, and the statuses that don't work at the moment.</summary>
public class SandboxHUB : ToolWindow
{
    private const int ManyStatuses = 999;
    private const int MostWithNames = 3;

    public Engine.InputField skipToTurn;
    public StatusView statusBigTemplate;
    public SceneObject parentBigStatuses;
    public Label statusCount;

    private readonly List<StatusView> poolBig = [];

    public void OnSkipToTurn()
    {
        // A text that can't be read sends nothing: the window stays open with the field marked,
        // and OnBeforeShow takes the mark away at the next opening.
        if (TryRead(skipToTurn.Text, out var turn))
        {
            Change(new() { turn_number = turn });
        }
        else
        {
            MarkWrong(skipToTurn, true);
        }
    }

    public void OnSkipBotTurn() => Change(new() { skip_bot_action = true });

    public void OnAddCards()
    {
        // Hidden first, because a ToolWindow takes an active one as its opener and is closed
        // together with it. The null means that no fighter is chosen beforehand.
        Hide();
        SandboxUtils.OpenAddCards(null);
    }

    public void OnSummonFighter() => SandboxUtils.Ask("Summon Fighter", "Summon", new()
    {
        ["fighter_code"] = SandboxUtils.Choice(Locators.DataSystem.Get<SummonerInfos>().Select(summon => summon.tag), "Clover"),
        ["character_class"] = SandboxUtils.Choice(GameDefines.MobuClassNames, "Plant"),
        ["player_index"] = SandboxUtils.Choice(SandboxDefine.players, SandboxDefine.you),
        ["position"] = SandboxUtils.Choice(SandboxDefine.positions, "0"),
        ["max_hp"] = "100",
        ["hp"] = "100",
        ["shield"] = "0",
    }, rows => Change(new()
    {
        fighters =
        [
            new()
            {
                // The names must match the keys of the form above. All rows are read before Change
                // is called, so an hp of "-5" throws first: nothing is sent, and the form stays
                // open with that row marked. Number refuses what is below 0, which keeps the casts
                // to uint from wrapping.
                fighter_code = rows.Choice("fighter_code"),
                character_class = rows.Choice("character_class"),
                player_index = (uint)SandboxUtils.PlayerIndexToInt(rows.Choice("player_index")),
                position = int.Parse(rows.Choice("position"), System.Globalization.CultureInfo.InvariantCulture),
                max_hp = (uint)rows.Number("max_hp"),
                hp = (uint)rows.Number("hp"),
                shield = (uint)rows.Number("shield"),
                disabled = 0,
                attack_disabled = 0,
                skill_disabled = 0,
                shield_disabled = 0,
                power_disabled = 0,
                meditate = 0,
                stun = 0,
                sleep = 0,
                is_alive = true,
            },
        ],
    }));

    protected override void OnBeforeShow(object initData)
    {
        base.OnBeforeShow(initData);
        skipToTurn.SetQuietly("");
        MarkWrong(skipToTurn, false);
        FillStatuses();
    }

    private void Change(UpdateBattleState edit)
    {
        SandboxRequests.Send(edit);
        Hide();
    }

    private void FillStatuses()
    {
        var rows = Locators.DataSystem.Get<StatusInfos>();
        // A status whose code has no row, or whose row has no image, is left out and isn't counted
        // either.
        var shown = Scenes.Find<BattleController>().battleState.GetAllStatuses()
            .Where(status => !status.IsActive && !string.IsNullOrEmpty(rows.Get(status.Info.statusCode)?.image)).ToList();
        statusCount.SafeText($"{shown.Count}");
        Utils.ShowCachedViews(statusBigTemplate, shown, poolBig, (icon, status) =>
        {
            icon.Setup(status);
            icon.SetTooltipVisible(true);
            icon.SetupStackAndNameFighterInfo(ManyStatuses, MostWithNames);
        });
    }
}
