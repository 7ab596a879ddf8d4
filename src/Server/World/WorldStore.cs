using System;
using System.Globalization;
using System.IO;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Microsoft.Extensions.Logging;
using Newtonsoft.Json;

namespace Mobu.Server;

/// <summary>
/// Keeps the world in one file, so that progress outlives the server. The world before it stays as a second copy. While
/// the store is open, no other server can use the folder.
/// </summary>
internal sealed class WorldStore : IDisposable
{
    private static readonly TimeSpan pause = TimeSpan.FromMilliseconds(300), pauseAfterFailure = TimeSpan.FromSeconds(2);

    private readonly string path, previous;
    private readonly FileStream claim;
    private readonly ILogger log;
    private readonly SemaphoreSlim writing = new(1);
    private Task? waiting;
    private int failures;
    private bool isClosed;

    public WorldStore(string dataFolder, ILogger log)
    {
        this.log = log;
        path = Path.Combine(dataFolder, "world.json");
        previous = Path.Combine(dataFolder, "world.previous.json");
        claim = Claim(Path.Combine(dataFolder, "world.lock"));
        World = Read(path) ?? Read(previous) ?? new();
    }

    public World World { get; }

    /// <summary>The world could not be saved, nor a moment later.</summary>
    public event Action? Failed;

    /// <summary>Saves a moment later, once for all the changes until then. Call it with the world locked.</summary>
    public void SaveSoon() => waiting ??= Task.Run(async () =>
    {
        await Task.Delay(failures > 0 ? pauseAfterFailure : pause);
        if (waiting != null)
        {
            await Save();
        }
    });

    public async Task Save()
    {
        await writing.WaitAsync();
        try
        {
            // A save that still waited must not undo what the folder's next server does.
            if (isClosed)
            {
                return;
            }
            string text;
            lock (World)
            {
                waiting = null;
                text = Json.Write(World);
            }
            // A world that can't be read back must not take the place of one that can.
            Json.ReadDeep<World>(new StringReader(text));
            string half = path + ".new";
            await using (var file = PrivateFile.Create(half))
            {
                await file.WriteAsync(Encoding.UTF8.GetBytes(text));
                // Else a power cut could leave the new name with nothing behind it.
                file.Flush(flushToDisk: true);
            }
            FileInUse.Outlast(() =>
            {
                if (File.Exists(path))
                {
                    File.Replace(half, path, previous);
                }
                else
                {
                    File.Move(half, path);
                }
            });
            failures = 0;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            if (++failures == 1)
            {
                log.LogError(exception, "The world can't be saved");
            }
            // A virus scanner may have held the file, but not for so long.
            else if (failures == 2)
            {
                Failed?.Invoke();
            }
            lock (World)
            {
                SaveSoon();
            }
        }
        finally
        {
            writing.Release();
        }
    }

    public void Dispose()
    {
        writing.Wait();
        isClosed = true;
        writing.Release();
        claim.Dispose();
    }

    private static FileStream Claim(string file)
    {
        try
        {
            return new(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException exception) when (IsHeld(exception))
        {
            throw new WorldInUseException(exception);
        }
    }

    /// <summary>Someone else has the file open: a sharing violation on Windows, EWOULDBLOCK on Linux or macOS.</summary>
    private static bool IsHeld(IOException exception) => exception.HResult ==
        (OperatingSystem.IsWindows() ? unchecked((int)0x80070020) : OperatingSystem.IsMacOS() ? 35 : 11);

    /// <returns>None where there is no file, or a damaged one, which is put aside.</returns>
    private World? Read(string file)
    {
        if (!File.Exists(file))
        {
            return null;
        }
        try
        {
            using var text = File.OpenText(file);
            return Json.ReadDeep<World>(text) is { HasGaps: false } world ? world : throw new InvalidDataException($"{file} has gaps");
        }
        catch (Exception exception) when (exception is JsonException or InvalidDataException)
        {
            string aside = string.Create(CultureInfo.InvariantCulture, $"{file}.damaged-{DateTime.UtcNow:yyyyMMddHHmmss}");
            File.Move(file, aside, overwrite: true);
            log.LogError(exception, "A saved world can't be read; it lies aside as {Path}", aside);
            return null;
        }
    }
}

/// <summary>Another server, most likely that of a second window, has the world open.</summary>
public sealed class WorldInUseException(Exception cause) : IOException("The world is in use by another game.", cause);
