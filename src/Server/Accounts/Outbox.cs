/*
 * Writes each mail to a file of its own in the outbox folder below the data folder, and creates
 * that folder when needed.
 */
using System;
using System.Globalization;
using System.IO;

namespace Mobu.Server;

/// <summary>There is no mail service on this machine: each mail becomes a text file.</summary>
internal sealed class Outbox(string dataFolder, TimeProvider time)
{
    private readonly string folder = FolderIn(dataFolder);
    private int number;

    public static string FolderIn(string dataFolder) => Path.GetFullPath(Path.Combine(dataFolder, "outbox"));

    public void Send(string to, string subject, string text)
    {
        Directory.CreateDirectory(folder);
        // The counter keeps mails of the same second apart: the seventh of this instance ends in
        // "-007.txt".
        string path = Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"{time.GetUtcNow():yyyyMMdd-HHmmss}-{++number:000}.txt"));
        using var mail = new StreamWriter(PrivateFile.Create(path));
        mail.Write($"To: {to}\nSubject: {subject}\n\n{text}\n");
    }
}
