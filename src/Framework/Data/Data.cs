using Newtonsoft.Json;

namespace Core;

/// <summary>
/// A record that the <see cref="DataSystem"/> hands out: everybody who asks for the same type and key gets the same object,
/// changes it in place and marks it dirty.
/// </summary>
public abstract class Data
{
    public string Key { get; set; } = "";

    /// <summary>Grows by one with each change that is announced.</summary>
    [JsonProperty]
    public long Version { get; set; }

    public bool IsDirty { get; internal set; }

    public void MarkDirty() => IsDirty = true;
}

/// <summary>A record that is kept in the folder of the user who is logged in.</summary>
public abstract class PersistentData : Data;

/// <summary>A record that is kept for everybody on this machine.</summary>
public abstract class SharedPersistentData : Data;

public enum DataEvent
{
    Set,
    Change,
    Remove,
}
