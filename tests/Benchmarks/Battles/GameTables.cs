/*
 * Finds the content folder by walking up from the current directory, and loads the battle tables
 * once for all who share them.
 */
using System.IO;
using Mobu.Rules;

namespace Mobu.Benchmarks.Battles;

/// <summary>The tables of the game's content; run from anywhere in the repository.</summary>
internal static class GameTables
{
    /// <summary>
    /// Must stay above All, since static fields are initialized in order and All reads it.
    /// </summary>
    public static readonly string Folder = Path.Combine(Content(), "tables");
    public static readonly BattleTables All = BattleTables.FromFolders(Folder, Path.Combine(Content(), "server"));

    private static string Content()
    {
        string folder = Directory.GetCurrentDirectory();
        while (!Directory.Exists(Path.Combine(folder, "content", "tables")))
        {
            folder = Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("Run this within the repository.");
        }
        return Path.Combine(folder, "content");
    }
}
