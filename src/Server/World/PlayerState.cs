namespace Mobu.Server;

/// <summary>Where a player stands between home and battle.</summary>
sealed class PlayerState
{
    public const string Idle = "idle", Queued = "queued", Challenging = "challenging", Challenged = "challenged";

    public string State { get; set; } = Idle;
    public string PreviousState { get; set; } = Idle;

    /// <summary>Unix seconds.</summary>
    public long Since { get; set; }

    public StateData Data { get; set; } = new();

    public void Become(string state, long now, StateData? data = null)
    {
        PreviousState = State;
        State = state;
        Since = now;
        Data = data ?? new();
    }
}

sealed record StateData
{
    /// <summary>The websocket address of the battle server.</summary>
    public string? Connection { get; init; }

    public string? Mode { get; init; }
    public string? Challenger { get; init; }
    public string? Challengee { get; init; }
    public string? FriendID { get; init; }
}
