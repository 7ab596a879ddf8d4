#nullable enable
namespace Mobu;

/// <summary>Takes one action after the other from the connection and has it played.</summary>
public sealed class ActionQueue(BattleController controller)
{
    private readonly ActionSlower slower = new(controller);

    /// <summary>How many views hold the queue at this moment.</summary>
    public int WaitingCount { get; private set; }

    private bool IsIdle => !controller.playback.IsBusy && WaitingCount == 0;

    public void CountWaiting() => WaitingCount++;

    /// <param name="delay">Seconds more in a recording, where nobody else sets the pace.</param>
    public async void UnCountWaiting(float delay)
    {
        if (controller.rules.IsRecording)
        {
            await controller.clock.Wait(delay);
        }
        WaitingCount--;
    }

    /// <summary>Once a frame. When nothing is left and the state names a winner, the battle is over.</summary>
    public void PlayNext()
    {
        if (!IsIdle)
        {
            return;
        }
        if (!controller.connection.pendingActions.TryPeek(out var next))
        {
            if (controller.battleState.Winner.IsSome)
            {
                controller.end.OnGameOver();
            }
        }
        else if (slower.ShouldPlayAction(next) && controller.playback.IsAllowed(next))
        {
            controller.connection.pendingActions.Dequeue();
            Play(next);
        }
    }

    private async void Play(BattleAction action)
    {
        slower.BeginPlayAction(action);
        controller.hints.Apply(action.MessageIndex);
        await controller.playback.Play(action);
        // Also for cards that have only come with it.
        controller.hints.Apply(action.MessageIndex);
        slower.EndPlayAction();
    }
}
