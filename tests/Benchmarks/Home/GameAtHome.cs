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
        ((LoginPopup_v2)UIManager.GetCurrentView()).OnClick_Play();
        WaitFor(static () => UIManager.GetCurrentView() is HomeCentreView { IsStanding: true });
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
