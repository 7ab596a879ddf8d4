/*
 * Starts the configuration job without its file, writes the file while the popup is up and
 * confirms, then checks that the values from the file are in force. The configuration and the time
 * of the last check are static, so both are put back for the tests that follow.
 */
using System.IO;
using Engine;
using UIManagement;
using Xunit;

namespace Mobu.Tests.App;

public sealed class LocalConfigurationTests
{
    [Fact]
    public void AConfigurationFileIsAskedForUntilItIsThereAndThenStays()
    {
        var file = Path.Combine(Directory.CreateTempSubdirectory("mobu-configuration").FullName, "mine.json");
        var before = HttpConstants.Current;
        try
        {
            using var host = new Host();
            new SceneObject("Views").Add<UIResourcesLoader>();
            var job = new LoadRemoteConfigFromLocalJob(file);
            job.Start();
            Frames.RunUntil(host, () => UIManager.GetTopView(LayerType.Sytem) is CommonConfirmPopup { Active: true });
            // The popup came up while there was no file, so 77 can only be read after this write.
            File.WriteAllText(file, """{"env":{"common":{"loadConfigInterval":77}}}""");
            ((CommonConfirmPopup)UIManager.GetTopView(LayerType.Sytem)).OnOKButtonClicked();
            Frames.RunUntil(host, () => LoadRemoteConfigFromLocalJob.isLoaded);
            Assert.Equal((77, long.MaxValue), (HttpConstants.Current.common.loadConfigInterval, FetchRemoteConfigJob.lastCheckRemoteConfigMS));
        }
        finally
        {
            HttpConstants.Current = before;
            FetchRemoteConfigJob.lastCheckRemoteConfigMS = 0;
        }
    }
}
