/*
 * Loads the accessories of creatures with a GraphQL query and adds them to the local
 * UserMobuAccessoryData. GetMobuAccessories asks Load, stores what came and then calls back; null
 * means no answer, an empty list means that none were found.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;

namespace Mobu;

public partial class GameAPIService
{
    private const int AccessoryTimeout = 5;

    public class AccessoryRequest
    {
        /// <summary>
        /// GraphQL servers expect the text under this very name in the JSON body.
        /// </summary>
        public string query;
    }

    public class AccessoryResponse
    {
        public Items data = new();

        public class Items
        {
            public List<MobuAccessory> mobusEquipments = [];
        }
    }

    /// <summary>What creatures wear for their looks.</summary>
    /// <param name="onCompleted">Called once, also after a failure.</param>
    /// <returns>Null when nobody knows.</returns>
    public async Task<List<MobuAccessory>> GetMobuAccessories(List<long> ids, Action onCompleted = null)
    {
        var accessories = await Load(ids);
        if (accessories != null)
        {
            dataSystem.Get<UserMobuAccessoryData>().AddRange(accessories);
        }
        // Comes after AddRange, so the callback already finds the new accessories in the store.
        onCompleted?.Invoke();
        return accessories;
    }

    private async Task<List<MobuAccessory>> Load(List<long> ids)
    {
        var env = HttpConstants.Current;
        if (string.IsNullOrEmpty(env.graphQLUrl))
        {
            return null;
        }
        // The ids 3 and 7 turn the placeholder into "3,7"; the rest of the query comes from the
        // configuration.
        var query = env.accessoryQuery.Replace("{ids}", string.Join(',', ids), StringComparison.Ordinal);
        var request = CreateRawRequest("GetMobuAccessories", env.graphQLUrl).SetMethod(Core.RequestMethod.Post).SetTimeout(AccessoryTimeout);
        return (await Send<AccessoryResponse>(request.SetBody(new AccessoryRequest { query = query }), showError: false)).parsedData?.data?.mobusEquipments;
    }
}
