using System;
using Core;
using Engine;

namespace Mobu;

/// <summary>Which controls of the developers show themselves. They are kept on this device.</summary>
public sealed class CheatConfig
{
    private const string Key = "cheat_config";

    public bool sandboxUI = true;
    public bool debugUI;

    public delegate void Changed(CheatConfig config);

    public static event Changed OnChanged;

    public static CheatConfig instance { get; private set; } = Read();

    public static void Save()
    {
        Preferences.SetText(Key, Json.Plain.Write(instance));
        OnChanged?.Invoke(instance);
    }

    private static CheatConfig Read() => Json.TryRead<CheatConfig>(Preferences.GetText(Key)) ?? new();
}
