/*
 * Supplies game data without a disk cache or update checks, either from the files of a folder or
 * from an archive downloaded at a url. In both classes Content is null until InitAsync has filled
 * it.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Threading.Tasks;

namespace Mobu;

/// <summary>Game data that lies unpacked in a folder.</summary>
public sealed class LocalRemoteDataSystem(string localFolderPath) : IRemoteDataSystem
{
    public bool HasUpdate => false;

    public Dictionary<string, byte[]> Content { get; private set; }

    public Task InitAsync()
    {
        // Keys are paths relative to the folder with forward slashes, so "cards\list.csv" becomes
        // "cards/list.csv". The files are read synchronously, before the completed task is
        // returned.
        Content = Directory.GetFiles(localFolderPath, "*", SearchOption.AllDirectories)
            .ToDictionary(path => Path.GetRelativePath(localFolderPath, path).Replace('\\', '/'), File.ReadAllBytes);
        return Task.CompletedTask;
    }

    public Task<bool> CheckForUpdateAsync() => Task.FromResult(false);

    public void DeleteObsoleteFilesExcept(string etag)
    {
    }

    public void ReleaseRawContent()
    {
    }
}

/// <summary>The archive of a developer's own server, fetched anew each time.</summary>
public sealed class LocalHostRemoteDataSystem(string url) : IRemoteDataSystem
{
    public bool HasUpdate => false;

    public Dictionary<string, byte[]> Content { get; private set; }

    public async Task InitAsync()
    {
        using var http = new HttpClient();
        // A failed request throws, while an archive that can't be unpacked leaves Content null.
        Content = ArchiveContent.Unpack(await http.GetByteArrayAsync(url));
    }

    public Task<bool> CheckForUpdateAsync() => Task.FromResult(false);

    public void DeleteObsoleteFilesExcept(string etag)
    {
    }

    public void ReleaseRawContent()
    {
    }
}
