/*
 * Compares the version data of the remote configuration with this program. The cver value decides
 * whether there is an update to speak of, and rver whether the player must take it. For an
 * optional update the job ends after either answer and the start goes on. For a required one it
 * never ends, which holds the start.
 */
using System.Collections;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Asks for a newer program, and stops an outdated one. It may run before any text is loaded.</summary>
public class CheckForceUpdateJob : CoroutineJob
{
    private const string sNotice = "Notice";
    private const string sNewVewsion = "New version is available";
    private const string sNewVewsionStandable = "A new version is available!\nPlease close the game and open Corvel Hub to update.";
    private const string sOK = "OK";
    private const string sUpdateNow = "Update now";
    private const string sUpdateLater = "Update Later";

    public static void GoToStore() => Platform.OpenAddress(HttpConstants.Current.store.standalone);

    protected override IEnumerator ExecuteCoroutine()
    {
        // Fetches only when no version data is there yet. Being required, that job asks again
        // until it succeeds or the player leaves.
        if (GameServerAPI.RemoteConfigData?.GetCurrentVersionData() == null)
        {
            yield return new FetchRemoteConfigJob(required: true).StartAndWait();
        }
        // One that names no version for the player's system asks for none.
        if (GameServerAPI.RemoteConfigData?.GetCurrentVersionData() is not { } version || !GlobalFlags.ShouldUpdateToVersion(version.cver))
        {
            yield break;
        }
        if (GlobalFlags.ShouldUpdateToVersion(version.rver))
        {
            UIManager.ShowMessagePopup(sNotice, sNewVewsionStandable, sOK, false, Main.Quit);
            // Never comes true, so the job can't finish. The popup's button, which quits, is the
            // way out.
            yield return new WaitUntil(() => false);
        }
        var isAnswered = false;
        UIManager.ShowConfirmPopup(sNotice, sNewVewsion, false, sUpdateNow, sUpdateLater, isNow =>
        {
            if (isNow)
            {
                GoToStore();
            }
            // Set for both answers, since the coroutine below waits for it: after opening the
            // store the start goes on as well.
            isAnswered = true;
        });
        yield return new WaitUntil(() => isAnswered);
    }
}
