using Newtonsoft.Json;

namespace Mobu.Server;

/// <summary>Where a player stands between home and battle.</summary>
internal sealed class PlayerState
{
    public const string Idle = "idle", Queued = "queued", Challenging = "challenging", Challenged = "challenged",
        InBattle = "in_game_pvp", InAdventure = "in_game_pve";

    public string State { get; set; } = Idle;
    public string PreviousState { get; set; } = Idle;

    /// <summary>Unix seconds.</summary>
    public long Since { get; set; }

    public StateData Data { get; set; } = new();

    /// <summary>The team that goes into the battle.</summary>
    [JsonIgnore] public int TeamID { get; set; }

    /// <summary>The place in the adventure that the player goes to.</summary>
    [JsonIgnore] public (int Level, int Node) Goal { get; set; }

    public void Become(string state, long now, StateData? data = null)
    {
        PreviousState = State;
        State = state;
        Since = now;
        Data = data ?? new();
    }
}

internal sealed record StateData
{
    /// <summary>The websocket address of the battle server.</summary>
    public string? Connection { get; init; }

    public string? Mode { get; init; }
    public string? Challenger { get; init; }
    public string? Challengee { get; init; }
    public string? FriendID { get; init; }
}
