/*
 * Extension methods that hand timers, checks and web requests to Runner with the calling component
 * as the last argument, the owner. Only RunEachSecond has a routine of its own. The class lies in
 * the global namespace, so callers need no using for it.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Engine;
using Mobu;

/// <summary>Calls that come later and belong to a component: what it still waits for ends with it.</summary>
public static class SelfRunner
{
    /// <summary>
    /// Takes the Routine that the other methods return.
    /// </summary>
    public static void StopCoroutine(this Component target, Routine routine) => Runner.StopCoroutine(routine, target);

    public static Routine RunAfterSeconds(this Component target, float seconds, Action action) => Runner.RunAfterSeconds(seconds, action, target);

    public static Routine RunAfterFrames(this Component target, int frames, Action action) => Runner.RunAfterFrames(frames, action, target);

    /// <summary>
    /// Returns no Routine, so a caller has nothing to pass to StopCoroutine.
    /// </summary>
    public static void RunInterval(this Component target, float intervalSeconds, int times, Action<int> action) =>
        Runner.RunInterval(intervalSeconds, times, action, target);

    /// <summary>Now, and each second. A view begins it in <c>OnShown</c>, whatever else tells the time in <c>Enabled</c>, and stays true.</summary>
    public static Routine RunEachSecond(this Component target, Action action)
    {
        // The loop has no end of its own: it stops with the component or through the returned
        // Routine.
        return target.Run(Steps());

        IEnumerator Steps()
        {
            while (true)
            {
                action();
                // The second is counted after the action has returned, so a slow action stretches
                // the interval. If the action throws, the iterator is finished and no further call
                // follows.
                yield return new WaitRealSeconds(1);
            }
        }
    }

    public static Routine RunAfterCheck(this Component target, Func<bool> ifOk, Action thenRun) => Runner.RunAfterCheck(ifOk, thenRun, target);

    /// <summary>
    /// Unlike the downloads below, both requests return a Routine and can be stopped singly.
    /// </summary>
    public static Routine GetRequest(this Component target, string url, Action<string, WebRequest> callback) => Runner.GetRequest(url, callback, target);

    public static Routine PostRequest(this Component target, string url, Dictionary<string, object> data, Action<string, WebRequest> callback) =>
        Runner.PostRequest(url, data, callback, target);

    /// <summary>
    /// Headers come before the number of tries here; the other two downloads take no headers.
    /// </summary>
    public static void DownloadText(this Component target, string url, Action<string> callback, Dictionary<string, string> headers = null, int tryCount = 3) =>
        Runner.DownloadText(url, callback, headers, tryCount, target);

    public static void DownloadTexture(this Component target, string url, Action<string, Texture> callback, int tryCount = 3) =>
        Runner.DownloadTexture(url, callback, tryCount, target);

    public static void DownloadFile(this Component target, string url, Action<byte[]> callback, int tryCount = 3) =>
        Runner.DownloadFile(url, callback, tryCount, target);
}
