/*
 * Starts the whole game within the benchmark and leads it to the home screen. The constructor
 * starts the launch on another thread while the host opens on this one, logs in through the login
 * popup and waits until the home centre stands. WaitFor carries all of this, since it steps the
 * host between its looks at a condition. Dispose ends the launch first, then the server if one was
 * started here, and the host last.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Mobu.Server;
using UIManagement;

namespace Mobu.Benchmarks.Home;

/// <summary>The game with its services, and a new guest who stands at home.</summary>
internal sealed class GameAtHome : IDisposable
{
    private const double Patience = 60;

    private readonly Launch launch;
    private readonly LocalServer? generous;

    /// <param name="allowCheats">Plays with services that give the player whatever he asks for.</param>
    public GameAtHome(Func<Host> open, bool allowCheats = false)
    {
        // Comes first, because the server's options below take their folder from it.
        Platform.DataFolder = Directory.CreateTempSubdirectory("mobu-benchmark").FullName;
        if (allowCheats)
        {
            // Started on a pool thread, since this one blocks until the server is up and couldn't
            // run continuations that are posted to it.
            generous = Task.Run(() => LocalServer.StartAsync(new()
            {
                DataFolder = Platform.DataFolder,
                ContentFolder = Content.Root,
                PackedFolder = Content.Packed,
                AllowCheats = true,
            })).GetAwaiter().GetResult();
            // Must be set before Launch.StartAsync is called, so that the launch can find this
            // server.
            Platform.Arguments = ["-server", generous.Address];
        }
        var starting = Task.Run(() => Launch.StartAsync());
        Host = open();
        // Nothing opens there by itself, such as the story.
        Scenes.Loaded += static _ =>
        {
            if (Scenes.Find<HomeJobSystem>() is { } jobs)
            {
                jobs.IsEnabled = false;
            }
        };
        Launch.ReadFirstScene();
        launch = starting.GetAwaiter().GetResult();
        launch.OpenFirstScene();
        WaitFor(static () => UIManager.GetCurrentView() is LoginPopup_v2);
        ((LoginPopup_v2)UIManager.GetCurrentView()).OnClick_Play();
        WaitFor(static () => Scenes.Current.Name == SceneNames.Home);
        // With the job system switched off above, the home centre is opened by hand.
        HomeBoostrap.JobShowHomeCenter();
        WaitFor(static () => UIManager.GetCurrentView() is HomeCentreView { IsStanding: true });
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
        // The condition is checked before the first step, so one that already holds costs no
        // frame.
        for (var watch = Stopwatch.StartNew(); !condition(); Host.Step())
        {
            if (watch.Elapsed.TotalSeconds > Patience)
            {
                throw new TimeoutException("What the benchmark waits for never came.");
            }
            Thread.Sleep(5);
        }
    }

    public void Dispose()
    {
        Task.Run(async () =>
        {
            await launch.DisposeAsync();
            if (generous != null)
            {
                await generous.DisposeAsync();
            }
        }).GetAwaiter().GetResult();
        Host.Dispose();
    }
}
