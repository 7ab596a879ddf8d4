using Newtonsoft.Json;

namespace Mobu;

/// <summary>The base of every state that the store keeps.</summary>
public abstract class ResponseData
{
    /// <summary>Set by a reducer that changed its state in place.</summary>
    [JsonIgnore]
    public bool forceChanges;
}

/// <summary>A record with a name of its own within its list.</summary>
public interface IUserData
{
    string Id { get; }
}
