using Engine;
using Plenk.Collections;
using Tovren.State;

namespace Mobu;

/// <summary>
/// The only one who signs on to the changes of the battle's state. They are told before the new value is stored, so
/// every reaction waits for the next frame. All others hear the news that are posted from here.
/// </summary>
public partial class StateListeners : Component
{
    [NotInTemplate] public BattleController controller;

    private BattleState battleState => controller.battleState;

    private BattleHud hud => controller.hud;

    public void Listen()
    {
        ListenToStatuses();
        ListenToFighters();
        ListenToCards();
        ListenToTurns();
        ListenToPlayers();
    }

    /// <summary>What the state was like at the start raised no events, so it is told once in full.</summary>
    public void ApplyAll()
    {
        ApplyFighterStatuses();
        ApplyFighterIntents();
        foreach (var player in battleState.Players)
        {
            ShowPiles(player);
            ShowEnergy(player, player.Energy);
            ShowEnergyBurst(player);
            hud.CheckCardBonus(player.PlayerIndex, player.CardDrawPerTurn);
            foreach (var fighter in player.Fighters)
            {
                ShowHp(fighter);
                ShowShield(fighter);
                ShowCardsOf(fighter);
            }
        }
        ShowTeamHp();
    }

    private void Later(Action react) => controller.clock.NextFrame(react);

    /// <summary>The state outlives the battle, and must not keep all of it in memory.</summary>
    private void ListenTo<T>(StateList<T> list, Action react)
    {
        list.OnPush += (_, _) => Later(react);
        list.OnPop += (_, _) => Later(react);
        list.OnUpdate += (_, _) => Later(react);
        WhenGone(list.ClearPushHandlers);
        WhenGone(list.ClearPopHandlers);
        WhenGone(list.ClearUpdateHandlers);
    }

    private void ListenTo<T>(StateMap<T> map, Action react)
    {
        map.OnInsert += (_, _) => Later(react);
        map.OnRemove += (_, _) => Later(react);
        WhenGone(map.ClearInsertHandlers);
        WhenGone(map.ClearRemoveHandlers);
    }
}
