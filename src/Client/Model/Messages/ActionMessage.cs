using System;
using System.Collections.Generic;

namespace Tovren.State;

public sealed partial class ActionMessage
{
    private const int ActionsPerMessage = 1000;

    /// <summary>The actions in playing order, each stamped with its message and its number in the battle.</summary>
    public List<Action> GetActions()
    {
        var actions = new List<Action>(Actions.Count);
        foreach (var action in Actions)
        {
            action.ActionMessage = this;
            action.MessageIndex = Index;
            action.ActionIndex = unchecked((int)Index * ActionsPerMessage + actions.Count);
            actions.Add(action);
        }
        return actions;
    }

    /// <summary>Seconds left in the turn now; negative when it should be over.</summary>
    public int GetTimeToTurnEnd()
    {
        long elapsed = Math.Max(0, Engine.Time.Provider.GetUtcNow().ToUnixTimeSeconds() - Timestamp);
        return (int)(TimeToTurnEnd - elapsed);
    }
}
