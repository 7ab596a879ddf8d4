/*
 * Keeps the items, claimed level rewards, mails and crafting statistics from replies. Rewards and
 * mails come in pages: each page is merged with the old state, and NextPage then dispatches the
 * request for the one behind it, whose reply comes back to the same reducer until no page is left.
 */
using Core;
using Engine;

namespace Mobu;

public sealed class UserItemsReducer : TheReducer<UserItemsData>
{
    /// <summary>The older state stays as it was, so that listeners see what was gained.</summary>
    protected override UserItemsData Reduce(UserItemsData state, FluxAction action)
    {
        if (action.Type != FluxActions.Type.GetUserItems || action.Reply<UserItemsData>(Json.Plain) is not { } reply)
        {
            return state;
        }
        var items = new UserItemsData();
        items.AddRange(state.Items);
        return items.With(reply);
    }
}

public sealed class UserLevelRewardsReducer : TheReducer<UserLevelRewardsData>
{
    protected override UserLevelRewardsData Reduce(UserLevelRewardsData state, FluxAction action)
    {
        if (action.Type != FluxActions.Type.GetUserLevelRewards || action.Reply<UserLevelRewardsData>(Json.Plain) is not { } reply)
        {
            return state;
        }
        reply.MergeOld(state);
        NextPage.Ask(reply.Range, FluxActions.GetUserLevelRewards);
        return reply;
    }
}

public sealed class UserMailsReducer : TheReducer<UserMailsData>
{
    protected override UserMailsData Reduce(UserMailsData state, FluxAction action)
    {
        if (action.Type != FluxActions.Type.GetMails || action.Reply<UserMailsData>(Json.Plain) is not { } reply)
        {
            return state;
        }
        var now = Time.UtcNow.ToUnixTimeS();
        reply.MergeOld(state);
        // Runs after the merge, so mails kept from before expire here too. A mail whose time is
        // exactly now is gone already.
        reply.RemoveAll(mail => mail.expiresAt <= now);
        NextPage.Ask(reply.Range, FluxActions.GetMails);
        // Comes after the expired ones are removed, so the mails put in here don't go through that
        // check in this pass.
        MailService.InjectMails(reply);
        return reply;
    }
}

public sealed class CraftingDataReducer : TheReducer<CraftingStats>
{
    protected override CraftingStats Reduce(CraftingStats state, FluxAction action)
    {
        switch (action.Type)
        {
            case FluxActions.Type.GetCraftingStats:
                return action.Reply<CraftingStats>(Json.Plain) ?? state;
            // A craft counts only if its reply has a pity with an id above zero; otherwise the
            // statistics stay as they are.
            case FluxActions.Type.CraftRuneCharm when action.Reply<CraftRuneCharmResponse>(Json.Plain)?.pity is { id: > 0 } pity:
                // The change is made on a copy, so the old state keeps its numbers. Removing the
                // known pity first leaves one record for each id.
                var stats = Json.Copy(state);
                stats.pities.RemoveAll(known => known.id == pity.id);
                stats.pities.Add(pity);
                return stats;
            default:
                return state;
        }
    }
}

/// <summary>What the statistics read of the reply to a craft.</summary>
public class CraftRuneCharmResponse
{
    public UserPity pity;
}

internal static class NextPage
{
    /// <summary>Asks for the page behind this one. A page without a size has none.</summary>
    public static void Ask(Range range, System.Func<int, int, FluxAction> request)
    {
        // With offset 0 and limit 50 the next request is for 50 and 50, then for 100 and 50, until
        // hasNext is false. A limit of 0 would ask for the same offset again and again.
        if (range.hasNext && range.limit > 0)
        {
            GameServerAPI.Dispatch(request(range.offset + range.limit, range.limit));
        }
    }
}
