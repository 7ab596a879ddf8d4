/*
 * Keeps the player's daily event records by event, from the replies to asking for, claiming and
 * reclaiming a reward.
 */
using Core;

namespace Mobu;

/// <summary>Files each reply under the event that was asked for.</summary>
public sealed class DailyEventReducer : TheReducer<UserDailyEventResponseData>
{
    protected override UserDailyEventResponseData Reduce(UserDailyEventResponseData state, FluxAction action)
    {
        // The event id comes from the request and not from the reply, so a request whose data is
        // no text changes nothing.
        if (action.Type is not (FluxActions.Type.GetUserDailyReward or FluxActions.Type.ClaimDailyReward or FluxActions.Type.ReclaimDailyReward)
            || action.requestData is not string eventId
            || action.Reply<UserDailyEventData>(Json.Plain) is not { } reply)
        {
            return state;
        }
        reply.eventId = eventId;
        state.userDailyEventDatas[eventId] = reply;
        // Only the wrapper is new. The dictionary is shared with the old state, which therefore
        // shows the reply too.
        return new() { userDailyEventDatas = state.userDailyEventDatas };
    }
}
