/*
 * Hides the views and frees memory between two scenes, then loads home.
 */
using System;
using System.Collections;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The way from a battle to home: memory is given back on it.</summary>
public class TransitioningController : Component
{
    private const float LeastDuration = 1;
    private const float PollInterval = .1f;

    protected override void Start()
    {
        UIManager.HideAllButSystem(isDestroy: true);
        Run(GoHome());
    }

    private static IEnumerator GoHome()
    {
        var start = Time.RealNow;
        Locators.Mobu2dPexilGenerator?.Clear();
        yield return null;
        // Blocks until the full collection is done, which would be felt as a stutter during play.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        yield return null;
        // Waits at least once. Time is counted from before the collection, so a slow one uses up
        // the least duration instead of adding to it.
        do
        {
            yield return new WaitSeconds(PollInterval);
        }
        while (Time.RealNow - start <= LeastDuration);
        Main.LoadScene("Home");
    }
}
