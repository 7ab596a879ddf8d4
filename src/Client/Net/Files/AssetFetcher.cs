/*
 * Turns local files and downloads into text, bytes or textures through two shared routines.
 * ReadFile loads from disk and Fetch from the network, while ReadOrFetch chooses between them by
 * whether a copy exists under the path from Utils.GetLocalFilePath. The public methods only pick a
 * reader, an error prefix and whether failures are also announced through SignalHub. A reader
 * returns null for content it cannot use, which both routines report as FileInvalid. The routines
 * do nothing until a runner steps them; only the sprite request starts itself.
 */
using System;
using System.Collections;
using System.IO;
using Core;
using Engine;

namespace Mobu;

/// <summary>
/// Fetches single files by their full address, such as the log of a battle, and keeps a copy of each. Every operation is a
/// routine for a runner; it calls back once, with an error or the content.
/// </summary>
public static class AssetFetcher
{
    private const int TimeLimit = 15;

    public static IEnumerator CreateFileTextRequest(string path, Action<ErrorMessage, TextAsset> onComplete) => ReadFile(path, AsText, onComplete);

    public static IEnumerator CreateFileBinaryRequest(string path, Action<ErrorMessage, byte[]> onComplete) => ReadFile(path, AsBytes, onComplete);

    public static IEnumerator CreateFileTextureRequest(string path, Action<ErrorMessage, Texture> onComplete) => ReadFile(path, Texture.TryRead, onComplete);

    /// <summary>
    /// Passing null for the copy means that each call goes to the network and leaves nothing on
    /// disk.
    /// </summary>
    public static IEnumerator CreateTextRequest(string url, Action<ErrorMessage, TextAsset> onComplete) =>
        Fetch(url, null, AsText, "TextRequestError: ", tellsErrors: true, onComplete);

    /// <param name="isForce">Fetches it again though there is a copy.</param>
    public static IEnumerator CreateTextRequestWithCache(string url, bool isForce, Action<ErrorMessage, TextAsset> onComplete) =>
        ReadOrFetch(url, isForce, AsText, "TextRequestError: ", tellsErrors: false, onComplete);

    public static IEnumerator CreateFileBinaryRequestWithCache(string url, bool isForce, Action<ErrorMessage, byte[]> onComplete) =>
        ReadOrFetch(url, isForce, AsBytes, "BinaryRequestError: ", tellsErrors: true, onComplete);

    public static IEnumerator CreateTextureRequestWithCache(string url, bool isForce, Action<ErrorMessage, Texture> onComplete) =>
        ReadOrFetch(url, isForce, Texture.TryRead, "[TextureRequest]", tellsErrors: false, onComplete);

    /// <summary>Starts by itself.</summary>
    public static void CreateSpriteRequestWithCache(string url, Action<ErrorMessage, Sprite> onComplete) =>
        Runner.StartCoroutine(CreateTextureRequestWithCache(url, false, (error, texture) =>
            onComplete(error, texture == null ? null : new Sprite(texture))));

    /// <summary>The copy turned out to be no such thing as was asked for: the next request fetches it again.</summary>
    public static void DropCopy(string url) => File.Delete(Utils.GetLocalFilePath(url));

    /// <summary>
    /// Empty content counts as unusable, so a zero-byte file or download ends as FileInvalid.
    /// </summary>
    private static TextAsset AsText(string name, byte[] bytes) => bytes.Length > 0 ? new(name, bytes) : null;

    private static byte[] AsBytes(string name, byte[] bytes) => bytes.Length > 0 ? bytes : null;

    private static IEnumerator ReadOrFetch<T>(string url, bool isForce, Func<string, byte[], T> read, string errorPrefix, bool tellsErrors, Action<ErrorMessage, T> onComplete)
        where T : class
    {
        // The path leaves out host and query: "logs/7.json?v=2" on any host maps to logs/7.json in
        // the downloads folder. Addresses that differ only there share one copy, and isForce is
        // what refreshes it.
        var path = Utils.GetLocalFilePath(url);
        if (File.Exists(path))
        {
            if (!isForce)
            {
                // A copy that cannot be read is reported as an error, not downloaded in the same
                // call. ReadFile deletes it, so the next request fetches it anew.
                yield return ReadFile(path, read, onComplete);
                yield break;
            }
            // The old copy goes before the download starts, so a failed refresh leaves none to
            // fall back on.
            File.Delete(path);
        }
        yield return Fetch(url, path, read, errorPrefix, tellsErrors, onComplete);
    }

    private static IEnumerator ReadFile<T>(string path, Func<string, byte[], T> read, Action<ErrorMessage, T> onComplete)
        where T : class
    {
        if (!File.Exists(path))
        {
            onComplete(ErrorMessage.ClientErrorMessage(ClientErrorCode.FileNotFound, "File Not Found"), null);
            yield break;
        }
        var loading = File.ReadAllBytesAsync(path);
        yield return loading;
        // Success is tested first because Result would throw for a failed read.
        if (loading.IsCompletedSuccessfully && read(Path.GetFileName(path), loading.Result) is { } content)
        {
            onComplete(null, content);
            yield break;
        }
        // Applies to every caller, so a path given to one of the CreateFile methods is also
        // deleted when its content cannot be read.
        File.Delete(path);
        onComplete(ErrorMessage.ClientErrorMessage(ClientErrorCode.FileInvalid, "File Invalid"), null);
    }

    /// <param name="copy">Where the download is kept; null keeps none.</param>
    private static IEnumerator Fetch<T>(string url, string copy, Func<string, byte[], T> read, string errorPrefix, bool tellsErrors, Action<ErrorMessage, T> onComplete)
        where T : class
    {
        using var request = new WebRequest(url) { timeout = TimeLimit };
        yield return request.Send();
        if (!request.isSuccess)
        {
            onComplete(
                request.isTimeout
                    ? ErrorMessage.ClientErrorMessage(ClientErrorCode.RequestTimeout, $"Request {(typeof(T) == typeof(Texture) ? "texture" : "file")} timeout")
                    : ErrorMessage.ServerErrorMessage(request.responseCode, errorPrefix + request.error),
                null);
            // Only failed requests are announced, after the callback has run; content that arrives
            // but cannot be read reaches the callback alone.
            if (tellsErrors)
            {
                SignalHub.Emit(new RequestErrorSignal
                {
                    requestUrl = url,
                    errorCode = request.isTimeout ? (long)ClientErrorCode.RequestTimeout : request.responseCode,
                    errorMessage = request.isTimeout ? "Time out" : request.error,
                });
            }
            yield break;
        }
        // Reading comes before storing, so content that the reader rejects is never kept as a
        // copy.
        if (read(Path.GetFileName(url), request.data) is not { } content)
        {
            onComplete(ErrorMessage.ClientErrorMessage(ClientErrorCode.FileInvalid, "File Invalid"), null);
            yield break;
        }
        if (copy != null)
        {
            // Stores the raw bytes, not the parsed content, so that ReadFile can run the same
            // reader on them later.
            AtomicFile.WriteCopy(copy, request.data);
        }
        onComplete(null, content);
    }
}
