/*
 * Fetches files and pictures, and scales a texture. Each job leaves its outcome in a property that
 * is to be read once the job has ended, and the downloads report failure there as null.
 * DownloadFile awaits a task, while DownloadFileJob and DownloadImageJob run as coroutines.
 * DownloadFileJob alone can write to disk and ask the player to try again.
 */
using System;
using System.Collections;
using System.IO;
using System.Threading.Tasks;
using Core;
using Engine;

namespace Mobu;

/// <summary>Downloads into memory.</summary>
public class DownloadFile(string url) : AsyncJob
{
    /// <summary>None when the download failed.</summary>
    public byte[] Result { get; private set; }

    protected override async Task ExecuteAsync()
    {
        using var request = new WebRequest(url);
        await request.SendAsync();
        // Only 200 counts: another success code, such as 204, gives null too.
        Result = request.responseCode == 200 ? request.data : null;
    }
}

/// <summary>Downloads into memory, and into a file when one is named.</summary>
/// <param name="retry">Ask the player to try again when it fails.</param>
public class DownloadFileJob(string downloadUrl, string cachePath, bool retry) : CoroutineJob
{
    public byte[] Result { get; private set; }

    /// <summary>
    /// Also false while the download still runs, so it tells of failure only after the end.
    /// </summary>
    public bool Success => Result != null;

    protected override IEnumerator ExecuteCoroutine()
    {
        while (true)
        {
            // The block disposes of the request before the player is asked, and each new try gets
            // its own.
            using (var request = new WebRequest(downloadUrl))
            {
                yield return request.Send();
                if (request.responseCode == 200 && request.data != null)
                {
                    Result = request.data;
                    if (!string.IsNullOrEmpty(cachePath))
                    {
                        // Result is already set, so callers can use the bytes without reading the
                        // file back.
                        AtomicFile.Write(cachePath, Result);
                    }
                    yield break;
                }
            }
            if (!retry)
            {
                yield break;
            }
            // Nothing limits the number of tries: the loop ends with a success or with the player
            // quitting.
            yield return Prompt.RetryOrQuit(I2L.error, I2L.load_assets_failed, I2L.retry);
            yield return null;
        }
    }
}

/// <summary>A picture from an address or, with "file://", from this machine.</summary>
public class DownloadImageJob(string url) : CoroutineJob
{
    public Texture result { get; private set; }

    protected override IEnumerator ExecuteCoroutine()
    {
        Log.Info("[DownloadImage] " + url);
        if (url.StartsWith("file://", StringComparison.Ordinal))
        {
            var path = url["file://".Length..];
            result = File.Exists(path) ? Texture.TryRead(url, File.ReadAllBytes(path)) : null;
            yield break;
        }
        using var request = new WebRequest(url);
        yield return request.Send();
        result = request.isSuccess ? Texture.TryRead(url, request.data) : null;
        // Covers a failed request as well as data that is no readable picture. The second may come
        // without an error text, hence the fallback.
        if (result == null)
        {
            Log.Error(request.error ?? "No picture: " + url);
        }
    }
}

public class ScaleTextureJob(Texture texture, float scale) : Job
{
    public Texture result { get; private set; }

    /// <summary>
    /// The casts cut off fractions: a width of 101 at a scale of 0.5 gives 50.
    /// </summary>
    protected override void Execute() => result = texture.Scaled((int)(texture.Width * scale), (int)(texture.Height * scale));
}
