using System;
using System.Collections.Generic;

namespace Mobu;

/// <summary>The states of the store by their names.</summary>
public abstract class StateCollection : Dictionary<string, ResponseData>
{
    /// <summary>With the state before and the state after.</summary>
    public event Action<ResponseData, ResponseData> eventStateChange;

    public abstract StateCollection CreateNew();

    public ResponseData GetState(string name) => this.GetValueOrDefault(name);

    public void SetState(string name, ResponseData data, bool notify)
    {
        var previous = GetState(name);
        this[name] = data;
        if (notify)
        {
            eventStateChange?.Invoke(previous, data);
        }
    }
}

public sealed class MyStateCollection : StateCollection
{
    public override StateCollection CreateNew() => new MyStateCollection();
}
