/*
 * Decides whether a status is in force and which of its numbers are displayed.
 */
using Plenk.Collections;

namespace Tovren.State;

public sealed partial class StatusState
{
    /// <summary>
    /// A missing countdown counts as run out, while one above zero still holds the status back.
    /// </summary>
    public bool IsActive =>
        (Countdown.ValueOrDefault?.IsZero ?? true) && !Duration.IsZero && Deactivated == 0;

    public uint Turns => Duration.TurnsVariant?.NumTurn ?? 0u;

    /// <summary>
    /// IsShown must stand first: it is false when Info.master is null, so the reads of master
    /// behind it are skipped.
    /// </summary>
    public bool ShouldShowTurns => IsShown && Info.master.showTurn && Turns != 0;
    public bool ShouldShowStacks => IsShown && Info.master.showStack && Stacks != 0;

    private bool IsShown => !string.IsNullOrEmpty(Info.master?.image) && IsActive && !Info.Invisible;

    public static StatusState Create(
        uint stacks, uint deactivated, Duration duration, StateList<uint> affectedFighterIndices, StatusInfo info) => new()
        {
            Deactivated = deactivated,
            Stacks = stacks,
            Duration = duration,
            AffectedFighterIndices = affectedFighterIndices,
            Info = info,
        };
}
