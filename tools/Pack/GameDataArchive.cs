using System;
using System.Collections.Generic;
using System.IO;
using Engine;
using ICSharpCode.SharpZipLib.Checksum;
using ICSharpCode.SharpZipLib.Zip;

namespace Mobu.Pack;

/// <summary>The entries of the game-data archive, by their names on the client.</summary>
public sealed class GameDataArchive : SortedDictionary<string, byte[]>
{
    public GameDataArchive()
        : base(StringComparer.Ordinal)
    {
    }

    public void Save(string path, string? password)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        AtomicFile.Write(path, Pack(password));
    }

    public byte[] Pack(string? password)
    {
        var bytes = new MemoryStream();
        using (var zip = new ZipOutputStream(bytes) { Password = password, IsStreamOwner = false })
        {
            foreach (var (name, content) in this)
            {
                // With size and checksum known beforehand they stand in front of the content, where a reader of the stream needs them.
                var sum = new Crc32();
                sum.Update(content);
                zip.PutNextEntry(new ZipEntry("remote/" + name) { Size = content.Length, Crc = sum.Value });
                zip.Write(content);
                zip.CloseEntry();
            }
        }
        return bytes.ToArray();
    }
}
