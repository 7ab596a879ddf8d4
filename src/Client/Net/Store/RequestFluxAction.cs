/*
 * Starts its actions in the constructor and lets a routine wait through KeepWaiting, which turns
 * false once the store's callback has left a result.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>Lets a routine wait for an action of the store.</summary>
public class RequestFluxAction : IWait
{
    private const float RetryPause = 1;

    private readonly FluxAction _action;
    private readonly bool _retry;

    public RequestFluxAction(FluxAction action, bool retry = false)
    {
        (_action, _retry) = (action, retry);
        Dispatch();
    }

    public FluxAction Result { get; private set; }

    public bool KeepWaiting => Result == null;

    private void Dispatch() => GameServerAPI.Dispatch(_action, result =>
    {
        // There is no limit to the tries: with retry set, a failing action is sent again a second
        // after each failure, and the routine waits until it succeeds.
        if (_retry && result.error != null)
        {
            Runner.RunAfterSeconds(RetryPause, Dispatch);
        }
        else
        {
            Result = result;
        }
    });
}

/// <summary>The same for several actions at once.</summary>
public class RequestFluxActions : IWait
{
    /// <summary>
    /// Null while replies are still open, then whether all succeeded; so IsSuccess is also false
    /// during the wait.
    /// </summary>
    private bool? _succeeded;

    public RequestFluxActions(IEnumerable<FluxAction> actions) =>
        GameServerAPI.DispatchList(success => _succeeded = success, actions.ToArray());

    public bool IsSuccess => _succeeded == true;

    public bool KeepWaiting => _succeeded == null;
}
