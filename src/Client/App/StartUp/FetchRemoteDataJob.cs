using System;
using System.Threading.Tasks;
using Core;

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
        while (!await TryLoad(system))
        {
            Log.Error("[Remote] Failed to fetch remote data");
            await Prompt.RetryOrQuitAsync("Error", "Failed to load remote data!", "Retry");
            await Task.Delay(RetryMilliseconds);
        }
        system.ReleaseRawContent();
    }

    private static async Task<bool> TryLoad(RemoteDataSystem system)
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
        try
        {
            if (system.Content is { } content && content.TryGetValue(GameDataReader.Entry, out var tables) && content.ContainsKey(L10NUtility.Entry))
            {
                var texts = await Task.Run(() => L10NUtility.Parse(content));
                await GameDataReader.LoadAsync(tables, Locators.DataSystem);
                Locators.DataSystem.Set(texts);
                return true;
            }
        }
        catch (Exception e)
        {
            Log.Exception(e);
        }
        // A copy without the tables or texts is of no use; the next attempt downloads it anew.
        system.DeleteObsoleteFilesExcept("");
        return false;
    }
}
