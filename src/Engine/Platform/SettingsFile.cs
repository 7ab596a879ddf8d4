using System;
using System.Collections;
using System.IO;
using System.Threading.Tasks;

namespace Engine;

/// <summary>
/// Saves the player's settings soon after they change, since the system may end the program without a word.
/// It is written beside the game, so that no frame waits for the disk.
/// </summary>
/// <param name="path">Where it lies now.</param>
/// <param name="text">All that it is to hold.</param>
public sealed class SettingsFile(Func<string> path, Func<string> text)
{
    private const double SaveInterval = 1;

    private bool changed;
    private Task saving = Task.CompletedTask;

    public void Changed() => changed = true;

    /// <summary>Many changes within a second, as of a slider that is pulled, are written once.</summary>
    public IEnumerator KeepSaving()
    {
        var last = Time.RealNow;
        while (true)
        {
            // A new wait each second would be the only memory that an idle game asks for.
            yield return null;
            if (Time.RealNow - last >= SaveInterval)
            {
                last = Time.RealNow;
                CheckSave();
            }
        }
    }

    /// <summary>Begins to write what has changed.</summary>
    public void CheckSave()
    {
        if (changed && saving.IsCompleted)
        {
            changed = false;
            saving = Save(path(), text());
        }
    }

    /// <summary>What has changed is on the disk afterwards.</summary>
    public void Flush()
    {
        saving.Wait();
        CheckSave();
        saving.Wait();
    }

    /// <summary>What has changed is not written any more.</summary>
    public void Forget()
    {
        saving.Wait();
        changed = false;
    }

    private Task Save(string where, string what) => Task.Run(() =>
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(where)!);
            AtomicFile.Write(where, what, isPrivate: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            changed = true;
            EngineLog.Error($"{Path.GetFileName(where)} can't be saved: {exception.Message}");
        }
    });
}
