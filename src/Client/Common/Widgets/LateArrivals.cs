using System;
using System.Runtime.CompilerServices;
using Engine;

namespace Mobu;

/// <summary>
/// What each widget waits for: a picture, or the profile of a player. A row that is used again may be given its next content, or be
/// emptied, before the last one has come; the late one then stays away.
/// </summary>
internal static class LateArrivals
{
    private static readonly ConditionalWeakTable<Component, object> _awaited = [];

    /// <returns>Tells whether the widget still waits for what it was asked to wait for now.</returns>
    public static Func<bool> Await(Component widget)
    {
        if (widget.IsMissing())
        {
            return () => false;
        }
        var ticket = new object();
        _awaited.AddOrUpdate(widget, ticket);
        return () => !widget.IsMissing() && _awaited.TryGetValue(widget, out var last) && last == ticket;
    }

    public static void Forget(Component widget)
    {
        if (!widget.IsMissing())
        {
            _awaited.Remove(widget);
        }
    }
}
