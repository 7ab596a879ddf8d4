/*
 * Plain data for a status in an edit, used by UpdateBattleState and PlayerSecret. StatusInfo says
 * which status it is, and two Durations of the same shape hold its countdown and its length.
 */
#nullable enable
using System.Collections.Generic;

namespace Mobu.Sandbox;

public sealed class Status
{
    /// <summary>None for a new one.</summary>
    public uint? status_id;
    public StatusInfo? info;
    public List<int>? affected_player_indices;
    public List<int>? affected_fighter_indices;

    /// <summary>Until it begins.</summary>
    public Duration? countdown;
    public Duration? duration;
    public uint? stacks;
    public uint? max_stacks;
}

public sealed class StatusInfo
{
    public string? status_code;
    public string? status_type;
}

public sealed class Duration
{
    public string? type;
    public int? turns;
    public int? uses;
}
