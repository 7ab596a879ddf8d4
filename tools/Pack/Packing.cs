/*
 * Runs the packing passes in order and decides which of them are needed. Run always starts Pack,
 * while Refresh first compares the archive's date with the newest source. Both hold the file from
 * TakeTurn until they return, so only one program at a time works on an output folder. Within Pack
 * the two kinds of figures are made side by side, each skipped if its own stamp is new enough, and
 * then come the font and the game data.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Mobu.Pack.Creatures;
using Mobu.Pack.Letters;

namespace Mobu.Pack;

/// <summary>Packs all content. Several programs may ask at once: one packs, the others wait for it.</summary>
public static class Packing
{
    /// <summary>What the packed files are made from, seen from the content folder.</summary>
    private static readonly string[] Sources = ["settings.json", "tables", "server/ChimeraMoves.csv", "texts", "tutorials", "art/creatures", "art/chimera", "letters", "../src/Client/Data", "../tools/Pack"];

    /// <returns>Whether the content has no faults.</returns>
    public static bool Run(string content, string output)
    {
        using var turn = TakeTurn(output);
        return Pack(content, output);
    }

    /// <summary>The same, but only when something has changed.</summary>
    public static bool Refresh(string content, string output)
    {
        using var turn = TakeTurn(output);
        // Checked only once the turn is taken, so a program that has waited finds the fresh
        // archive and packs nothing. A missing archive has a date in 1601 and is therefore packed.
        return File.GetLastWriteTimeUtc(GameDataPass.ArchiveIn(output)) > LastChange(content, Sources) || Pack(content, output);
    }

    private static bool Pack(string content, string output)
    {
        try
        {
            Parallel.Invoke(
                () => PackFigures(CreaturePass.Run, CreaturePass.Stuff, content, output, "art/creatures", "tables/StarterMobuInfos.csv", "tables/StarterMobusStageInfos.csv"),
                () => PackFigures(ChimeraPass.Run, ChimeraPass.Stuff, content, output, "art/chimera", "tables/ChimeraInfos.csv"));
        }
        catch (AggregateException e) when (e.Flatten().InnerExceptions is var faults && faults.All(fault => fault is InvalidDataException))
        {
            // In the form in which a build shows its errors.
            foreach (var fault in faults)
            {
                Console.Error.WriteLine($"error CONTENT: {fault.Message}");
            }
            return false;
        }
        return TypefacePass.Run(content, output) && GameDataPass.Run(content, output);
    }

    /// <summary>Figures take longest, so they are only made when something of theirs has changed.</summary>
    private static void PackFigures(Action<string, string> pass, string stuff, string content, string output, params string[] sources)
    {
        string stamp = Path.Combine(CreaturePass.FolderOf(stuff, output), "packed");
        // Taken before the pass, because a source saved while it runs must count as newer than the
        // stamp. If the pass throws, no stamp is written and the next call tries again.
        var start = DateTime.UtcNow;
        if (File.GetLastWriteTimeUtc(stamp) > LastChange(content, [.. sources, "../src/Client/Look", "../tools/Pack"]))
        {
            return;
        }
        pass(content, output);
        File.WriteAllText(stamp, "");
        // Writing the stamp dates it to now, so the date is set back afterwards.
        File.SetLastWriteTimeUtc(stamp, start);
    }

    private static DateTime LastChange(string content, string[] sources) => sources.SelectMany(source => ChangesOf(Path.Combine(content, source))).Max();

    /// <summary>
    /// Folders count with their own dates, which also shows when a file was removed. Build output
    /// is left out, or building the packer would look like a change to it.
    /// </summary>
    private static IEnumerable<DateTime> ChangesOf(string path) => Directory.Exists(path)
        ? new DirectoryInfo(path).EnumerateFileSystemInfos("*", SearchOption.AllDirectories)
            .Where(entry => !entry.FullName.Contains("/obj", StringComparison.Ordinal) && !entry.FullName.Contains("/bin", StringComparison.Ordinal))
            .Select(entry => entry.LastWriteTimeUtc).Append(Directory.GetLastWriteTimeUtc(path))
        : [File.GetLastWriteTimeUtc(path)];

    private static FileStream TakeTurn(string output)
    {
        Directory.CreateDirectory(output);
        for (int tries = 0; ; tries++)
        {
            try
            {
                // The open handle is the lock, not the file, which stays behind. The system closes
                // it when a program ends, even by a crash. Others try every 100 ms, and after 600
                // waits, about a minute, the exception goes to the caller.
                return new FileStream(Path.Combine(output, "packing"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
            }
            catch (IOException) when (tries < 600)
            {
                Thread.Sleep(100);
            }
        }
    }
}
