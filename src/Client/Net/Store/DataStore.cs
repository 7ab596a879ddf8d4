using System;
using System.Collections;
using System.Collections.Generic;
using Core;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>Does one step of an action's work and hands the action on with <paramref name="next"/>, exactly once, now or later.</summary>
public delegate void MiddlewareCall(StateCollection state, FluxAction action, Action<FluxAction> next);

/// <summary>
/// Takes each action through the middlewares and then to every reducer. Actions don't wait for each other; one that makes no
/// request is done before <see cref="Dispatch"/> returns. A failure in a middleware, reducer or listener is reported and stops nobody
/// else, so that every action ends and its caller hears of it.
/// </summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false)]
public sealed partial class DataStore : VessaSingleton<DataStore>
{
    private readonly List<Work> doingWorks = [];
    private MiddlewareCall[] middlewares = [];
    private BaseReducer[] reducers = [];
    private StateCollection state;

    /// <summary>Once, as soon as nothing is in progress.</summary>
    public static event Action eventAllWorkDone;

    public static event Action<StateCollection, StateCollection> eventDataStoreChange;

    public static event Action<ResponseData, ResponseData> eventStateChange;

    public static StateCollection Store => instance.state;

    public void Initialize(StateCollection newState, MiddlewareCall[] newMiddlewares, BaseReducer[] newReducers)
    {
        (state, middlewares, reducers) = (newState, newMiddlewares, newReducers);
        state.eventStateChange += (before, after) => Tell(eventStateChange, listener => listener(before, after));
        foreach (var reducer in reducers)
        {
            state.SetState(reducer.name, reducer.GetDefault(), notify: true);
        }
    }

    public static void Dispatch(FluxAction action, Action<FluxAction> callback = null)
    {
        if (action != null)
        {
            instance.Run(instance.Process(new Work(action, instance.middlewares, done => Complete(action, done, callback))));
        }
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        (eventAllWorkDone, eventDataStoreChange, eventStateChange) = (null, null, null);
    }

    /// <summary>Calls every listener, whatever the others do.</summary>
    internal static void Tell<T>(T listeners, Action<T> call)
        where T : Delegate
    {
        foreach (var listener in listeners?.GetInvocationList() ?? [])
        {
            CallQueue.Guard(() => call((T)listener));
        }
    }

    private static void Complete(FluxAction dispatched, FluxAction done, Action<FluxAction> callback)
    {
        if (callback != null)
        {
            CallQueue.Guard(() => callback(done));
        }
        var next = dispatched.next;
        dispatched.next = null;
        Dispatch(next);
    }

    private IEnumerator Process(Work work)
    {
        doingWorks.Add(work);
        while (!work.IsMiddlewareDone)
        {
            if (work.IsWorking)
            {
                yield return null;
            }
            else
            {
                work.CallMiddleware(state);
            }
        }
        var isChanged = Reduce(work.Action);
        work.Callback();
        Finish(work);
        if (isChanged)
        {
            Tell(eventDataStoreChange, listener => listener(state, state));
        }
    }

    private bool Reduce(FluxAction action)
    {
        var isChanged = false;
        foreach (var reducer in reducers)
        {
            CallQueue.Guard(() =>
            {
                var before = state.GetState(reducer.name);
                var after = reducer.Reduce(before, action);
                if (after != before || after?.forceChanges == true)
                {
                    after.forceChanges = false;
                    isChanged = true;
                    state.SetState(reducer.name, after, notify: true);
                }
            });
        }
        return isChanged;
    }

    private void Finish(Work work)
    {
        doingWorks.Remove(work);
        if (doingWorks.Count == 0)
        {
            var listeners = eventAllWorkDone;
            eventAllWorkDone = null;
            Tell(listeners, listener => listener());
        }
    }

    /// <summary>One action on its way.</summary>
    private sealed class Work(FluxAction action, MiddlewareCall[] middlewares, Action<FluxAction> callback)
    {
        private int middlewareIndex;

        public FluxAction Action { get; private set; } = action;

        /// <summary>A middleware has the action and has not handed it on yet.</summary>
        public bool IsWorking { get; private set; }

        public bool IsMiddlewareDone => !IsWorking && middlewareIndex >= middlewares.Length;

        public void Callback() => callback(Action);

        public void CallMiddleware(StateCollection state)
        {
            IsWorking = true;
            try
            {
                middlewares[middlewareIndex](state, Action, Next);
            }
            catch (Exception exception)
            {
                EngineLog.Exception(exception, "A step of an action failed");
                if (IsWorking)
                {
                    Action.error ??= ErrorMessage.ClientErrorMessage(ClientErrorCode.RequestFailed, exception.Message);
                    Next(Action);
                }
            }
        }

        private void Next(FluxAction action)
        {
            Action = action;
            IsWorking = false;
            middlewareIndex++;
        }
    }
}
