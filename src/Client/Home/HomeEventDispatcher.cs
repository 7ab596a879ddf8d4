/*
 * Lets home's components exchange events through one dispatcher, held by a singleton and keyed by
 * HomeEventID cast to int. The extension methods check Main.IsInHome before they touch the
 * singleton, and its destruction drops all listeners.
 */
using System;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>Carries what the parts of the home screen tell each other, for as long as its scene stands.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode)]
public sealed class HomeEventDispatcher : VessaSingleton<HomeEventDispatcher>
{
    public readonly CoreEventDispatcher dispatcher = new();

    protected override void Destroyed()
    {
        base.Destroyed();
        dispatcher.ClearAllListener();
    }
}

/// <summary>Away from home these do nothing.</summary>
public static class HomeEventDispatcherExtension
{
    /// <summary>
    /// The owner is not passed on, so a listener isn't tied to its life: it stays until
    /// RemoveHomeListener or the end of the dispatcher.
    /// </summary>
    public static void RegisterHomeListener(this Component owner, HomeEventID eventID, Action<object> callback)
    {
        if (Main.IsInHome)
        {
            HomeEventDispatcher.instance.dispatcher.RegisterListener((int)eventID, callback);
        }
    }

    public static void RemoveHomeListener(this Component owner, HomeEventID eventID, Action<object> callback)
    {
        if (Main.IsInHome)
        {
            HomeEventDispatcher.instance.dispatcher.RemoveListener((int)eventID, callback);
        }
    }

    /// <summary>
    /// Listeners get param as a plain object, null by default, and must know its type by the event.
    /// </summary>
    public static void PostHomeEvent(this Component owner, HomeEventID eventID, object param = null)
    {
        if (Main.IsInHome)
        {
            HomeEventDispatcher.instance.dispatcher.PostEvent((int)eventID, param);
        }
    }
}
