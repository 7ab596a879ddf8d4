/*
 * Keeps the player's creatures in step with transfers, loans and evolutions that the relay
 * reports. A creature that comes or changes is fetched again from the server, while one that
 * leaves goes through Remove, which clears it, its config and its teams. Evolutions are handled at
 * once; transfers and loans wait in the home job queue. TellOf gives the player the news, and
 * IsSame decides whether he is the one a message speaks of.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Engine;

namespace Mobu;

/// <summary>Creatures come, go and change at the hands of others.</summary>
public sealed partial class PushRelayService
{
    private static void MobuEvolution(PushRelayMessage.MobuEvolution evolution)
    {
        // An id of 0 names no creature, so there is nothing to fetch.
        if (evolution is null or { mobuID: 0 })
        {
            return;
        }
        GameServerAPI.Dispatch(FluxActions.GetMyMobu(MobuType.kavri, evolution.mobuID));
        if (GameServerAPI.MobusData.FindKavriById(evolution.mobuID) != null)
        {
            GameServerAPI.Dispatch(FluxActions.GetMyMobuConfigs());
        }
    }

    private static void MobuTransferred(PushRelayMessage message)
    {
        if (ReadPayload<PushRelayMessage.MobuTransferred>(message.payload) is { } transfer)
        {
            // The payload is read at once, but whether the creature came or went is judged when
            // the queued job runs, by the login state of that moment.
            AtHome(() => MobuTransferred(transfer));
        }
    }

    private static void MobuTransferred(PushRelayMessage.MobuTransferred transfer)
    {
        // The message names the new owner. If that is the player the creature came to him,
        // otherwise it is taken out of his data.
        if (IsSame(transfer.owner_address, GameServerAPI.LoginState.payload.kavriAddress))
        {
            GameServerAPI.Dispatch(FluxActions.GetMyMobu(MobuType.kavri, transfer.mobu_id));
            Locators.GameAPIService.GetMobuAccessories([transfer.mobu_id]).Watch();
            TellOf(transfer.mobu_id, "noti_mobu_transferred_in", "Mobu {id} was transferred to you");
        }
        else
        {
            Remove(transfer.mobu_id);
            TellOf(transfer.mobu_id, "noti_mobu_transferred_out", "Mobu {id} was transferred to someone else");
        }
    }

    private static void MobuDelegation(PushRelayMessage.MobuDelegation delegation)
    {
        var me = GameServerAPI.LoginState.userID;
        var isReceiver = IsSame(delegation.delegatee, me);
        // Someone named on both sides counts as the receiver, so at most one of the two flags is
        // true.
        var isLender = !isReceiver && IsSame(delegation.delegator, me);
        switch (delegation.type)
        {
            case PushRelayMessage.MobuDelegation.TYPE_DELEGATED when isReceiver:
                // OnBorrowed looks the creature up in the store, so it has to wait for the reply
                // to this fetch.
                GameServerAPI.Dispatch(FluxActions.GetMyMobu(MobuType.kavri, delegation.mobuID), action => OnBorrowed(action, delegation.mobuID));
                break;
            case PushRelayMessage.MobuDelegation.TYPE_DELEGATED when isLender:
                GameServerAPI.Dispatch(FluxActions.GetMyMobu(MobuType.kavri, delegation.mobuID));
                if (HttpConstants.Current.common.enableMorphOption && GameServerAPI.MobusData.FindKavriById(delegation.mobuID) != null)
                {
                    GameServerAPI.Dispatch(FluxActions.GetMyMobuConfigs());
                }
                TellOf(delegation.mobuID, "noti_mobu_delegating");
                break;
            case PushRelayMessage.MobuDelegation.TYPE_REVOKED:
            case PushRelayMessage.MobuDelegation.TYPE_EXPIRED:
                // The end of a loan takes the creature from the borrower. The lender keeps it and
                // fetches its new state.
                if (isReceiver)
                {
                    Remove(delegation.mobuID);
                }
                else if (isLender)
                {
                    GameServerAPI.Dispatch(FluxActions.GetMyMobu(MobuType.kavri, delegation.mobuID));
                }
                TellOf(delegation.mobuID, "noti_mobu_delegation_revoked");
                break;
        }
    }

    private static void OnBorrowed(FluxAction action, long mobuId)
    {
        if (action.error != null || GameServerAPI.MobusData.FindKavriById(mobuId) is not { } mobu)
        {
            Log.Error("Could not found mobu data, could be failed to fetch new data");
            return;
        }
        // A creature in the delegation cache takes its own way and returns early, without the
        // "delegated" notice or the requests for accessories and morph permission. A missing
        // Delegation counts as not cached.
        if (ClientData.Delegation?.HasCache(mobu) == true)
        {
            // Borrowed before: what it wore then is gone.
            ClientData.Delegation.MarkWarning(mobu, true);
            ClientData.Delegation.AddOrUpdate(mobu);
            ClientData.Save();
            // The old config is dropped here and the change then announced, so that listeners stop
            // showing the former equipment.
            GameServerAPI.MobuConfigs.Remove(mobu.Id);
            GameServerAPI.DispatchStateChanged(GameServerAPI.MobuConfigs);
            if (Main.IsInHome)
            {
                Runner.StartCoroutine(HomeBoostrap.JobShowDelegatingMobuUnequipRuneCharm());
            }
            else
            {
                HomeBoostrap.checkDelegatingUnequipRC = false;
            }
            return;
        }
        ClientData.Delegation?.SyncAndCheckMobuGeneMorphs();
        Locators.GameAPIService.GetMobuAccessories([mobuId]).Watch();
        TellOf(mobuId, "noti_mobu_delegated");
        if (HttpConstants.Current.common.enableMorphOption)
        {
            Locators.GameAPIService.GetDelegateeMobuMorphPermission([mobu]).Watch();
        }
    }

    /// <summary>A creature that is the player's no more, with what it wore and the teams that it stood in.</summary>
    private static void Remove(long mobuId)
    {
        var (mobus, configs) = (GameServerAPI.MobusData, GameServerAPI.MobuConfigs);
        // Id and type are compared together, so a creature of another type with the same number
        // stays. The same holds for the configs and team fighters below.
        mobus.RemoveAll(mobu => mobu.id == mobuId && mobu.IsKavri());
        // The list was changed in place. Setting it again with notify is what tells the listeners.
        GameServerAPI.Store.SetState(TheReducer<MobusData>.StateName, mobus, notify: true);
        configs.RemoveAll(config => config.mobuID == mobuId && config.mobuType == MobuType.kavri);
        GameServerAPI.Store.SetState(TheReducer<MobuConfigsData>.StateName, configs, notify: true);
        TryDeleteTeams(GameServerAPI.TeamsState.FindAll(team => team.fighters.Exists(fighter => fighter.id == mobuId && fighter.IsKavri()))).Watch();
    }

    private static async Task TryDeleteTeams(List<TeamData> teams)
    {
        if (teams.Count > 0)
        {
            // The teams are read again only after the deletions were awaited, so the new list
            // reflects them. Without a team to delete, no request is sent.
            await GameServerAPI.DispatchListAsync(teams.Select(team => FluxActions.DeleteTeam(team.id)).ToArray());
            await FluxActions.GetAllTeams();
        }
    }

    /// <summary>
    /// With id 42, "Mobu {id} was transferred to you" becomes "Mobu 42 was transferred to you".
    /// </summary>
    private static void TellOf(long mobuId, string term, string text = null) => PlayerNotices.Tell(I2L.SafeGet(term, text)?.Replace("{id}", $"{mobuId}"));

    /// <summary>
    /// Letter case is ignored, so "0xAB" equals "0xab". Two empty values don't match, or a player
    /// without an address would pass for the owner in a message that lacks one.
    /// </summary>
    private static bool IsSame(string one, string other) => !string.IsNullOrEmpty(one) && string.Equals(one, other, StringComparison.OrdinalIgnoreCase);
}
