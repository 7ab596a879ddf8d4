using System;
using System.Collections.Generic;
using Engine;
using Tovren.State;

namespace Mobu;

/// <summary>
/// Where the messages of a battle come from, and where the player's moves go. Each kind of battle has its own; this one
/// takes no moves.
/// </summary>
public abstract class BattleProcessor : Component
{
    [NotInTemplate] public BattleController controller;

    /// <summary>What is still to be played, in order.</summary>
    public readonly Queue<BattleAction> pendingActions = [];

    public readonly Dictionary<uint, ActionMessage> rawMessages = [];

    /// <summary>None until the server tells what the battle brought.</summary>
    [NotInTemplate] public EndBattleData.Data battleReward;

    /// <summary>As soon as a message arrives; its actions stand in the queue already.</summary>
    public event Action<ActionMessage> OnNewRawMessage;

    protected BattleState battleState => controller.battleState;

    /// <summary>Once the controller knows its battle.</summary>
    public virtual void InitConnection()
    {
    }

    /// <param name="answered">Gets the answer to exactly this request; never called when there is none.</param>
    public virtual void Request(RequestJson request, Action<ResponseJson> answered = null)
    {
    }

    public virtual void RequestGameReady()
    {
    }

    public virtual void RequestCastCard(int cardUniqueId, int[] fighters, int[] positions)
    {
    }

    public virtual void RequestLunarTribute(uint[] cards)
    {
    }

    public virtual void RequestEndTurn()
    {
    }

    public virtual void RequestSurrender()
    {
    }

    /// <summary>The player closes the game, and has not chosen an end for his battle.</summary>
    public virtual void RequestQuit()
    {
    }

    /// <summary>The player gives away a link to the battle.</summary>
    public virtual void RequestShare()
    {
    }

    public virtual void RequestSelectCardTarget(uint cardId, uint[] cards)
    {
    }

    public virtual void RequestCancelPlayCard(uint cardId)
    {
    }

    public virtual void RequestAnimateDone()
    {
    }

    protected void Take(ActionMessage message, bool isNews)
    {
        foreach (var action in message.GetActions())
        {
            pendingActions.Enqueue(action);
        }
        rawMessages[message.Index] = message;
        if (isNews)
        {
            OnNewRawMessage?.Invoke(message);
        }
    }
}
