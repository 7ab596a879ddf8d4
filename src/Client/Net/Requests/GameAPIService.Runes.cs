/*
 * Sends runes to be upgraded, one group or many at a time, and books the outcome. Both calls
 * return the reply with the new runes filled in from RuneInfos, which the server doesn't send. If
 * the reply counts as a success, AddToItems applies its differences to the inventory.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>Several runes become one better rune.</summary>
public partial class GameAPIService
{
    public class MassUpgradeRequestItems
    {
        public List<UserItem> items = [];
        public List<UserItem> utilityItems = [];
    }

    public class UpgradeRuneResponse
    {
        public bool isSuccess;
        public List<UserItem> deltaItems;

        [JsonIgnore]
        public RuneInfo upgradedRuneInfo;

        /// <summary>
        /// The flag alone is not enough, because AddToItems walks through the list and would throw
        /// on null.
        /// </summary>
        public bool Success => isSuccess && deltaItems is { Count: > 0 };
    }

    public class MassUpgradeRuneResponse
    {
        public List<UserItem> deltaItems;

        [JsonIgnore]
        public List<(RuneInfo rune, int count)> upgradedRuneInfos;

        [JsonIgnore]
        public List<UserItem> UpgradedUserItems = [];

        /// <summary>
        /// This reply has no flag of its own, so any change of items counts as success.
        /// </summary>
        public bool Success => deltaItems is { Count: > 0 };
    }

    /// <returns>Null when the call failed.</returns>
    public async Task<UpgradeRuneResponse> UpgradeRune(List<UserItem> inputItems)
    {
        var request = Post("UpgradeRune", "/rpc/users/me/runes/upgrade").AuthBearer().Changes(Belongings.Items).SetBody(new MassUpgradeRequestItems { items = inputItems });
        if ((await Send<UpgradeRuneResponse>(request)).parsedData is not { } reply)
        {
            return null;
        }
        // The first entry with a positive quantity is taken as the new rune: with -3 of one and +1
        // of another, the second is looked up.
        reply.upgradedRuneInfo = dataSystem.Get<RuneInfos>().Get(reply.deltaItems?.Find(item => item.quantity > 0)?.itemID);
        if (reply.Success)
        {
            AddToItems(reply.deltaItems);
        }
        return reply;
    }

    /// <param name="inputItems">The runes of each upgrade.</param>
    /// <returns>Null when the call failed.</returns>
    public async Task<MassUpgradeRuneResponse> MassUpgradeRune(List<List<UserItem>> inputItems)
    {
        // Each inner list becomes a request object of its own, so the server can tell the groups
        // apart.
        var items = inputItems.Select(group => new MassUpgradeRequestItems { items = group }).ToList();
        var request = Post("MassUpgradeRune", "/rpc/users/me/runes/mass-upgrade").AuthBearer().Changes(Belongings.Items).SetBody(new { items });
        if ((await Send<MassUpgradeRuneResponse>(request)).parsedData is not { } reply)
        {
            return null;
        }
        // Adds up gains of the same rune: +1 and +2 of one and -3 of another become a single entry
        // of 3.
        reply.UpgradedUserItems = (reply.deltaItems ?? [])
            .Where(item => item.quantity > 0)
            .GroupBy(item => item.itemID)
            .Select(group => new UserItem { itemID = group.Key, quantity = group.Sum(item => item.quantity) })
            .ToList();
        reply.upgradedRuneInfos = reply.UpgradedUserItems.Select(item => (dataSystem.Get<RuneInfos>().Get(item.itemID), item.quantity)).ToList();
        if (reply.Success)
        {
            AddToItems(reply.deltaItems);
        }
        return reply;
    }

    /// <summary>
    /// Applies all differences within one ChangeItems, so listeners are told once, with the state
    /// before the first of them.
    /// </summary>
    private static void AddToItems(List<UserItem> deltaItems) =>
        ChangeItems(() => deltaItems.ForEach(item => invSystem.AddItem(new() { itemId = item.itemID, quantity = item.quantity })));
}
