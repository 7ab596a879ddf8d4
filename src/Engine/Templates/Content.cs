using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Engine;

/// <summary>The files of the content folder. Paths use "/" and are compared without regard to case, on every system.</summary>
public static class Content
{
    private static readonly object Gate = new();
    private static string? root;
    private static string? packed;
    private static Dictionary<string, string>? files;

    /// <summary>The folder "content" beside the program, or above it in a source tree.</summary>
    public static string Root
    {
        get => root ??= FindRoot();
        set
        {
            lock (Gate)
            {
                (root, files) = (value, null);
            }
        }
    }

    /// <summary>The folder of what the build made out of the content. Its files are found like all others.</summary>
    public static string Packed
    {
        get => packed ?? Path.Combine(Path.GetDirectoryName(Path.GetFullPath(Root).TrimEnd(Path.DirectorySeparatorChar)) ?? "", "out", "packed");
        set
        {
            lock (Gate)
            {
                (packed, files) = (value, null);
            }
        }
    }

    /// <summary>The file's place on the disk, or null.</summary>
    public static string? Find(string path) => Files.GetValueOrDefault(path.Replace('\\', '/').TrimStart('/'));

    public static bool Exists(string path) => Find(path) is not null;

    public static string? ReadText(string path) => Find(path) is { } file ? File.ReadAllText(file) : null;

    public static byte[]? ReadBytes(string path) => Find(path) is { } file ? File.ReadAllBytes(file) : null;

    /// <summary>The paths of all files below a folder, in order.</summary>
    public static IEnumerable<string> List(string folder)
    {
        string start = folder.Trim('/') + "/";
        return Files.Keys.Where(path => path.StartsWith(start, StringComparison.OrdinalIgnoreCase)).Order(StringComparer.OrdinalIgnoreCase);
    }

    private static Dictionary<string, string> Files
    {
        get
        {
            lock (Gate)
            {
                return files ??= FilesOf(Root).Concat(FilesOf(Packed)).DistinctBy(file => file.Path, StringComparer.OrdinalIgnoreCase)
                    .ToDictionary(file => file.Path, file => file.Place, StringComparer.OrdinalIgnoreCase);
            }
        }
    }

    private static IEnumerable<(string Path, string Place)> FilesOf(string folder) => Directory.Exists(folder)
        ? Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Select(file => (Path.GetRelativePath(folder, file).Replace('\\', '/'), file))
        : [];

    private static string FindRoot()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at is not null; at = at.Parent)
        {
            string folder = Path.Combine(at.FullName, "content");
            if (Directory.Exists(folder))
            {
                return folder;
            }
        }
        throw new DirectoryNotFoundException("There is no folder \"content\" beside the program or above it.");
    }
}
