/*
 * Sets up the data store with its reducers and middlewares and takes in the actions meant for it.
 * Dispatch filters out what is switched off and hands the rest to DataStore; the async and list
 * variants are built on it. StoreList resolves an action that carries others, and StoreApi makes
 * the web request of an action with a url. A middleware hands its action on by calling next, which
 * may happen only after replies have arrived.
 */
using System;
using System.Linq;
using System.Threading.Tasks;
using Core;
using MobuCore.Singleton;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>The way into the store: everybody sends actions here and reads the player's states.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false)]
public sealed partial class GameServerAPI : VessaSingleton<GameServerAPI>
{
    private const int NotAllSucceeded = 418;
    private const int ServiceUnavailable = 503;

    private static readonly LogChannel Logger = Log.Get(nameof(GameServerAPI));
    private static readonly MiddlewareCall[] middlewares = [StoreList, StoreApi, StorePersist];

    public static MyStateCollection Store
    {
        get
        {
            TouchInstance();
            // The cast holds because InitManager initializes the store with a MyStateCollection.
            return (MyStateCollection)DataStore.Store;
        }
    }

    /// <summary>An action whose type is switched off is not sent; its caller gets one that does nothing. Who wanted to change something hears that it failed.</summary>
    public static void Dispatch(FluxAction action, Action<FluxAction> callback = null)
    {
        TouchInstance();
        if (action == null || HttpConstants.Current.featureSetting.IsDisabledAPI(action.Type))
        {
            var nothing = FluxActions.Nothing();
            // A switched-off Post comes back with error 503. A Get, an action without a url and a
            // null action come back without an error, so a reader just finds no reply.
            if (action?.url != null && action.method != HttpMethod.Get)
            {
                nothing.error = ErrorMessage.ServerErrorMessage(ServiceUnavailable, "This is switched off for now.", "ERR_OUT_OF_ORDER");
            }
            callback?.Invoke(nothing);
        }
        else
        {
            DataStore.Dispatch(action, callback);
        }
    }

    public static Task<FluxAction> DispatchAsync(FluxAction action)
    {
        // Code that awaits the task continues on its own and not inside the store's callback.
        // SetResult throws when called twice, so this counts on one callback for each action.
        var end = new TaskCompletionSource<FluxAction>(TaskCreationOptions.RunContinuationsAsynchronously);
        Dispatch(action, end.SetResult);
        return end.Task;
    }

    /// <summary>The reply as a record. Without a reply, and for one that can't be read, there is neither value nor error.</summary>
    public static async Task<(T value, ErrorMessage error)> DispatchAsync<T>(FluxAction action)
    {
        var done = await DispatchAsync(action);
        if (done.error != null || string.IsNullOrEmpty(done.response))
        {
            return (default, done.error);
        }
        try
        {
            return (Json.Shared.Read<T>(done.response), null);
        }
        catch (JsonException exception)
        {
            Logger.Exception(exception);
            return (default, null);
        }
    }

    /// <summary>Sends them side by side and tells whether all succeeded.</summary>
    public static void DispatchList(Action<bool> callback, params FluxAction[] actions)
    {
        var isSuccess = true;
        // Set to the full number before the first Dispatch, since a switched-off action calls back
        // at once. With three actions the first such answer takes it from 3 to 2, and the callback
        // waits for the other two.
        var open = actions.Length;
        // With no actions nothing would ever count down to zero, and the caller would wait for
        // ever.
        if (open == 0)
        {
            callback?.Invoke(true);
            return;
        }
        foreach (var action in actions)
        {
            Dispatch(action, done =>
            {
                isSuccess &= done.IsSucceed;
                if (--open == 0)
                {
                    callback?.Invoke(isSuccess);
                }
            });
        }
    }

    public static Task<bool> DispatchListAsync(params FluxAction[] actions)
    {
        var end = new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);
        DispatchList(end.SetResult, actions);
        return end.Task;
    }

    protected override void InitManager()
    {
        DataStore.instance.Initialize(new MyStateCollection(), middlewares, [.. beforeLoginReducers, .. afterLoginReducers]);
        DataStore.eventStateChange += StateChange;
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        // The event is static and outlives this instance. Left subscribed, a later instance would
        // add StateChange a second time and listeners would hear each change twice.
        DataStore.eventStateChange -= StateChange;
        RemoveAllListeners();
    }

    /// <summary>Sends the actions that a list action carries among its entries.</summary>
    private static void StoreList(StateCollection state, FluxAction action, Action<FluxAction> next)
    {
        if (action.Type != FluxActions.Type.List)
        {
            next(action);
            return;
        }
        // The list action itself is held back until its last entry has answered. Entries that are
        // no actions are skipped, and a list without any goes on at once.
        DispatchList(
            isSuccess =>
            {
                if (!isSuccess)
                {
                    action.error = ErrorMessage.ServerErrorMessage(NotAllSucceeded, "I'm a teapot");
                }
                next(action);
            },
            action.Values.OfType<FluxAction>().ToArray());
    }

    private static void StoreApi(StateCollection state, FluxAction action, Action<FluxAction> next)
    {
        if (action.url == null)
        {
            next(action);
            return;
        }
        // Not allowed means not sent: the action goes on with an error, and neither the request
        // listeners nor the response listeners hear of it.
        if (!BelongingsKeeper.instance.Allows(action.changes))
        {
            action.error = ErrorMessage.NoAnswer();
            next(action);
            return;
        }
        DataStore.Tell(eventActionRequest, listener => listener(action));
        BelongingsKeeper.instance.Send(action.tells, action.changes, Fetch, () =>
        {
            // The code is null when the action has no error. A yes replaces whatever error there
            // was by code 0 with the status AnswerLost, so this must come before next passes the
            // action on.
            if (BelongingsKeeper.instance.ShowsOutcome(action.changes, action.error?.errorCode))
            {
                action.error = ErrorMessage.ServerErrorMessage(0, "", ErrorMessage.AnswerLost);
            }
            next(action);
            DataStore.Tell(eventActionResponse, listener => listener(action));
        });

        // Error and reply are put on the action before tell, because the closing step above reads
        // them. Text comes only without an error, so text means answered; otherwise the error
        // decides between refused and unknown.
        void Fetch(Action<Outcome> tell) => FetchAction(action, (error, text) =>
        {
            (action.error, action.response) = (error, text);
            tell(!string.IsNullOrEmpty(text) ? Outcome.Answered : error?.isRefusal() == true ? Outcome.Refused : Outcome.Unknown);
        });
    }
}
