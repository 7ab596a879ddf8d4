using System.Collections.Generic;
using System.Threading.Tasks;

namespace Mobu;

/// <summary>Where the game data comes from, as unpacked entries by name.</summary>
public interface IRemoteDataSystem
{
    bool HasUpdate { get; }

    /// <summary>Null before the data is there, and after it was released.</summary>
    Dictionary<string, byte[]> Content { get; }

    Task InitAsync();

    Task<bool> CheckForUpdateAsync();

    void DeleteObsoleteFilesExcept(string etag);

    void ReleaseRawContent();
}
