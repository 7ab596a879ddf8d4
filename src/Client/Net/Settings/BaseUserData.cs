using System;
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
    public TData data = new();

    private readonly SettingsFile file;

    /// <summary>With the name of the setting that changed.</summary>
    public static Action<string> onChanged;

    protected BaseUserData() => file = new(() => FilePath, () => Json.Shared.Write(data));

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
        file.Changed();
        DataStore.Tell(onChanged, listener => listener(fieldName));
    }

    public void CheckSave() => file.CheckSave();

    /// <summary>Starts anew with the next access.</summary>
    public void DeleteAndDestroy()
    {
        file.Forget();
        File.Delete(FilePath);
        DestroyInstance();
    }

    protected override void Start() => Run(file.KeepSaving());

    protected override void Destroyed()
    {
        base.Destroyed();
        file.Flush();
    }
}
