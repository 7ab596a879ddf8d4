using System;
using System.IO;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.Extensions.Logging;
using Newtonsoft.Json;

namespace Mobu.Server;

/// <summary>Keeps the world in one file, so that progress outlives the server.</summary>
sealed class WorldStore(string dataFolder, ILogger log)
{
    static readonly TimeSpan pause = TimeSpan.FromMilliseconds(300);

    readonly string path = Path.Combine(dataFolder, "world.json");
    readonly SemaphoreSlim writing = new(1);
    Task? waiting;

    public World World { get; private set; } = new();

    public void Load()
    {
        if (!File.Exists(path))
            return;
        try
        {
            World = Json.ReadFile<World>(path);
        }
        catch (Exception exception) when (exception is JsonException or InvalidDataException)
        {
            string aside = $"{path}.damaged-{DateTime.UtcNow:yyyyMMddHHmmss}";
            File.Move(path, aside);
            log.LogError(exception, "The saved world can't be read; it lies aside as {Path} and a new one begins", aside);
        }
    }

    /// <summary>Saves a moment later, once for all the changes until then. Call it with the world locked.</summary>
    public void SaveSoon() => waiting ??= Task.Run(async () =>
    {
        await Task.Delay(pause);
        await Save();
    });

    public async Task Save()
    {
        await writing.WaitAsync();
        try
        {
            string text;
            lock (World)
            {
                waiting = null;
                text = Json.Write(World);
            }
            string half = path + ".new";
            var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
            if (!OperatingSystem.IsWindows())
                options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            await using (var file = new StreamWriter(half, Encoding.UTF8, options))
                await file.WriteAsync(text);
            File.Move(half, path, overwrite: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            log.LogError(exception, "The world can't be saved");
        }
        finally
        {
            writing.Release();
        }
    }
}
