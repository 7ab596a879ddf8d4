using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Core;

namespace Mobu;

/// <summary>
/// The newer calls of the game API, with typed answers. They use the login of the store, and write what they change into its states
/// themselves.
/// </summary>
public partial class GameAPIService(string domain) : APIService(domain)
{
    /// <summary>Gives the player's id to the calls that need it.</summary>
    public Func<string> AutoFillMyUserId;

    private static DataSystem dataSystem => Locators.DataSystem;

    private static InventorySystem invSystem => Locator<InventorySystem>.Instance;

    /// <summary>Makes the client for the current login and publishes it.</summary>
    public static GameAPIService Start()
    {
        var settings = new APIGlobalSettingsMiddleware();
        settings.SetHeader("Content-Type", "application/json");
        settings.SetHeader("x-tovrens-version", GlobalFlags.BuildVersion);
        var service = new GameAPIService(HttpConstants.Current.tovrenApi) { AutoFillMyUserId = () => GameServerAPI.LoginState.userID };
        service.AddMiddleware(settings);
        service.AddMiddleware(new APIAuthMiddleware { funcAccessToken = () => GameServerAPI.LoginState.accessToken });
        Locator<GameAPIService>.Set(service);
        return service;
    }

    public static void ShowRewards(List<ItemQuantity> itemQuantities)
    {
        if (itemQuantities is { Count: > 0 })
        {
            SignalHub.Emit(new RewardsCame(itemQuantities.ToUserItems()));
        }
    }

    /// <param name="itemQuantities">The new totals; shown is by how much they changed.</param>
    public static void SetAndShowRewards(List<ItemQuantity> itemQuantities)
    {
        var oldLevel = GameServerAPI.ProfileState.level;
        var changes = SetItems(itemQuantities);
        ShowRewards(changes);
        ProfileService.SetExp(invSystem.GetQuantity(ItemIds.Exp));
        SignalHub.Emit(new ItemsGained { Items = changes.ToUserItems(), OldLevel = oldLevel, Level = GameServerAPI.ProfileState.level });
    }

    /// <returns>By how much each quantity changed.</returns>
    private static List<ItemQuantity> SetItems(List<ItemQuantity> itemQuantities)
    {
        List<ItemQuantity> changes = null;
        ChangeItems(() => changes = invSystem.SetAndGetChanges(itemQuantities));
        return changes;
    }

    /// <summary>Tells it with the state before, by which listeners see what is new.</summary>
    private static void ChangeItems(Action change)
    {
        var before = new UserItemsData();
        before.AddRange(GameServerAPI.UserItems.Items.Select(item => new UserItem { itemID = item.itemID, quantity = item.quantity }));
        change();
        GameServerAPI.DispatchStateChanged(before, GameServerAPI.UserItems);
    }

    private static async Task<APIResult<T>> Send<T>(APIRequest request, bool showError = true)
    {
        request.TryGetExtra(nameof(APIExtensions.Tells), out Belongings tells);
        request.TryGetExtra(nameof(APIExtensions.Changes), out Belongings changes);
        if (!BelongingsKeeper.instance.Allows(changes))
        {
            var unsent = new RequestError { isUnexplained = true };
            SignalHub.Emit(new RequestRefused(unsent.LDesc()));
            return new() { request = request, error = unsent };
        }
        using (request)
        {
            await TokenRefresher.RefreshIfDue();
            var end = new TaskCompletionSource();
            BelongingsKeeper.instance.Send(tells, changes, Fetch, end.SetResult);
            await end.Task;
            return showError ? request.ToResultAndHandleError<T>() : request.ToResult<T>();

            async void Fetch(Action<Outcome> tell)
            {
                await request.SendAsync();
                var exchange = request.WebRequest;
                tell(exchange.responseCode / 100 == 4 ? Outcome.Refused
                    : request.IsSuccess && exchange.data.Length > 0 && ReplyEnvelope.TryRead(exchange.text, out _) ? Outcome.Answered
                    : Outcome.Unknown);
            }
        }
    }
}

public static partial class Locators
{
    public static GameAPIService GameAPIService => Locator<GameAPIService>.Instance;
}
