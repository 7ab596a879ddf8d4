using System.Collections.Generic;
using Tovren.State;

namespace Mobu;

/// <summary>A recorded battle in which each move of the player ends a step of the lesson, and each step releases messages.</summary>
public sealed class ReplayTutorialBattleProcessor : ReplayBattleProcessor
{
    private readonly Queue<ActionMessage> waitingMessages = [];

    /// <summary>The player did something that the server would be asked for.</summary>
    public event Action Moved;

    public void AddMessages(int upToMessageIndex)
    {
        while (waitingMessages.TryPeek(out var next) && next.Index <= upToMessageIndex)
        {
            Take(waitingMessages.Dequeue(), isNews: true);
        }
    }

    public override void RequestCastCard(int cardUniqueId, int[] fighters, int[] positions) => Moved?.Invoke();

    public override void RequestLunarTribute(uint[] cards) => Moved?.Invoke();

    public override void RequestEndTurn() => Moved?.Invoke();

    public override void RequestSurrender() => Moved?.Invoke();

    public override void RequestSelectCardTarget(uint cardId, uint[] cards) => Moved?.Invoke();

    public override void RequestCancelPlayCard(uint cardId) => Moved?.Invoke();

    protected override void AddAllMessages()
    {
        foreach (var message in replayStage.GetActions())
        {
            waitingMessages.Enqueue(message);
        }
        controller.clock.NextFrame(() => AddMessages(battleState.startMessageIndex + 1));
    }
}
