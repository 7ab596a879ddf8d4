/*
 * Preloads the scene "Home" while reporting progress and allows its activation once it is ready; a
 * second job shows the IDFA consent dialog if the configuration wants it.
 */
using System.Collections;
using Analytic;
using Core;
using Engine;

namespace Mobu;

/// <summary>Home comes in as soon as it is nearly loaded; that ends the splash.</summary>
public class LoadHomeSceneJob : CoroutineJob
{
    public override float Weight => 0;

    protected override IEnumerator ExecuteCoroutine()
    {
        var load = Main.PreloadScene("Home");
        while (!load.IsDone)
        {
            Progress = load.Progress;
            // The |= keeps the permission once it is given, whatever progress is reported later.
            load.AllowActivation |= load.Progress >= SceneLoad.Ready;
            yield return null;
        }
        yield return new WaitSeconds(.1);
    }
}

public class ShowIDFAConsentDialog : Job
{
    protected override void Execute()
    {
        if (HttpConstants.Current.common.showIDFAConsent)
        {
            ATTrackingHelper.ShowIDFAConsent();
        }
    }
}
