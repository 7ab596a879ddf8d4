/*
 * Opens a password-protected zip archive in memory and returns its .csv and .json entries as bytes
 * by name. Each entry is read whole and compared with its stored checksum before it is added. An
 * exception anywhere is logged and turns the whole result into null, so a caller gets all of these
 * entries or none.
 */
using System;
using System.Collections.Generic;
using System.IO;
using ICSharpCode.SharpZipLib.Checksum;
using ICSharpCode.SharpZipLib.Zip;

namespace Mobu;

internal static class ArchiveContent
{
    private const string Folder = "remote/";

    /// <summary>The sheets and documents of the archive by name. Null when it is damaged or has another password.</summary>
    public static Dictionary<string, byte[]> Unpack(byte[] archive)
    {
        try
        {
            var content = new Dictionary<string, byte[]>();
            using var zip = new ZipFile(new MemoryStream(archive)) { Password = ServiceSettings.Current["content.archivePassword"] };
            foreach (ZipEntry entry in zip)
            {
                if (Path.GetExtension(entry.Name) is not (".csv" or ".json"))
                {
                    continue;
                }
                var bytes = new byte[entry.Size];
                using var stream = zip.GetInputStream(entry);
                stream.ReadExactly(bytes);
                // One of 256 wrong passwords is taken for the right one.
                var checksum = new Crc32();
                checksum.Update(bytes);
                if (checksum.Value != entry.Crc)
                {
                    throw new ZipException(entry.Name + " is damaged.");
                }
                // The folder prefix is cut, so "remote/game_data.json" is stored as
                // "game_data.json". Add throws when two entries end up with the same name, which
                // gives up the whole archive.
                content.Add(entry.Name.StartsWith(Folder, StringComparison.Ordinal) ? entry.Name[Folder.Length..] : entry.Name, bytes);
            }
            return content;
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            return null;
        }
    }
}
