using System;
using System.Diagnostics;
using System.IO;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using UIManagement;

namespace Mobu.Benchmarks.Home;

/// <summary>The game with its services, and a new guest who stands at home.</summary>
sealed class GameAtHome : IDisposable
{
    const double Patience = 60;

    readonly Launch launch;

    public GameAtHome(Func<Host> open)
    {
        Platform.DataFolder = Directory.CreateTempSubdirectory("mobu-benchmark").FullName;
        var starting = Task.Run(() => Launch.StartAsync());
        Host = open();
        Launch.ReadFirstScene();
        launch = starting.GetAwaiter().GetResult();
        launch.OpenFirstScene();
        WaitFor(static () => UIManager.GetCurrentView() is LoginPopup_v2);
        // Else a new player goes to his first battle at once.
        (HttpConstants.Current.common.skipStory, HttpConstants.Current.common.skipTutorial) = (true, true);
        ((LoginPopup_v2)UIManager.GetCurrentView()).OnClick_Play();
        WaitFor(static () => Scenes.Find<HomeCentreView>() is { IsStanding: true });
        // News and the day's gifts come one after the other.
        var quiet = Stopwatch.StartNew();
        BaseUIView? closed = null;
        WaitFor(() =>
        {
            if (UIManager.GetTopView(LayerType.Popup) is { } popup && popup != closed)
            {
                popup.Hide();
                closed = popup;
                quiet.Restart();
            }
            return quiet.Elapsed.TotalSeconds > 3;
        });
    }

    /// <summary>The game itself chooses a size by the display.</summary>
    public void Resize(int width, int height)
    {
        Screen.SetWindow(width, height, WindowMode.Windowed);
        WaitFor(() => (Screen.Width, Screen.Height) == (width, height));
    }

    public Host Host { get; }

    public void WaitFor(Func<bool> condition)
    {
        for (var watch = Stopwatch.StartNew(); !condition(); Host.Step())
        {
            if (watch.Elapsed.TotalSeconds > Patience)
                throw new TimeoutException("What the benchmark waits for never came.");
            Thread.Sleep(5);
        }
    }

    public void Dispose()
    {
        Task.Run(async () => await launch.DisposeAsync()).GetAwaiter().GetResult();
        Host.Dispose();
    }
}
