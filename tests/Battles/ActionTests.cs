/*
 * Puts one made-up action after another into a running practice battle and checks that the
 * playback ends each change they carry. Reflection finds the action kinds and fills their lists,
 * so a new kind is covered without a change here. The connection's queue takes the records, and
 * the ActionEnded event tells what was played.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Plenk.Collections;
using Tovren.State;
using Xunit;
using BattleAction = Tovren.State.Action;

namespace Mobu.Playthrough;

/// <summary>Also the kinds that the services on this machine never send.</summary>
public sealed class ActionTests
{
    [Fact]
    public void Every_kind_of_action_brings_all_its_changes_also_when_it_was_blocked()
    {
        using var player = new Player(Player.NewHome());
        player.GoToArena();
        player.Press("Practice/Button");
        // On the player's own turn with an idle playback, the queue is left to the records made
        // below.
        player.WaitFor(() => Scenes.Find<BattleController>() is { initialized: true, IsOwnTurn: true, playback.IsBusy: false }, "The own turn");
        var battle = Scenes.Find<BattleController>()!;
        var (changes, played) = (new Dictionary<BattleAction, string>(), new HashSet<BattleAction>());
        // Has to listen before the first record is queued, or early changes would be missed.
        battle.playback.ActionEnded += action => played.Add(action);
        foreach (var kind in typeof(BattleAction).GetNestedTypes().Where(type => type.IsSealed && typeof(IAction).IsAssignableFrom(type)))
        {
            foreach (var isBlocked in new[] { false, true })
            {
                var record = (IAction)Activator.CreateInstance(kind)!;
                // Kinds without this property are simply queued twice.
                kind.GetProperty("IsBlocked")?.SetValue(record, isBlocked);
                foreach (var list in kind.GetProperties().Where(list => list.PropertyType == typeof(Vector<BattleAction>)))
                {
                    // A new one is a change of the state.
                    var change = new BattleAction();
                    // Add throws on a key it already has, so each change must be distinct; the
                    // name of the kind is kept for the failure message.
                    changes.Add(change, kind.Name);
                    list.SetValue(record, new Vector<BattleAction>(default, [change]));
                }
                battle.connection.pendingActions.Enqueue(new() { Variant = (Plenk.State.IState)record });
            }
        }
        // An empty queue alone isn't enough, as the last action may still be playing.
        player.WaitFor(() => battle is { connection.pendingActions.Count: 0, playback.IsBusy: false }, "The end of all actions");
        // Without any changes the next check would pass and prove nothing.
        Assert.NotEmpty(changes);
        // Comparing names with an empty list makes a failure show which kinds lost a change.
        Assert.Equal([], changes.Where(change => !played.Contains(change.Key)).Select(change => change.Value));
    }
}
