#nullable enable
using System;
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>
/// What the parts of a battle tell each other. Each kind of news is a class of its own. A listener is off when its
/// component goes; outside of a battle nothing is heard and nothing is told.
/// </summary>
public static class BattleEvents
{
    private static readonly Dictionary<Type, List<(Component Owner, Delegate React)>> Listeners = [];

    public static void On<T>(Component owner, Action<T> react)
    {
        if (!Main.IsInCardBattle)
        {
            return;
        }
        if (!Listeners.TryGetValue(typeof(T), out var list))
        {
            Listeners[typeof(T)] = list = [];
        }
        list.Add((owner, react));
    }

    /// <summary>Calls everybody who listens at this moment. A failure is reported and harms nobody else.</summary>
    public static void Post<T>(T what)
    {
        if (!Main.IsInCardBattle || !Listeners.TryGetValue(typeof(T), out var list))
        {
            return;
        }
        list.RemoveAll(static listener => listener.Owner.IsMissing());
        foreach (var (owner, react) in list.ToArray())
        {
            if (owner.IsMissing())
            {
                continue;
            }
            try
            {
                ((Action<T>)react)(what);
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, $"{owner.GetType().Name} failed at {typeof(T).Name}");
            }
        }
    }

    public static void Post<T>()
        where T : new() => Post(new T());

    /// <summary>For the end of a battle.</summary>
    public static void Clear() => Listeners.Clear();
}
