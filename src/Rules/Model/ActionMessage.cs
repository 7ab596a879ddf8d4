namespace Mobu.Rules.Model;

public sealed partial class ActionMessage
{
    /// <summary>The message as it is sent at a moment.</summary>
    /// <param name="timestamp">In Unix seconds.</param>
    /// <param name="secondsLeft">In the turn.</param>
    public ActionMessage At(long timestamp, int secondsLeft) => new()
    {
        Index = Index,
        Actions = Actions,
        CardPlayHints = CardPlayHints,
        TurnNumber = TurnNumber,
        Timestamp = timestamp,
        TimeToTurnEnd = secondsLeft,
    };
}
