/*
 * Opens the forms with which developers change a battle and turns the answers into edits for
 * SandboxRequests. A button's method looks up the hierarchy for the fighter popup or player info
 * it sits in, fills a form with the present values through Ask, and sends from the callback that
 * the form runs on submit. The row names are the keys by which the callback reads the answers, so
 * both places must agree. The helpers for players, fighter numbers and choices serve the other
 * sandbox windows, too.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;
using UIManagement;
using static Mobu.Sandbox.SandboxDefine;

namespace Mobu.Sandbox;

/// <summary>What the developers' buttons of a battle do. Each opens a form whose answer changes the battle on the server.</summary>
public class SandboxUtils : Component
{
    private static BattleController Controller => Scenes.Find<BattleController>();

    /// <summary>The side of the viewed player for "you", and the other one for all else.</summary>
    public static int PlayerIndexToInt(string player) => player == you ? Controller.mainViewTeam : 1 - Controller.mainViewTeam;

    /// <summary>
    /// The reverse of PlayerIndexToInt. Both go by mainViewTeam at the time of the call: if it is
    /// 1, "you" stands for 1 and the opponent for 1 - 1 = 0.
    /// </summary>
    public static string PlayerIndexToString(uint index) => index == Controller.mainViewTeam ? you : opponent;

    /// <summary>Living fighters, by their numbers.</summary>
    public static List<string> FighterIndices() => [.. Controller.battleState.Fighters.Where(fighter => fighter.IsAlive).Select(fighter => Text(fighter.FighterIndex))];

    /// <summary>
    /// Gives plain digits without separators, so that fighter numbers used as options can be parsed
    /// back with the invariant culture.
    /// </summary>
    public static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    public void OpenSandboxHUB() => UIManager.Open(UINames.SandboxHUB);

    public void OpenAddStatusDialog()
    {
        var popup = PopupAbove(this);
        // A fighter without a status makes the dialog start a new one. The popup closes when the
        // dialog is hidden, whether or not anything was submitted.
        UIManager.Open(UINames.UpsertStatusDialog, new UpsertStatusDialog.ViewData { fighterIndex = popup.fighter.FighterIndex, onHidden = () => Close(popup) });
    }

    public static void OpenEditStatusDialog(StatusView status)
    {
        var popup = PopupAbove(status);
        UIManager.Open(UINames.UpsertStatusDialog, new UpsertStatusDialog.ViewData { status = status.state, onHidden = () => Close(popup) });
    }

    public void OpenAddCards() => OpenAddCards(PopupAbove(this));

    /// <param name="popup">Whose fighter gets the cards, unless another one is chosen.</param>
    public static void OpenAddCards(InGameFighterInfoView popup)
    {
        // Without a popup, as when SandboxHUB calls, there is no fighter, and the rows for player
        // and fighter start with nothing chosen.
        var fighter = popup.OrNull()?.fighter;
        Ask("Add Cards", "Add", new()
        {
            ["tool_code"] = Choice(Locators.DataSystem.Get<ToolCardInfos>().Select(tool => tool.code), isMultiple: true),
            ["player_index"] = Choice(players, fighter == null ? null : PlayerIndexToString(fighter.PlayerIndex)),
            ["fighter_index"] = Choice(FighterIndices(), fighter == null ? null : Text(fighter.FighterIndex)),
        }, rows =>
        {
            // Sends one request for each chosen card, so three codes make three requests. A
            // missing player throws in the first round, before anything is sent, and keeps the
            // form open.
            foreach (var code in rows.Choices("tool_code"))
            {
                // The fighter is optional, so this reads Choices and not Choice, which would
                // throw. With none chosen, owner is null, TryRead fails and fighter_index stays
                // null.
                var owner = rows.Choices("fighter_index").FirstOrDefault();
                SandboxRequests.Send(new()
                {
                    cards = [new() { tool_code = code, player_index = PlayerIndexToInt(rows.Choice("player_index")), fighter_index = ToolWindow.TryRead(owner, out var index) ? index : null }],
                });
            }
            Close(popup);
        });
    }

    public void OpenFighterDialog()
    {
        var popup = PopupAbove(this);
        var fighter = popup.fighter;
        Ask("Update Fighter", "Send", new() { ["max_hp"] = fighter.MaxHp, ["hp"] = fighter.Hp, ["shield"] = fighter.Shield }, rows =>
        {
            var (max, hp, shield) = (rows.Number("max_hp"), rows.Number("hp"), rows.Number("shield"));
            // Health is capped at the maximum: 150 of 100 becomes 100. The check for 0 comes after
            // it and so also catches a maximum of 0.
            hp = System.Math.Min(hp, max);
            if (hp == 0)
            {
                UIManager.ShowMessagePopup(I2L.error, "Nooooo. Do not set HP = 0");
                // Leaves only this callback. As nothing is thrown, the form closes, while the
                // popup stays open and nothing is sent.
                return;
            }
            SandboxRequests.Send(new() { fighters = [new(fighter) { max_hp = (uint)max, hp = (uint)hp, shield = (uint)shield }] });
            Close(popup);
        });
    }

    public void OpenEditEnergyDialog()
    {
        var player = GetAbove<BattlePlayerInfo>().playerState;
        Ask("Update Energy", "Send", new()
        {
            ["energy"] = player.Energy,
            ["energy_per_turn"] = player.EnergyPerTurn,
            ["remnants"] = player.Remnants,
            ["max_remnants"] = player.MaxRemnants,
        }, rows =>
        {
            var edit = new Player(player)
            {
                energy = rows.Number("energy"),
                energy_per_turn = rows.Number("energy_per_turn"),
                remnants = rows.Number("remnants"),
                max_remnants = rows.Number("max_remnants"),
                discard_pile = null,
                banish_pile = null,
                transform_pile = null,
            };
            // Refuses only a raised number that reaches the maximum. With 3 remnants and a maximum
            // of 5, 4 passes and 5 doesn't; an unchanged 3 passes even if the maximum is lowered
            // to 3.
            if (edit.remnants > player.Remnants && edit.remnants >= edit.max_remnants)
            {
                UIManager.ShowMessagePopup(I2L.error, "Noooo. Do not set remnant >= max_remnant");
                return;
            }
            SandboxRequests.Send(new() { players = [edit] });
        });
    }

    /// <summary>
    /// The rows appear in the order in which they are given. If onSubmit throws an
    /// UnreadableRowException, the form marks that row and stays open; if it returns, the form
    /// closes.
    /// </summary>
    public static void Ask(string title, string submit, OrderedDictionary<string, object> rows, System.Action<Dictionary<string, object>> onSubmit) =>
        UIManager.Open(UINames.MultipleFieldDialog, new MultipleFieldDialog.ViewData { title = title, submit = submit, values = rows, onSubmit = onSubmit });

    /// <param name="chosen">None for nothing.</param>
    public static MassSelectionDialog.ViewData Choice(IEnumerable<string> options, string chosen = null, bool isMultiple = false) =>
        new() { options = [.. options], selectedOptions = chosen == null ? [] : [chosen], multiple = isMultiple };

    private static InGameFighterInfoView PopupAbove(Component button) => button.GetAbove<InGameFighterInfoView>(inactive: true);

    /// <summary>
    /// The form is answered later, when the popup may be gone, and some callers have none: then
    /// nothing happens.
    /// </summary>
    private static void Close(InGameFighterInfoView popup) => popup.OrNull()?.Hide();
}
