/*
 * Finds public methods by name through reflection and calls them on the components of one object,
 * of its whole subtree or of its ancestors. The first two collect components and pass them to
 * Send, which calls InvokeIfExists on each; the way upwards repeats BroadcastToAll per level.
 */
using System;
using System.Collections.Generic;
using System.Reflection;
using Engine;

namespace Mobu;

/// <summary>Calls a method by its name on the game's own components, also where they are switched off.</summary>
public static class InactiveMessenger
{
    public static void BroadcastToAll(this Destroyable target, string methodName, params object[] parameters) =>
        Send(target.ObjectOf().GetAll<Component>(), methodName, parameters);

    /// <summary>On the object and all below it.</summary>
    public static void SendMessageToAll(this Destroyable target, string methodName, params object[] parameters) =>
        Send(target.ObjectOf().GetAllBelow<Component>(inactive: true), methodName, parameters);

    public static void SendMessageUpwardsToAll(this Destroyable target, string methodName, params object[] parameters)
    {
        // Starts with the object itself and ends after the root.
        for (var at = target.ObjectOf(); at != null; at = at.Parent)
        {
            at.BroadcastToAll(methodName, parameters);
        }
    }

    /// <summary>
    /// Does nothing when there is no public method of that name. An overloaded name throws, since
    /// GetMethod can't choose. DoNotWrapExceptions lets the method's own exception through, so the
    /// log names the real cause.
    /// </summary>
    public static void InvokeIfExists(object target, string methodName, params object[] parameters) =>
        target.GetType().GetMethod(methodName)?.Invoke(target, BindingFlags.DoNotWrapExceptions, null, parameters, null);

    private static void Send(IEnumerable<Component> components, string methodName, object[] parameters)
    {
        // A method may change what it stands on.
        foreach (var component in new List<Component>(components))
        {
            // Components defined in the engine's assembly are skipped; game classes derived from
            // them are not.
            if (component.GetType().Assembly == typeof(Component).Assembly)
            {
                continue;
            }
            // One failing component is logged and the rest still get their call.
            try
            {
                InvokeIfExists(component, methodName, parameters);
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, $"{methodName} of {component.GetType().Name}");
            }
        }
    }
}
