/*
 * Answers from the store settings in HttpConstants.Current whether tokens of a standard may be
 * shown or received, and allows everything when those settings are not enabled.
 */
using Mobu;

/// <summary>What the store that the game came from allows of tokens of the chain.</summary>
public static class AppStoreHelper
{
    public static bool ShouldShowNFT(string tokenStandard) => IsAllowed(tokenStandard, receive: false);

    public static bool ShouldReceiveNFT(string tokenStandard) => IsAllowed(tokenStandard, receive: true);

    private static bool IsAllowed(string tokenStandard, bool receive)
    {
        var store = HttpConstants.Current.store;
        if (!store.enable)
        {
            return true;
        }
        // Also refuses when there is no instance at all.
        if (GameServerAPI.UnsafeInstance is not { isBeforeLoginLoaded: true })
        {
            return false;
        }
        var token = store.tokens.Find(token => token.tokenStandard == tokenStandard);
        // A standard that the store does not list is allowed.
        return token == null || (receive ? token.canReceive : token.canShow);
    }
}
