/*
 * Opens one collection screen after another for a well-stocked player and measures opening,
 * scrolling and filtering. Run starts the game with cheats allowed, since FullPlayer needs them,
 * and calls Measure for each chosen screen. Open, Scroll and Filter step the host through
 * FrameWatch objects and return them for the printed row. Each screen is closed and left to rest
 * before the next opens, so that its leftover work doesn't count there.
 */
using System;
using System.Linq;
using System.Threading;
using Engine;
using Mobu.Benchmarks.Screens;
using UIManagement;

namespace Mobu.Benchmarks.Home;

/// <summary>
/// A player with a thousand creatures opens the screens of his things, scrolls through them and looks for something.
/// Each should stand within 0.3 seconds and scroll at 60 frames a second.
/// </summary>
internal static class ScreensBenchmark
{
    private const double LongestOpening = 300, LongestFrame = 1000 / 60.0;
    private const int OpeningFrames = 60, ScrollingFrames = 150;

    /// <summary>In canvas units a frame, as a quick turn of the wheel.</summary>
    private const float Speed = 30;

    private static readonly string[] screens =
    [
        UINames.Home.MyTeam, UINames.Home.TeamDetail, UINames.Home.MyMobus, UINames.Home.CardCollection, UINames.Home.CharmCollection,
        UINames.Home.RuneCollection, UINames.Home.CosmeticCollection, UINames.Home.Inventory, UINames.Home.Crafting, UINames.Home.Disenchanting,
        UINames.Home.LevelProgression,
    ];

    public static int Run(string[] names)
    {
        using var display = VirtualDisplay.OpenIfNeeded();
        using var game = new GameAtHome(() => new WindowHost("Benchmark", 1280, 720), allowCheats: true);
        FullPlayer.Fill(game);
        Rest(game.Host);
        var isFast = true;
        Console.WriteLine($"{"milliseconds of the main thread",-32}{"opens",8}{"worst",8}{"again",8}   {"scrolls",8}{"worst",8}{"clock",8}   {"filters",8}{"worst",8}");
        // Without names the whole list runs. Otherwise the named screens run, in the order of the
        // list and not of the arguments.
        foreach (string name in screens.Where(screen => names.Length == 0 || names.Contains(screen)))
        {
            isFast &= Measure(game.Host, name);
        }
        return isFast ? 0 : 1;
    }

    private static bool Measure(Host host, string name)
    {
        // The first opening includes loading what the screen needs and is the one held to the
        // limit. The second shows what remains once that is there, and its moving frames give the
        // first "worst" column.
        var (opening, _) = Open(host, name);
        Close(host);
        var (again, moving) = Open(host, name);
        var (scrolling, filtering) = (Scroll(host), Filter(host));
        Close(host);
        Console.WriteLine(FormattableString.Invariant(
            $"{name,-32}{opening,8:F0}{moving.Worst,8:F1}{again,8:F0}   {Tell(scrolling)}{scrolling?.AverageOnClock ?? 0,8:F1}   {Tell(filtering)}"));
        // Scrolling is null where nothing scrolls, and a comparison with null is false. The
        // negation therefore lets such a screen pass, which a plain "<=" wouldn't.
        return opening <= LongestOpening && !(scrolling?.Average > LongestFrame);
    }

    private static string Tell(FrameWatch? watch) => watch is null ? $"{"-",8}{"-",8}" : FormattableString.Invariant($"{watch.Average,8:F1}{watch.Worst,8:F1}");

    /// <returns>The work until the first picture of the screen, and the frames in which it moves into place.</returns>
    private static (double First, FrameWatch Moving) Open(Host host, string name)
    {
        var (first, moving) = (new FrameWatch(host), new FrameWatch(host));
        // UIManager.Open runs inside the watch, so its own work counts. The loop then adds frames
        // until another view than the home centre is current.
        first.Step(() => UIManager.Open(name));
        while (UIManager.GetCurrentView() is HomeCentreView)
        {
            first.Step();
        }
        for (int i = 0; i < OpeningFrames; i++)
        {
            moving.Step();
        }
        return (first.Total, moving);
    }

    private static FrameWatch? Scroll(Host host)
    {
        // Takes the widest list whose content is more than one unit taller than its view. That
        // also keeps the divisor in the loop below above zero.
        var list = UIManager.GetCurrentView().Owner.GetAllBelow<ScrollRect>().Where(list => list.Content!.Size.Y > list.ViewSize.Y + 1).MaxBy(list => list.ViewSize.X);
        if (list is null)
        {
            return null;
        }
        var watch = new FrameWatch(host);
        for (int i = 0; i < ScrollingFrames; i++)
        {
            // The position is a share of the hidden length: with content of 3600 and a view of
            // 600, a frame moves it by 30 / 3000 = 0.01. It is worked out anew each time, as the
            // content may change its size.
            watch.Step(() => list.VerticalPosition -= Speed / (list.Content!.Size.Y - list.ViewSize.Y));
        }
        return watch;
    }

    private static FrameWatch? Filter(Host host)
    {
        if (UIManager.GetCurrentView().Owner.GetAllBelow<InputField>().FirstOrDefault() is not { } search)
        {
            return null;
        }
        var watch = new FrameWatch(host);
        // Each text gets the frame that sets it and five more in which the list can follow, 36
        // frames in all.
        foreach (string text in new[] { "b", "be", "bea", "be", "b", "" })
        {
            watch.Step(() => search.Text = text);
            for (int i = 0; i < 5; i++)
            {
                watch.Step();
            }
        }
        return watch;
    }

    private static void Close(Host host)
    {
        UIManager.GetCurrentView().Hide();
        Rest(host);
    }

    /// <summary>Lets everything come to rest that other threads still prepare.</summary>
    private static void Rest(Host host)
    {
        // Without the sleep the 90 frames could pass before other threads get far. With it they
        // last at least 450 ms.
        for (int i = 0; i < 90; i++, Thread.Sleep(5))
        {
            host.Step();
        }
    }
}
