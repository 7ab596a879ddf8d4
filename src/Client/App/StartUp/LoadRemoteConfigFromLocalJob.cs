/*
 * Reads the configuration file, merges it through FetchRemoteConfigJob and asks the player to
 * retry as long as either step fails.
 */
using System;
using System.Collections;
using System.IO;
using Core;

namespace Mobu;

/// <summary>Takes the configuration from a file, and keeps it: the services are never asked for theirs.</summary>
public class LoadRemoteConfigFromLocalJob(string filePath) : CoroutineJob
{
    public static bool isLoaded { get; private set; }

    protected override IEnumerator ExecuteCoroutine()
    {
        // Each round reads the file again, so one put right while the question is open is picked
        // up.
        while (Read() is not { } config || !FetchRemoteConfigJob.TryMerge(config))
        {
            yield return Prompt.RetryOrQuit(I2L.error, "Could not found remote config file: " + filePath, I2L.retry);
            yield return null;
        }
        FetchRemoteConfigJob.lastCheckRemoteConfigMS = long.MaxValue;
        isLoaded = true;
    }

    private string Read()
    {
        try
        {
            // Only IO and access errors become null and thus a retry; others go up to the caller.
            return File.ReadAllText(filePath);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e);
            return null;
        }
    }
}
