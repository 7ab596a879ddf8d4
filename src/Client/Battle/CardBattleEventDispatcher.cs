/*
 * Carries battle events from sender to listeners under a number, the CardBattleEventID cast to
 * int, along with one untyped value. Components go through the extension methods, which check
 * Main.IsInCardBattle at every call before they touch the singleton, so outside of a battle its
 * instance is not even asked for. The listeners are held by the singleton's dispatcher and are
 * dropped when it is destroyed.
 */
using System;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>Carries what the parts of a battle tell each other, for as long as its scene stands.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode)]
public sealed class CardBattleEventDispatcher : VessaSingleton<CardBattleEventDispatcher>
{
    public readonly CoreEventDispatcher dispatcher = new();

    protected override void Destroyed()
    {
        base.Destroyed();
        dispatcher.ClearAllListener();
    }
}

/// <summary>Outside of a battle these do nothing.</summary>
public static class CardBattleEventDispatcherExtension
{
    public static void RegisterCardBattleListener(this Component owner, CardBattleEventID eventId, Action<object> callback)
    {
        if (Main.IsInCardBattle)
        {
            CardBattleEventDispatcher.instance.dispatcher.RegisterListener((int)eventId, callback);
        }
    }

    public static void RemoveCardBattleListener(this Component owner, CardBattleEventID eventId, Action<object> callback)
    {
        if (Main.IsInCardBattle)
        {
            CardBattleEventDispatcher.instance.dispatcher.RemoveListener((int)eventId, callback);
        }
    }

    /// <summary>
    /// Callbacks take the value as a plain object, so sender and listeners of an ID must agree on
    /// its type.
    /// </summary>
    public static void PostCardBattleEvent(this Component owner, CardBattleEventID eventId, object param = null)
    {
        if (Main.IsInCardBattle)
        {
            CardBattleEventDispatcher.instance.dispatcher.PostEvent((int)eventId, param);
        }
    }
}
