/*
 * Fetches the list of login events and stores it in the DataSystem; if the request or the reading
 * fails, what is stored there stays as it was.
 */
using System.Collections;
using Core;

namespace Mobu;

public class PreloadDailyEventDataJob : CoroutineJob
{
    protected override IEnumerator ExecuteCoroutine()
    {
        var load = GameServerAPI.DispatchAsync(FluxActions.GetListDailyReward());
        yield return load;
        if (load.Result.IsSucceed && Json.TryRead<DailyLoginInfo>(load.Result.response) is { } info)
        {
            Locators.DataSystem.Set(info);
        }
    }
}
