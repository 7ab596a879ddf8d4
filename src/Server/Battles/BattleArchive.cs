/*
 * Stores each battle as two files named by its uuid, a "json" record and a "log" recording, and
 * drops the oldest beyond 200. The records are loaded once by the constructor and then served from
 * memory, while recordings are read from disk on demand. The list serves as its own lock: All
 * hands out a copy, and FindRecording reads its file under the lock, so that Add can't delete it
 * meanwhile.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;
using Newtonsoft.Json;

namespace Mobu.Server;

/// <summary>Keeps the latest battles: what the history tells of them, and their recordings.</summary>
internal sealed class BattleArchive
{
    private const int most = 200;

    private readonly string folder;
    private readonly List<BattleRecord> records = [];

    public BattleArchive(string dataFolder)
    {
        folder = Path.Combine(dataFolder, "battles");
        if (Directory.Exists(folder))
        {
            records.AddRange(Directory.EnumerateFiles(folder, "*.json").Select(Read).OfType<BattleRecord>().OrderByDescending(record => record.EndedAt));
        }
    }

    /// <summary>The newest first.</summary>
    public List<BattleRecord> All
    {
        get
        {
            lock (records)
            {
                return [.. records];
            }
        }
    }

    public void Add(BattleRecord record, byte[] recording)
    {
        Directory.CreateDirectory(folder);
        // The recording goes first, because loading looks for "json" files: a stop between the two
        // writes leaves no listed battle without its recording.
        File.WriteAllBytes(PathOf(record.Uuid, "log"), recording);
        File.WriteAllText(PathOf(record.Uuid, "json"), Json.Write(record));
        lock (records)
        {
            // EndedAt is compared only at loading, so the list stays sorted only if battles are
            // added in the order in which they end.
            records.Insert(0, record);
            foreach (var old in records.Skip(most).ToList())
            {
                records.Remove(old);
                File.Delete(PathOf(old.Uuid, "log"));
                File.Delete(PathOf(old.Uuid, "json"));
            }
        }
    }

    /// <returns>None for a battle that is not kept.</returns>
    public byte[]? FindRecording(string uuid)
    {
        lock (records)
        {
            // The uuid must belong to a kept record before it becomes part of a path.
            return records.Exists(record => record.Uuid == uuid) ? File.ReadAllBytes(PathOf(uuid, "log")) : null;
        }
    }

    /// <summary>The form in which clients fetch a recording.</summary>
    public static byte[] Compress(byte[] recording)
    {
        var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.Fastest))
        {
            deflate.Write(recording);
        }
        // Must come after the using block, because the deflate stream writes its last bytes when
        // it is disposed.
        return packed.ToArray();
    }

    private string PathOf(string uuid, string kind) => Path.Combine(folder, $"{uuid}.{kind}");

    private static BattleRecord? Read(string path)
    {
        try
        {
            return Json.ReadFile<BattleRecord>(path);
        }
        catch (Exception exception) when (exception is JsonException or InvalidDataException)
        {
            // One damaged file costs one battle of the past.
            return null;
        }
    }
}
