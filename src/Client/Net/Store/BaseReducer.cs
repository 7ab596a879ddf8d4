using System;
using Core;

namespace Mobu;

/// <summary>
/// Folds finished actions into one state. It returns the state that it got when the action means nothing to it, a new one, or the
/// same one changed in place with <see cref="ResponseData.forceChanges"/> set.
/// </summary>
public abstract class BaseReducer(string name, Func<ResponseData> defaultValues)
{
    /// <summary>The state's name in the store, and of its file.</summary>
    public readonly string name = name;
    public readonly Func<ResponseData> defaultValues = defaultValues;

    public string GetName() => name;

    public ResponseData GetDefault() => defaultValues();

    public abstract ResponseData Reduce(ResponseData state, FluxAction action);

    /// <summary>A state's name tells the environment, so that logins of two environments don't mix.</summary>
    protected static string NameOf(string ending) => $"{HttpConstants.Current.profile}_{ending}.json";

    /// <summary>The state as it was in its file, when the action brings it back; else null.</summary>
    protected T Restored<T>(FluxAction action)
        where T : ResponseData =>
        action.TryGetValue(name, out var text) ? Json.Shared.Read<T>($"{text}") : null;
}

/// <summary>The reducer of a state that is named after its class.</summary>
public abstract class TheReducer<T>() : BaseReducer(StateName, () => new T())
    where T : ResponseData, new()
{
    public static readonly string StateName = NameOf(typeof(T).Name.SnakeCase());

    public sealed override ResponseData Reduce(ResponseData state, FluxAction action) => Reduce(state as T, action);

    protected abstract T Reduce(T state, FluxAction action);
}
