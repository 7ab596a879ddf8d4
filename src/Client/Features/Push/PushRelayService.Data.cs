/*
 * Applies data that the server pushes, in two steps. ProcessMessageNow runs on arrival and sees to
 * experience, loans and evolutions. ProcessMessageAtHome runs once the BelongingsKeeper lets it
 * and the home job queue reaches it; it tells of rewards, changes the name or a blessing and
 * merges the user data. Both choose by the same context, but their cases don't overlap.
 */
using System.Threading.Tasks;
using Core;
using Engine;

namespace Mobu;

/// <summary>Changes of the player's data that came about elsewhere.</summary>
public sealed partial class PushRelayService
{
    private static void PushData(PushRelayMessage message)
    {
        if (ReadPayload<PushRelayMessage.PushData>(message.payload) is { } pushData)
        {
            CallQueue.Guard(() => ProcessMessageNow(pushData));
            // The player's battle may change the same items before he hears of it.
            var changes = pushData.userData?.All(part => part.userItems).Count > 0 ? Belongings.Items : Belongings.None;
            // The keeper gets its answer only after the home job has applied the data, so the
            // items count as changing until then.
            BelongingsKeeper.instance.Send(Belongings.None, changes, tell => AtHome(() =>
            {
                ProcessMessageAtHome(pushData);
                tell(Outcome.Answered);
            }), () => { });
        }
    }

    private static void ProcessMessageNow(PushRelayMessage.PushData pushData)
    {
        switch (pushData.context)
        {
            case "xp_battle":
            case "xp_potion":
                if (ReadPayload<PushRelayMessage.XPData>(pushData.data) is { } xp)
                {
                    GameServerAPI.Dispatch(FluxActions.GetMyMobu(MobuType.kavri, xp.mobuID));
                    // The creature is fetched at once, while the toast waits for home.
                    AtHome(() => PlayerNotices.Tell(new Toast.Tovren.XPToast(xp)));
                }
                break;
            case "mobu_delegation":
                if (ReadPayload<PushRelayMessage.MobuDelegation>(pushData.data) is { } delegation)
                {
                    AtHome(() => MobuDelegation(delegation));
                }
                break;
            case "mobu_evolution":
                MobuEvolution(ReadPayload<PushRelayMessage.MobuEvolution>(pushData.data));
                break;
        }
    }

    private static void ProcessMessageAtHome(PushRelayMessage.PushData pushData)
    {
        // The context is part of the term: "levelup" looks up "noti_reward_levelup", with "Level
        // Up Rewards" as its text. Contexts outside this list pass no text of their own.
        PlayerNotices.Tell(I2L.SafeGet("noti_reward_" + pushData.context, pushData.context switch
        {
            "deposit" => "New deposited items",
            "withdraw" => "Asset withdrawn",
            "levelup" => "Level Up Rewards",
            "crafting_levelup" => "Crafting Level Up Rewards",
            _ => null,
        }));
        switch (pushData.context)
        {
            case "deposit" when pushData.userData?.userItems.Count > 0:
                // They are fetched, so that the player sees what really came.
                pushData.userData.userItems.Clear();
                // This runs on beside the code below, which merges the rest of the user data. The
                // items were cleared first, so they don't reach that merge.
                FetchUserItemsAndCheckRewards().Watch();
                break;
            case "force_change_profile_name" when ReadPayload<PushRelayMessage.ChangeNameData>(pushData.data) is { } change:
                var profile = GameServerAPI.ProfileState;
                // A message without a name keeps the present one.
                profile.name = change.name ?? profile.name;
                GameServerAPI.Store.SetState(ProfileStateReducer.StateName, profile, notify: true);
                break;
            // The record is taken from data, or from payload when data is null.
            case "blessing" when ReadPayload<PushRelayMessage.BlessingData>(pushData.data ?? pushData.payload) is { } blessing:
                UpdateBlessing(blessing);
                break;
        }
        if (pushData.userData != null)
        {
            // Nothing is sent. The pushed data is written as the response of a Nothing action, so
            // that the reducer can take it like a reply. The show type decides whether rewards are
            // shown.
            UserDataReducer.ProcessUserDataChanges(new FluxAction((int)FluxActions.Type.Nothing)
            {
                response = Json.Shared.Write(pushData.userData),
                showRewards = pushData.showType != PushRelayMessage.PushData.ShowType.Nothing,
            });
        }
    }

    private static void UpdateBlessing(PushRelayMessage.BlessingData blessing)
    {
        var blessings = Locators.DataSystem.Get<UserBlessingData>();
        // For a blessing already held, setting the stack is enough. An unknown id has no row to
        // change, so the whole list is fetched.
        if (blessings.TryGet(blessing.blessingID, out var known))
        {
            known.stack = blessing.stack;
            blessings.MarkDirty();
        }
        else
        {
            Locators.GameAPIService.GetUserBlessingData().Watch();
        }
    }

    private static async Task FetchUserItemsAndCheckRewards()
    {
        var monitor = new UserDBMonitor();
        // The monitor has to start before the fetch and end after it, since the rewards shown are
        // what it noticed in between.
        monitor.StartMonitor();
        await FluxActions.GetAllUserItems();
        HomeJobSystem.AddJob(HomeGains.ShowRewards(monitor.EndMonitorUserItems(), FluxActions.Type.GetUserItems), HomeJobPriority.ShowRewards);
    }
}
