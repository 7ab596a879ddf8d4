/*
 * Keeps the developer switches as JSON in the preferences. They are read once into the shared
 * instance; whoever changes it must call Save, which stores it and then tells the listeners, such
 * as SwitchedControl.
 */
using Core;
using Engine;
using Mobu.Sandbox;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>Which controls of the developers show themselves. They are kept on this device.</summary>
public sealed class CheatConfig
{
    private const string Key = "cheat_config";

    public bool debugUI;

    [JsonProperty(Order = -2)]
    public bool sandboxUI
    {
        get => !SandboxDefine.isHidden;
        // Nothing is stored here: the value lives in SandboxDefine with the opposite meaning, so
        // reading the saved JSON sets it there too.
        set => SandboxDefine.isHidden = !value;
    }

    public static Listeners OnChanged { get; } = new();

    public static CheatConfig instance { get; private set; } = Read();

    public static void Save()
    {
        Preferences.SetText(Key, Json.Plain.Write(instance));
        OnChanged.Invoke();
    }

    private static CheatConfig Read() => Json.TryRead<CheatConfig>(Preferences.GetText(Key)) ?? new();
}
