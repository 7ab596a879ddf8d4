#nullable enable
using Engine;

namespace Mobu;

/// <summary>The pause between the actions of two messages, so that the eye can follow.</summary>
public sealed class ActionSlower(BattleController controller)
{
    private double lastActionDone = double.MinValue;
    private uint lastMessageIndex;

    private static double CurrentTime => HttpConstants.Current.battleSpeed.useScaledTime ? Time.Now : Time.RealNow;

    /// <summary>What one message brought plays in one go, but for the computer's cards: each of them gets its pause.</summary>
    public bool ShouldPlayAction(BattleAction action) =>
        (action.MessageIndex == lastMessageIndex && !IsPlayOfMachine(action)) || CurrentTime - lastActionDone >= controller.rules.Interval;

    public void BeginPlayAction(BattleAction action) => lastMessageIndex = action.MessageIndex;

    public void EndPlayAction() => lastActionDone = CurrentTime;

    private bool IsPlayOfMachine(BattleAction action) =>
        action.CardPlayVariant != null && controller.gameInfo.battleType == BattleType.pvb && controller.battleState.TurnPlayerIndex != controller.mainViewTeam;
}
