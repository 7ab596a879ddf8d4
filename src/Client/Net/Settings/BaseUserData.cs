using System;
using System.Collections;
using System.IO;
using System.Threading.Tasks;
using Core;
using Engine;
using MobuCore.Singleton;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>Settings of this machine that no server knows. A change reaches their file within a second.</summary>
/// <typeparam name="T">The class itself.</typeparam>
/// <typeparam name="TData">What its file holds.</typeparam>
public abstract class BaseUserData<T, TData> : VessaSingleton<T>
    where T : BaseUserData<T, TData>
    where TData : new()
{
    private const float SaveInterval = 1;

    public TData data = new();

    private bool changed;
    private Task saving = Task.CompletedTask;

    /// <summary>With the name of the setting that changed.</summary>
    public static Action<string> onChanged;

    private string FilePath => Path.Combine(DataStorageUtils.DataFolder, SaveTag());

    protected override void InitManager()
    {
        base.InitManager();
        try
        {
            data = File.Exists(FilePath) ? Json.Shared.Read<TData>(File.ReadAllText(FilePath)) ?? new() : new();
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"{SaveTag()} can't be read and starts anew: {exception.Message}");
        }
    }

    /// <summary>The name of the file.</summary>
    public virtual string SaveTag() => typeof(T).Name.ToLowerInvariant() + ".json";

    public void Changed(string fieldName)
    {
        changed = true;
        DataStore.Tell(onChanged, listener => listener(fieldName));
    }

    /// <summary>What has changed is written beside the game.</summary>
    public void CheckSave()
    {
        if (changed && saving.IsCompleted)
        {
            changed = false;
            var (path, text) = (FilePath, Json.Shared.Write(data));
            saving = Task.Run(() => Save(path, text));
        }
    }

    /// <summary>Starts anew with the next access.</summary>
    public void DeleteAndDestroy()
    {
        saving.Wait();
        changed = false;
        File.Delete(FilePath);
        DestroyInstance();
    }

    protected override void Start() => Run(KeepSaving());

    protected override void Destroyed()
    {
        base.Destroyed();
        saving.Wait();
        CheckSave();
        saving.Wait();
    }

    private void Save(string path, string text)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path));
            AtomicFile.Write(path, text, isPrivate: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            changed = true;
            EngineLog.Error($"{SaveTag()} can't be saved: {exception.Message}");
        }
    }

    private IEnumerator KeepSaving()
    {
        while (true)
        {
            yield return new WaitRealSeconds(SaveInterval);
            CheckSave();
        }
    }
}
