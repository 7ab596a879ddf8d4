using System;
using Engine;
using Plenk.Collections;
using Plenk.State.Event;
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
            foreach (var fighter in player.Fighters)
            {
                ShowHp(fighter);
                ShowShield(fighter);
                ShowCardsOf(fighter);
            }
        }
        ShowTeamHp();
        ShowLunarTribute();
    }

    private void Later(Action react) => controller.clock.NextFrame(react);

    /// <summary>A list is signed on to anew when it is replaced whole. It outlives the battle, and must not keep all of it in memory.</summary>
    private void ListenTo<T>(StateList<T> list, Action react)
    {
        list.OnPush += Pushed;
        list.OnPop += Popped;
        list.OnUpdate += Updated;
        WhenGone(() =>
        {
            list.OnPush -= Pushed;
            list.OnPop -= Popped;
            list.OnUpdate -= Updated;
        });

        void Pushed(object sender, ListPushEventArgs<T, StateList<T>> change) => Later(react);
        void Popped(object sender, ListPopEventArgs<T, StateList<T>> change) => Later(react);
        void Updated(object sender, FieldUpdateEventArgs<T, StateList<T>> change) => Later(react);
    }

    private void ListenTo<T>(StateMap<T> map, Action react)
    {
        map.OnInsert += Inserted;
        map.OnRemove += Removed;
        WhenGone(() =>
        {
            map.OnInsert -= Inserted;
            map.OnRemove -= Removed;
        });

        void Inserted(object sender, MapInsertEventArgs<T, StateMap<T>> change) => Later(react);
        void Removed(object sender, MapRemoveEventArgs<T, StateMap<T>> change) => Later(react);
    }
}
