using System.Collections;
using Engine;

namespace Mobu;

/// <summary>A controller that waits, switched off, until its scene is ready for it.</summary>
public interface IBaseLauncher
{
    bool enabled { get; set; }

    string name { get; }
}

/// <summary>Starts a scene: what the player had before he logged in must be known before its controllers run.</summary>
public abstract class BaseBoostrapScene : Component
{
    private const float CheckInterval = .1f;

    protected abstract IBaseLauncher[] GetLaunchers();

    protected sealed override void Start() => Init();

    protected virtual void Init() => Main.TouchInstance();

    protected virtual void OnFinished()
    {
        foreach (var launcher in GetLaunchers() ?? [])
        {
            if (launcher.enabled)
            {
                Log.Warning($"[{launcher.name}] must be deactive before boostrap");
            }
            else
            {
                launcher.enabled = true;
            }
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
            yield return new WaitSeconds(CheckInterval);
        }
    }
}
