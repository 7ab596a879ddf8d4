using System;
using System.Collections.Concurrent;
using System.IO;
using System.IO.Compression;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Microsoft.Net.Http.Headers;

namespace Mobu.Server;

/// <summary>Serves folders of files: what the packer made, above all the game-data archive, and the assets that are newer than the game.</summary>
internal static class ContentFiles
{
    private static readonly ConcurrentDictionary<(string Path, DateTime Written), string> tags = new();

    public static void Map(IEndpointRouteBuilder builder, string prefix, string folder)
    {
        string root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;
        builder.MapMethods(prefix + "/{**file}", [HttpMethods.Get, HttpMethods.Head], (HttpContext http) =>
        {
            string path = Path.GetFullPath(Path.Combine(root, http.Request.RouteValues["file"] as string ?? ""));
            return path.StartsWith(root, StringComparison.Ordinal) && File.Exists(path)
                ? Results.File(path, "application/octet-stream", entityTag: new EntityTagHeaderValue($"\"{TagOf(path)}\""))
                : Results.NotFound();
        });
    }

    private static string TagOf(string path) => tags.GetOrAdd((path, File.GetLastWriteTimeUtc(path)), _ =>
    {
        using var file = File.OpenRead(path);
        return Convert.ToHexStringLower(path.EndsWith(".data", StringComparison.Ordinal) ? HashOfEntries(file) : SHA256.HashData(file))[..32];
    });

    /// <summary>The same content packs to other bytes each time, so only names, lengths and checksums count.</summary>
    private static byte[] HashOfEntries(Stream archive)
    {
        using var zip = new ZipArchive(archive);
        return SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n',
            zip.Entries.Select(entry => $"{entry.FullName} {entry.Length} {entry.Crc32}").Order(StringComparer.Ordinal))));
    }
}
