using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Numerics;
using System.Text.RegularExpressions;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Home.News;
using Mobu.Server;
using SkiaSharp;
using UIManagement;
using Xunit;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Mobu.Playthrough;

/// <summary>
/// Somebody at the game. He starts it, waits for what should come, and clicks and types where he sees something. His pictures
/// are kept in "out/playthrough".
/// </summary>
public sealed partial class Player : IDisposable
{
    private const double Patience = 20, LongestBattle = 240, TimeToLook = .5;

    /// <summary>The client learns once where its services are, so they stay there.</summary>
    private static int s_port;

    private readonly Host _host;
    private readonly Launch _launch;
    private readonly Stopwatch _watch = Stopwatch.StartNew();
    private readonly List<string> _mistakes = [];
    private readonly bool _isNew;
    private double _lastFrame;

    /// <summary>Offices and schools have a proxy, which can't reach the services on this machine.</summary>
    static Player() => Environment.SetEnvironmentVariable("http_proxy", "http://127.0.0.1:9");

    /// <param name="home">Where the game keeps everything; the same folder means the same machine.</param>
    /// <param name="isNew">Whether stories, tutorials and news come; others know them.</param>
    public Player(string home, Action<Troubles>? trouble = null, bool isNew = false)
    {
        _isNew = isNew;
        Platform.DataFolder = home;
        Templates.Mistake += _mistakes.Add;
        // Whoever quit before did so in this process, too.
        Main.quitting = false;
        // As in the program, the services start while the window opens.
        var starting = Task.Run(() => Launch.StartAsync(s_port));
        _host = new Host(1280, 720);
        Launch.ReadFirstScene();
        _launch = starting.GetAwaiter().GetResult();
        s_port = new Uri(_launch.Server!.Address).Port;
        Troubles.KeepGiftsClosed = true;
        trouble?.Invoke(Troubles);
        _launch.OpenFirstScene();
    }

    public static string NewHome() => Directory.CreateTempSubdirectory("mobu-playthrough").FullName;

    /// <summary>So much faster than the services' time runs the player's, so that nobody waits for animations.</summary>
    public double Haste { get; set; } = 3;

    public Troubles Troubles => _launch.Server!.Troubles;

    public event Action<string, string, int> Answered
    {
        add => _launch.Server!.Answered += value;
        remove => _launch.Server!.Answered -= value;
    }

    /// <summary>Since the start of the program.</summary>
    public double Seconds => _watch.Elapsed.TotalSeconds;

    /// <summary>The code in the latest mail.</summary>
    public string MailedCode =>
        SixDigits().Match(File.ReadAllText(Directory.GetFiles(Path.Combine(Platform.DataFolder, "world", "outbox")).Order().Last())).Value;

    public void WaitFor(Func<bool> condition, string what)
    {
        for (var end = Seconds + Patience; !condition(); Frame())
        {
            if (Seconds > end)
            {
                Picture("late");
                Assert.Fail($"{what} never came. Before the player: {UIManager.GetCurrentView()?.viewProperty.Name}");
            }
        }
    }

    public void See(string view) => WaitFor(() => UIManager.GetCurrentView()?.viewProperty.Name == view, view);

    /// <summary>As a new guest.</summary>
    public void GoHome()
    {
        See(UINames.LoginPopup_v2);
        Press("ButtonPlay");
        See(UINames.Home.HomeCentre);
    }

    public void GoToArena()
    {
        GoHome();
        Press("Play");
        Press("Arena");
        See(UINames.PvP.PvPLobby);
    }

    /// <summary>By the game's clock, which falls behind on a busy machine.</summary>
    public void Wait(double seconds)
    {
        for (var end = Time.RealNow + seconds; Time.RealNow < end;)
        {
            Frame();
        }
    }

    /// <summary>Time flies: every frame lasts two seconds.</summary>
    public void Pass(TimeSpan time)
    {
        for (var left = time.TotalSeconds; left > 0; left -= 2)
        {
            _host.Step(2);
            Thread.Sleep(1);
        }
    }

    /// <param name="path">The name of a control, or its parent's and its own.</param>
    public void Press(string path)
    {
        WaitFor(() => PointAt(path), path);
        Input.Script(new MouseDown());
        Frame();
        Input.Script(new MouseUp());
        Frame();
    }

    /// <param name="place">In the world, as that of a fighter.</param>
    public void Click(Vector3 place)
    {
        WaitFor(() => HasSeen(UIManager.GetCurrentView()), "The time to look");
        foreach (var input in new InputEvent[] { new MouseMoved(Camera.Main!.WorldToScreen(place)), new MouseDown(), new MouseUp() })
        {
            Input.Script(input);
            Frame();
        }
    }

    /// <summary>The frames last as long as on a quick machine, so that it is a double click on a busy one, too.</summary>
    public void DoubleClick(Vector3 place)
    {
        WaitFor(() => HasSeen(UIManager.GetCurrentView()), "The time to look");
        Input.Script(new MouseMoved(Camera.Main!.WorldToScreen(place)));
        for (var frame = 0; frame <= 19; frame++)
        {
            if (frame is 1 or 18)
            {
                Input.Script(new MouseDown());
            }
            else if (frame is 2 or 19)
            {
                Input.Script(new MouseUp());
            }
            _host.Step();
        }
    }

    /// <summary>Takes what lies at one place to the other, and holds it there until <see cref="LetGo"/>.</summary>
    public void Drag(Vector3 from, Vector3 to)
    {
        Input.Script(new MouseMoved(Camera.Main!.WorldToScreen(from)));
        Frame();
        Input.Script(new MouseDown());
        for (var part = .25f; part <= 1; part += .25f)
        {
            Frame();
            Input.Script(new MouseMoved(Camera.Main.WorldToScreen(Vector3.Lerp(from, to, part))));
        }
        Frame();
    }

