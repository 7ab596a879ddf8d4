/*
 * Fetches the game-data archive and keeps a copy on disk under a name made from the server's ETag.
 * InitAsync asks for the tag, reads the matching copy or downloads a new one, unpacks it into
 * Content and sets both tags to the same value. CheckForUpdateAsync later renews only the remote
 * tag, so HasUpdate turns true once the two differ, and it takes another InitAsync to load the new
 * data.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Threading.Tasks;
using Core;
using Engine;

namespace Mobu;

/// <summary>The game-data archive of the server, with a copy on this machine that is renewed when the server's tag changes.</summary>
public sealed class RemoteDataSystem(string baseUrl) : IRemoteDataSystem
{
    private const string FilePrefix = "remote.data.";

    private static readonly HttpClient http = new() { Timeout = TimeSpan.FromSeconds(60) };

    public string LocalETag { get; private set; }

    public string RemoteETag { get; private set; }

    /// <summary>
    /// False before the first request, since both tags are null then.
    /// </summary>
    public bool HasUpdate => LocalETag != RemoteETag;

    public Dictionary<string, byte[]> Content { get; private set; }

    private static string CacheFolder => Path.Combine(DataStorageUtils.DataFolder, "remote");

    public async Task InitAsync()
    {
        var tag = await GetTag();
        if (string.IsNullOrEmpty(tag))
        {
            throw new InvalidDataException("Remote data not found!");
        }
        // Characters other than ASCII letters, digits, '-', '_' and '.' become '_', so the tag
        // "ab/1" gives the file name "remote.data.ab_1".
        var path = PathOf(tag);
        var hasCopy = File.Exists(path);
        var archive = hasCopy ? await File.ReadAllBytesAsync(path) : await Download();
        if (!hasCopy)
        {
            // The new copy is written before the others are deleted, so a write that throws leaves
            // the older ones in place.
            AtomicFile.WriteCopy(path, archive);
            DeleteObsoleteFilesExcept(tag);
        }
        Content = ArchiveContent.Unpack(archive);
        // Set last, so the tags keep their former values when the request or the download throws.
        LocalETag = RemoteETag = tag;
    }

    public async Task<bool> CheckForUpdateAsync()
    {
        // A service in trouble names no tag, which is no news.
        RemoteETag = await GetTag() ?? RemoteETag;
        return HasUpdate;
    }

    public void DeleteObsoleteFilesExcept(string etag)
    {
        if (!Directory.Exists(CacheFolder))
        {
            return;
        }
        // Without a tag no path equals null, so all files with the prefix are deleted.
        var kept = string.IsNullOrEmpty(etag) ? null : PathOf(etag);
        foreach (var path in Directory.GetFiles(CacheFolder, FilePrefix + "*").Where(path => path != kept))
        {
            File.Delete(path);
        }
    }

    /// <summary>
    /// The tags stay, so update checks still work after the bytes are dropped.
    /// </summary>
    public void ReleaseRawContent() => Content = null;

    // The tag comes from the server and must not lead out of the folder.
    private static string PathOf(string tag) =>
        Path.Combine(CacheFolder, FilePrefix + string.Concat(tag.Select(letter => char.IsAsciiLetterOrDigit(letter) || "-_.".Contains(letter) ? letter : '_')));

    private async Task<string> GetTag()
    {
        using var request = new HttpRequestMessage(System.Net.Http.HttpMethod.Head, baseUrl.NoCache());
        using var response = await http.SendAsync(request);
        return response.Headers.TryGetValues("ETag", out var tags) ? tags.First().Trim('"') : null;
    }

    private async Task<byte[]> Download()
    {
        using var response = await http.GetAsync(baseUrl.NoCache());
        return response.StatusCode == HttpStatusCode.OK
            ? await response.Content.ReadAsByteArrayAsync()
            : throw new HttpRequestException($"The game data was answered with {response.StatusCode}");
    }
}
