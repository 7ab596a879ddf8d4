#nullable enable

namespace Mobu;

/// <summary>
/// How this battle is looked at, made once at its start. All other code of the battle asks here, never the view mode.
/// </summary>
/// <param name="Plays">The player's moves are taken and sent.</param>
/// <param name="Predicts">Energy follows a message when it arrives, before it is played.</param>
/// <param name="SeesSecrets">Both hands are open.</param>
/// <param name="Interval">Seconds between the actions of two messages.</param>
public sealed record ViewRules(
    LiveMode Mode, bool Plays, bool Predicts, bool SeesSecrets, bool IsRecording, bool IsSpectator,
    bool IsPve, bool IsSandbox, bool IsTutorial, bool IsHaunted, bool AgainstMachine, double Interval)
{
    public static ViewRules For(LiveMode mode, string battleType)
    {
        var speed = HttpConstants.Current.battleSpeed;
        var plays = mode == LiveMode.Live;
        return new(
            Mode: mode,
            Plays: plays,
            Predicts: plays,
            SeesSecrets: !plays,
            IsRecording: mode == LiveMode.Replay || plays && BattleType.IsRecordedLesson(battleType),
            IsSpectator: mode == LiveMode.LiveView,
            IsPve: BattleType.IsPvE(battleType),
            IsSandbox: battleType == BattleType.sandbox,
            IsTutorial: BattleType.isTutorial(battleType),
            IsHaunted: battleType == BattleType.haunted,
            AgainstMachine: BattleType.isVsMachine(battleType),
            Interval: mode == LiveMode.Replay ? speed.replayActionDelay : speed.liveActionDelay);
    }
}
