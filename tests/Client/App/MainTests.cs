/*
 * Checks that a component added after Host.Quit doesn't bring NetworkStatusHelper into being, and
 * resets the static quitting flag for later tests.
 */
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class MainTests
{
    [Fact]
    public void NoManagerIsMadeOnceThePlayerHasClosedTheWindow()
    {
        bool isMade;
        using (var host = new Host())
        {
            Main.TouchInstance();
            host.Step();
            Host.Quit();
            new SceneObject("Late").Add<NetworkStatusTracker>();
            isMade = NetworkStatusHelper.InstanceExists;
        }
        Main.quitting = false;
        Assert.False(isMade);
    }
}
