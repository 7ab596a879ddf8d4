#nullable enable
using System.Collections.Generic;

namespace Mobu.Sandbox;

/// <summary>What a developer wants to have changed in the running battle. What isn't set isn't sent, and stays as it is.</summary>
public sealed class UpdateBattleState
{
    public bool? skip_bot_action;
    public int? turn_number;
    public int? turn_player_index;
    public int? chimera_wave_number;
    public List<Player>? players;
    public List<PlayerSecret>? player_secrets;

    /// <summary>Those without an index are to come.</summary>
    public List<Fighter>? fighters;
    public List<Status>? statuses;

    /// <summary>The uppermost card first.</summary>
    public List<uint>? draw_orders;
    public List<Card>? cards;
}
