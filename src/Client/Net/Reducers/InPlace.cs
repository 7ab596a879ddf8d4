namespace Mobu;

internal static class InPlace
{
    /// <summary>Puts the records of a reply into a state, in the place of their older ones.</summary>
    public static TState With<TState, TRecord>(this TState state, UserResponseData<TRecord> reply)
        where TState : UserResponseData<TRecord>
        where TRecord : class, IUserData
    {
        if (reply != null)
        {
            state.AddOrReplace(reply.Items);
            state.forceChanges = true;
        }
        return state;
    }
}
