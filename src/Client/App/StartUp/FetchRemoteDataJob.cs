using System;
using System.Threading.Tasks;
using Core;
using UIManagement;

namespace Mobu;

/// <summary>Brings the tables of the game into the data system. Without them there is no game.</summary>
public class FetchRemoteDataJob : AsyncJob
{
    private const int ArchiveNumber = 1;
    private const int RetryMilliseconds = 500;

    public override float Weight => 2;

    protected override async Task ExecuteAsync()
    {
        var system = new RemoteDataSystem($"{HttpConstants.Current.remoteUrl}/game{ArchiveNumber}.data");
        Locator<IRemoteDataSystem>.Set(system);
        while (!await TryInit(system))
        {
            Log.Error("[Remote] Failed to fetch remote data");
            await Prompt.RetryOrQuitAsync("Error", "Failed to load remote data!", "Retry");
            await Task.Delay(RetryMilliseconds);
        }
        await GameDataReader.LoadAsync(system.Content[GameDataReader.Entry], Locators.DataSystem);
        Locators.DataSystem.Set(await Task.Run(() => L10NUtility.Parse(system.Content)));
        system.ReleaseRawContent();
    }

    private static async Task<bool> TryInit(RemoteDataSystem system)
    {
        try
        {
            await system.InitAsync();
        }
        catch (Exception e)
        {
            Log.Exception(e);
            return false;
        }
        if (system.Content is { } content && content.ContainsKey(GameDataReader.Entry) && content.ContainsKey(L10NUtility.Entry))
        {
            return true;
        }
        // A copy without the tables or texts is of no use; the next attempt downloads it anew.
        system.DeleteObsoleteFilesExcept("");
        return false;
    }
}
