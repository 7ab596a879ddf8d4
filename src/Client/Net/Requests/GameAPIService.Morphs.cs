/*
 * Turns a part or the whole body of a creature into another class, and asks which borrowed
 * creatures may be changed. MorphPart and MorphBody each send their own body and then pass the
 * reply to Apply with a test for the wanted result. Apply writes the creature, the teams, the
 * delegation cache and the items into the client's state. The permission call writes only into the
 * ownership of creatures in the store.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Engine;

namespace Mobu;

/// <summary>Metamorphosis: one part or the whole body becomes that of another class.</summary>
public partial class GameAPIService
{
    public class BaseMorphRequest
    {
        public MobuData mobuData;

        /// <summary>Back to what the creature was born with.</summary>
        public bool isReverting;

        /// <summary>Percent of certainty that was paid for.</summary>
        public int assuranceRate;

        /// <summary>The item that pays instead; empty for none.</summary>
        public string morphTicket;
    }

    public class MorphPartRequest : BaseMorphRequest
    {
        public Part toPart;
    }

    public class MorphBodyRequest : BaseMorphRequest
    {
        public MobuClass toClass;
    }

    public class BaseMorphResponse
    {
        public MobuData mobu;
        public List<ItemQuantity> deltaItems;
        public bool success;
        public bool isMorph;

        /// <summary>
        /// Keeps the entries that came in: of +2 and -5 only the +2. Without a list the result is
        /// empty, not null.
        /// </summary>
        public List<ItemQuantity> RefundItems => deltaItems?.FindAll(item => item.quantity > 0) ?? [];
    }

    public class MorphPartResponse : BaseMorphResponse;

    public class MorphBodyResponse : BaseMorphResponse;

    public class DelegateeMorphPermission
    {
        public List<MobuInfo> mobus;

        public class MobuInfo
        {
            public int mobuID;
            public bool allowDelegateeMorph;
        }
    }

    public async Task<APIResult<MorphPartResponse>> MorphPart(MorphPartRequest req)
    {
        var result = await Send<MorphPartResponse>(Post("MorphPart", $"/rpc/users/me/mobus/{req.mobuData.id}/upgrade").AuthBearer().Changes(FluxActions.Growth).SetBody(new
        {
            partType = req.toPart.type,
            partValue = req.toPart.value,
            partClass = req.toPart.@class,
            req.assuranceRate,
            req.morphTicket,
        }));
        // The test looks at the creature that came back, so a call can succeed while the morph
        // misses the wanted part. Callers need both the error of the result and the success of the
        // reply.
        Apply(req, result.parsedData, mobu => mobu.IsMorphedPart(req.toPart));
        return result;
    }

    public async Task<APIResult<MorphBodyResponse>> MorphBody(MorphBodyRequest req)
    {
        var result = await Send<MorphBodyResponse>(Post("MorphBody", $"/rpc/users/me/mobus/{req.mobuData.id}/upgrade-body").AuthBearer().Changes(FluxActions.Growth).SetBody(new
        {
            @class = req.toClass,
            req.assuranceRate,
            req.morphTicket,
        }));
        Apply(req, result.parsedData, mobu => mobu.@class == req.toClass);
        return result;
    }

    /// <summary>Asks which borrowed creatures the player may change.</summary>
    public async Task<bool> GetDelegateeMobuMorphPermission(List<MobuData> mobus)
    {
        // Nothing to ask counts as answered. The query below also relies on it, since cutting the
        // first character off an empty string would throw.
        if (mobus.IsNullOrEmpty())
        {
            return true;
        }
        // Each id brings its own "&", and the first one is cut off: ids 7 and 9 give
        // "?mobuIDs=7&mobuIDs=9".
        var query = "?" + string.Concat(mobus.Select(mobu => "&mobuIDs=" + mobu.id))[1..];
        var result = await Send<DelegateeMorphPermission>(Get("GetDelegateeMobuMorphPermission", "/rpc/mobus/settings" + query).AuthBearer(), showError: false);
        // Leaves the fetch times as they are on failure, so that only an answer counts as a fetch.
        if (result.parsedData?.mobus is not { } answers)
        {
            return false;
        }
        foreach (var answer in answers.Where(answer => answer != null))
        {
            if (GameServerAPI.MobusData.FindKavriById(answer.mobuID)?.ownership is { } ownership)
            {
                // The namespace is needed here, because within this class the bare name means the
                // nested reply type.
                ownership.delegateeMorphPermission = answer.allowDelegateeMorph ? Mobu.DelegateeMorphPermission.Allow : Mobu.DelegateeMorphPermission.NotAllow;
            }
        }
        // Also of those that the answer leaves out, or a screen that hears of it would ask for them again at once, without end.
        foreach (var mobu in mobus)
        {
            if (GameServerAPI.MobusData.Find(mobu.Id)?.ownership is { } ownership)
            {
                ownership.morphPermissionFetchTime = Time.UtcNow.ToUnixTimeS();
            }
        }
        GameServerAPI.DispatchStateChanged(GameServerAPI.MobusData);
        return true;
    }

    /// <summary>
    /// Shared by both morphs. A missing reply or creature changes nothing, and the caller finds the
    /// reason in the result it gets.
    /// </summary>
    private static void Apply(BaseMorphRequest request, BaseMorphResponse reply, System.Predicate<MobuData> isWanted)
    {
        if (reply?.mobu == null)
        {
            return;
        }
        reply.isMorph = !request.isReverting;
        // Replaces whatever the reply carried: true only if the returned creature passes the test
        // of the caller.
        reply.success = isWanted(reply.mobu);
        // Creature and teams are renewed before the dispatch below, so that listeners already find
        // the new state.
        GameServerAPI.MobusData.Renew(reply.mobu);
        GameServerAPI.TeamsState.UpdateTeamData(reply.mobu);
        // What a borrower changes himself must not look like the owner's doing at the next start.
        if (ClientData.Delegation?.HasCache(reply.mobu) == true)
        {
            ClientData.Delegation.AddOrUpdate(reply.mobu);
            ClientData.CheckSave();
        }
        GameServerAPI.DispatchStateChanged(GameServerAPI.MobusData);
        // These are differences and are added to the inventory, unlike the totals that SetItems
        // takes.
        ChangeItems(() => invSystem.AddItems(reply.deltaItems));
    }
}
