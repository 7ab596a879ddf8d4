/*
 * Numbers the battle socket's requests by position, from none = 0 to direct_message = 31, since
 * only max has a value of its own. Inserting, moving or removing one renumbers those behind it, so
 * a new type belongs after direct_message.
 */
namespace Mobu;

/// <summary>What a request on the battle's socket asks for.</summary>
public enum RequestMessageType
{
    none,
    authenticate,
    ping,
    start_pve,
    start_practice_pvp,
    start_ranked_pvp,
    start_tutorial_pvp,
    start_challenge,
    start_mode,
    dequeue,
    live_view_request,
    live_view_cancel,
    get_battle_state,
    get_initiate_log,
    surrender,
    rps_ready,
    rps_select_rps,
    rps_select_order,
    game_buff_input,
    cheat_result,
    update_battle_state,
    ready,
    cast_card,
    select_card_target,
    cancel_play_card,
    animate_done,
    lunar_tribute,
    get_action_logs,
    get_action_logs_for_viewer,
    end_turn,
    break_afk,
    direct_message,

    /// <summary>All types lie below it.</summary>
    max = 127,
}
