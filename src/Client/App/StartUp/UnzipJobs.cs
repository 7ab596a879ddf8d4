using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;
using Core;

namespace Mobu;

/// <summary>Writes the files of an archive into one folder, without the folders that they had.</summary>
public class UnzipFileJob(string zipPath, string outputFolderPath) : Job
{
    protected override void Execute()
    {
        using var archive = ZipFile.OpenRead(zipPath);
        Directory.CreateDirectory(outputFolderPath);
        foreach (var entry in archive.Entries.Where(entry => UnzipFromMemoryJob.NameOf(entry).Length > 0))
        {
            // The name comes from outside and must not lead out of the folder on any system.
            entry.ExtractToFile(Path.Combine(outputFolderPath, UnzipFromMemoryJob.NameOf(entry)), overwrite: true);
        }
    }
}

public class UnzipFromMemoryJob(byte[] buffer) : Job
{
    public Dictionary<string, byte[]> Result { get; } = [];

    public string ErrorMessage { get; private set; }

    internal static string NameOf(ZipArchiveEntry entry) => entry.FullName.Split('/', '\\')[^1];

    protected override void Execute()
    {
        try
        {
            using var archive = new ZipArchive(new MemoryStream(buffer));
            foreach (var entry in archive.Entries.Where(entry => NameOf(entry).Length > 0))
            {
                using var content = new MemoryStream();
                using var stream = entry.Open();
                stream.CopyTo(content);
                Result.Add(NameOf(entry), content.ToArray());
            }
        }
        catch (Exception e)
        {
            ErrorMessage = e.Message;
            Log.Exception(e);
        }
    }
}
