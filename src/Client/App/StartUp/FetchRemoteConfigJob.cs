using System.Collections;
using Core;
using Engine;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>Lays the remote configuration over the built-in one.</summary>
/// <param name="required">Insist until it is there or the player leaves.</param>
public class FetchRemoteConfigJob(bool required = false) : CoroutineJob
{
    /// <summary>Milliseconds since 1970.</summary>
    public static long lastCheckRemoteConfigMS { get; set; }

    protected override IEnumerator ExecuteCoroutine()
    {
        while (true)
        {
            FluxAction result = null;
            GameServerAPI.Dispatch(FluxActions.GetRemoteConfig(), action => result = action);
            yield return new WaitUntil(() => result != null);
            if (result.IsSucceed && GameServerAPI.RemoteConfigData != null && !string.IsNullOrEmpty(result.response) && TryMerge(result.response))
            {
                lastCheckRemoteConfigMS = Time.UtcNow.ToUnixTimeMS();
                yield break;
            }
            if (!required)
            {
                yield break;
            }
            // The texts of errors aren't loaded yet, and the system's own words help no player.
            var message = result.IsSucceed
                ? I2L.invalid_config
                : I2L.fetch_remote_config_error.Replace("{msg}", result.error.errorCode == 0 ? I2L.check_your_connection : result.error.errorMessage2L);
            yield return Prompt.RetryOrQuit(I2L.error, message, I2L.retry);
        }
    }

    internal static bool TryMerge(string config)
    {
        try
        {
            new MergeRemoteConfigJob(config).Start();
            return true;
        }
        catch (JsonException exception)
        {
            Log.Exception(exception);
            return false;
        }
    }
}

/// <summary>What the document doesn't name keeps its built-in value.</summary>
public class MergeRemoteConfigJob(string jsonContent) : Job
{
    protected override void Execute()
    {
        var config = new RemoteConfigData { env = HttpConstants.CloneBuiltin() };
        Json.Shared.Fill(jsonContent, config);
        HttpConstants.Current = config.env;
        DeveloperTools.Follow(config.env);
    }
}
