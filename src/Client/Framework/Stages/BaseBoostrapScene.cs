using System.Collections;
using Engine;

namespace Mobu;

/// <summary>A scene's controller that sleeps until the scene's bootstrap wakes it.</summary>
public interface IBaseLauncher
{
    bool enabled { get; set; }

    string name { get; }
}

/// <summary>Wakes the controllers of a scene as soon as the store knows who plays.</summary>
public abstract class BaseBoostrapScene : Component
{
    private const float PollInterval = .1f;

    protected abstract IBaseLauncher[] GetLaunchers();

    protected virtual void Init() => Main.TouchInstance();

    protected virtual void OnFinished()
    {
        foreach (var launcher in GetLaunchers() ?? [])
        {
            if (launcher.enabled)
            {
                Log.Warning($"[{launcher.name}] must be deactive before boostrap");
            }
            launcher.enabled = true;
        }
        IsEnabled = false;
    }

    protected IEnumerator LoadProcess()
    {
        yield return WaitForInitGameServerAPI();
        OnFinished();
    }

    protected static IEnumerator WaitForInitGameServerAPI()
    {
        while (!GameServerAPI.instance.isBeforeLoginLoaded)
        {
            yield return new WaitSeconds(PollInterval);
        }
    }
}
