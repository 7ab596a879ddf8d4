using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>The console and the keys that only developers know. They exist while the configuration in force allows them.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.LoadedFromResources, false, "Prefabs/Dev/DeveloperTools")]
public sealed class DeveloperTools : VessaSingleton<DeveloperTools>
{
    public static void Follow(Env configuration)
    {
        if (configuration.common.enableCheatCommands)
        {
            TouchInstance();
        }
        else
        {
            DestroyInstance();
        }
    }

    /// <summary>Outside of a battle there is none.</summary>
    public void LogBattleState() => Scenes.Find<BattleController>()?.LogBattleState();
}
