/*
 * Wraps one value in a class, with subclasses that fix its type under a plain name. The list and
 * dictionary wrappers hold the collection they are given, so later changes to it show through
 * Value.
 */
using System.Collections.Generic;

namespace UIManagement;

/// <summary>A value on its way to a view.</summary>
public class ViewDataBasic<T>(T value)
{
    public T Value { get; set; } = value;
}

public class ViewDataString(string value) : ViewDataBasic<string>(value);

public class ViewDataFloat(float value) : ViewDataBasic<float>(value);

public class ViewDataInt(int value) : ViewDataBasic<int>(value);

public class ViewDataInit64(long value) : ViewDataBasic<long>(value);

public class ViewDataList<T>(List<T> value) : ViewDataBasic<List<T>>(value);

public class ViewDataDict<T1, T2>(Dictionary<T1, T2> value) : ViewDataBasic<Dictionary<T1, T2>>(value);