    public void LetGo()
    {
        Input.Script(new MouseUp());
        Frame();
    }

    /// <param name="form">What stands above the field, as "Email".</param>
    public void Type(string form, string text)
    {
        Press(form + "/Input");
        foreach (var input in new InputEvent[] { new KeyDown(Key.LeftControl), new KeyDown(Key.A), new KeyUp(Key.A), new KeyUp(Key.LeftControl), new TextTyped(text) })
        {
            Input.Script(input);
            Frame();
        }
    }

    /// <summary>Plays what can be played until the battle is over.</summary>
    /// <param name="meanwhile">What he does besides.</param>
    public void Fight(Action? meanwhile = null)
    {
        WaitFor(() => Scenes.Find<BattleController>()?.rules?.Plays == true, "The battle");
        var battle = Scenes.Find<BattleController>()!;
        for (var end = Seconds + LongestBattle; !battle.end.isGameOver;)
        {
            Assert.True(Seconds < end, "The battle has no end.");
            Wait(.2);
            meanwhile?.Invoke();
            if (Tutorial.BattleTutorialManager.HoldsCards || !battle.IsOwnTurn || battle.playback.IsBusy || battle.connection.pendingActions.Count > 0)
            {
                continue;
            }
            var own = battle.battleState.Players[battle.mainViewTeam];
            var hand = battle.views.BlockOf(battle.mainViewTeam).handController;
            var card = own.GetCardsInHand().FirstOrDefault(card => card?.hint != null && !IsHeld(hand.Find(card.uniqueId))
                && !own.castedCards.Contains(card.uniqueId) && card.EnergyCost.NumberVariant?.Energy <= own.Energy);
            if (card == null)
            {
                battle.connection.RequestEndTurn();
                Wait(1);
            }
            else
            {
                battle.connection.RequestCastCard((int)card.uniqueId, [.. card.hint.TargetCandidates.Take(1).Select(fighter => (int)fighter)], []);
                Wait(.5);
            }
        }

        // A hand can't take it out of the dark, and a lesson speaks of what its own card did.
        static bool IsHeld(CommonCard? card) => card != null && Tutorial.BattleTutorialManager.Holds(card);
    }

    /// <summary>Opens the page and presses its only button.</summary>
    public static void FollowInBrowser(string link) => Task.Run(async () =>
    {
        using var browser = new HttpClient();
        Assert.Contains("method=\"post\"", await browser.GetStringAsync(link));
        (await browser.PostAsync(link, null)).EnsureSuccessStatusCode();
    }).GetAwaiter().GetResult();

    /// <summary>The next description of a battle comes without the battle.</summary>
    public static void DamageBattle()
    {
        WebSocketConnector.jsonResponseEvent += Damage;

        static void Damage(ResponseJson answer)
        {
            if (answer.messageType == (int)RequestMessageType.get_battle_state)
            {
                WebSocketConnector.jsonResponseEvent -= Damage;
                answer.jData!["data"] = null;
            }
        }
    }

    public void Picture(string name)
    {
        var folder = Directory.CreateDirectory(Path.Combine(Path.GetDirectoryName(Path.TrimEndingDirectorySeparator(Path.GetFullPath(Content.Root)))!, "out", "playthrough")).FullName;
        using var picture = _host.Snapshot();
        using var file = File.Create(Path.Combine(folder, name + ".png"));
        picture.Encode(SKEncodedImageFormat.Png, 100).SaveTo(file);
    }

    /// <summary>As the window's cross does.</summary>
    public void Quit()
    {
        Host.Quit();
        // What the game sends then still arrives.
        Thread.Sleep(500);
    }

    public void Dispose()
    {
        Templates.Mistake -= _mistakes.Add;
        _host.Dispose();
        Task.Run(async () => await _launch.DisposeAsync()).GetAwaiter().GetResult();
        Assert.Empty(_mistakes);
    }

    private void Frame()
    {
        var now = Seconds;
        if (HttpConstants.Current?.common is { } common)
        {
            (common.skipStory, common.skipTutorial) = (!_isNew, !_isNew);
        }
        if (!_isNew)
        {
            (UIManager.GetTopView(LayerType.Popup) as NewsPopup)?.Hide();
        }
        _host.Step(Math.Clamp((now - _lastFrame) * Haste, .001, .1));
        _lastFrame = now;
        Thread.Sleep(3);
    }

    /// <returns>Whether the pointer came to lie on one that can be used: nothing covers it, it doesn't move, and he has had time to see it.</returns>
    private bool PointAt(string path)
    {
        var names = path.Split('/');
        foreach (var control in Scenes.FindAll<Selectable>().Where(control => control.IsInteractable && control.Owner.Name == names[^1]
            && (names.Length == 1 || control.Transform.Parent?.Owner.Name == names[0])))
        {
            var place = PlaceOf(control);
            Input.Script(new MouseMoved(place));
            Frame();
            if (!control.IsMissing() && Pointer.IsOver(control.Owner) && PlaceOf(control) == place && HasSeen(control.GetAbove<BaseUIView>()))
            {
                return true;
            }
        }
        return false;
    }

    private static bool HasSeen(BaseUIView? view) => !(Time.RealNow - view?.OpenedAt < TimeToLook);

    private static Vector2 PlaceOf(Selectable control)
    {
        var canvas = control.GetAbove<Canvas>()!;
        return canvas.WorldToScreen(control.Transform.PointToWorld(control.Transform.Rect.Center));
    }

    [GeneratedRegex(@"\b\d{6}\b")]
    private static partial Regex SixDigits();
}
