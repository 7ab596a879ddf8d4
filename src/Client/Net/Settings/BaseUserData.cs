using System;
using System.Collections;
using System.IO;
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

    public void CheckSave()
    {
        if (!changed)
        {
            return;
        }
        try
        {
            Directory.CreateDirectory(DataStorageUtils.DataFolder);
            AtomicFile.Write(FilePath, Json.Shared.Write(data));
            changed = false;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"{SaveTag()} can't be saved: {exception.Message}");
        }
    }

    /// <summary>Starts anew with the next access.</summary>
    public void DeleteAndDestroy()
    {
        changed = false;
        File.Delete(FilePath);
        DestroyInstance();
    }

    protected override void Start() => Run(Save());

    protected override void Destroyed()
    {
        base.Destroyed();
        CheckSave();
    }

    private IEnumerator Save()
    {
        while (true)
        {
            yield return new WaitRealSeconds(SaveInterval);
            CheckSave();
        }
    }
}
