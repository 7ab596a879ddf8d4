#nullable enable
using System;
using System.Collections.Generic;
using Plenk.State;
using Tovren.State;

namespace Mobu;

/// <summary>The nodes of an action's tree that change the battle's state. All others only tell how it came about.</summary>
public static class StateChanges
{
    public static bool IsChange(IState node) => node is BattleAction.Raw or BattleAction.PlayerSecretRaw;

    /// <param name="failed">Told of every part that can't be applied; the others are.</param>
    public static void Apply(BattleState state, IState change, Action<Exception> failed)
    {
        if (change is BattleAction.Raw raw)
        {
            Replay(state, raw.Entries, failed);
        }
        // Who isn't there has no secrets that could change.
        else if (change is BattleAction.PlayerSecretRaw secret && secret.PlayerIndex < state.PlayerSecrets.Count)
        {
            Replay(state.PlayerSecrets[(int)secret.PlayerIndex], secret.Entries, failed);
        }
    }

    private static void Replay<T>(T root, IEnumerable<LogEntry> entries, Action<Exception> failed)
        where T : IState
    {
        foreach (var entry in entries)
        {
            try
            {
                StateReplayer.Replay(ref root, entry);
            }
            catch (Exception e)
            {
                failed(e);
            }
        }
    }
}
