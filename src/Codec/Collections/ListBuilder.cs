using System;

namespace Plenk.Collections;

/// <summary>Lets lists be written as [a, b, c].</summary>
public static class ListBuilder
{
    public static Vector<T> Vector<T>(ReadOnlySpan<T> items) => new(default, items.ToArray());
    public static StateList<T> StateList<T>(ReadOnlySpan<T> items) => new(default, items.ToArray());
}
