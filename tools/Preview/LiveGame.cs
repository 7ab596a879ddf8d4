/*
 * Starts a local server on a temporary folder, logs a player in as the game would, goes to Home
 * and opens a view there, or plays a recorded battle. Draw runs the whole path: constructor,
 * Enter, then Open or Replay, then Stage.Play with Pass as its way to let time go by. Nothing
 * moves by itself: jobs and requests get on because Wait and Pass step the host. Dispose takes
 * down the host, the server and the folder, in that order.
 */
using System;
using System.IO;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Core;
using Engine;
using Mobu.Pack;
using Mobu.Server;
using Newtonsoft.Json.Linq;
using SkiaSharp;
using Tovren.State;
using UIManagement;

namespace Mobu.Preview;

/// <summary>Home as a player sees it, against a server of its own, with any view opened there.</summary>
internal sealed class LiveGame : IDisposable
{
    private const string Guest = "new", Rich = "rich", Password = "Lantern1!";

    /// <summary>Requests are answered in a moment; one that takes longer, such as a socket's, is not waited for.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);

    private readonly string folder = Directory.CreateTempSubdirectory("mobu-preview").FullName;
    private readonly LocalServer server;
    private readonly Host host;
    private readonly bool inRealTime;

    private LiveGame(Options options)
    {
        Platform.DataFolder = folder;
        inRealTime = options.InRealTime;
        // The server starts on another thread while the host is built here; the constructor waits
        // for it further down, since its address is needed for the settings.
        var starting = Task.Run(() => LocalServer.StartAsync(new()
        {
            DataFolder = folder,
            ContentFolder = Content.Root,
            PackedFolder = Content.Packed,
            AllowCheats = true,
            Time = Time.Provider,
        }));
        host = new Host(options.Width, options.Height);
        Screen.RenderInterval = int.MaxValue;
        server = starting.GetAwaiter().GetResult();
        ServiceSettings.Current = new(JObject.Parse(Content.ReadText("settings.json")!), server.Address);
    }

    /// <summary>Null when there is no such view, or recording of a battle.</summary>
    public static SKImage? Draw(string view, Options options)
    {
        bool isRecording = File.Exists(view);
        // Only the part before the colon names the template: "Shop:abc" looks for "Prefabs/Shop".
        // A recording skips this look-up, but both kinds need the packing to succeed.
        if (!Packing.Refresh(Content.Root, Content.Packed) || !isRecording && Templates.Load("Prefabs/" + view.Split(':')[0]) is null)
        {
            return null;
        }
        using var game = new LiveGame(options);
        game.Enter(options);
        if (isRecording)
        {
            game.Replay(File.ReadAllBytes(view));
        }
        else
        {
            game.Open(view, options.Data);
        }
        return Stage.Play(game.host, options, game.Pass);
    }

    public void Dispose()
    {
        host.Dispose();
        // Dispose can't await, so the work goes to a pool thread, where its continuations don't
        // depend on the blocked one. The server must be down before its data folder is deleted.
        Task.Run(async () => await server.DisposeAsync()).GetAwaiter().GetResult();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// The order follows a start of the game: configuration, data and language, then the login,
    /// then what belongs to the player, and Home at the end.
    /// </summary>
    private void Enter(Options options)
    {
        new SceneObject("Views").Add<UIResourcesLoader>();
        GameServerAPI.instance.RestoreBeforeLoginStates();
        Do(new SequenceJobs(new FetchRemoteConfigJob(required: true), new InitDataSystemJob(), new FetchRemoteDataJob(), new InitL10NSystem()));
        Locator<L10NSystem>.Instance.ChangeLanguage(options.Language);
        // Loads alongside the login and is only waited for after the player's data, which saves
        // time.
        var looks = StartJobs.LoadLooks(withSounds: false);
        looks.Start();
        BeginPlayer(options.Player);
        // The server was given the same Time.Provider, so moving it ahead moves the server's days
        // too. The state is fetched again because the one at hand dates from before the jump.
        if (options.Days > 0)
        {
            ((SteppedClock)Time.Provider).Advance(TimeSpan.FromDays(options.Days));
            // Meanwhile the login may have run out.
            LogIn(options.Player);
            Send(FluxActions.GetMyState());
        }
        Do(StartJobs.LoadPlayer());
        Wait(() => looks.State == JobState.Completed);
        Do(new InitRoguelikeJob());

        // Home as it is, but nothing opens there by itself.
        Scenes.Loaded += _ =>
        {
            if (Scenes.Find<HomeJobSystem>() is { } jobs)
            {
                // Has to be hooked up before Home is loaded, or its jobs could open views over the
                // one asked for.
                jobs.IsEnabled = false;
            }
        };
        Main.PreloadScene(SceneNames.Home).AllowActivation = true;
        Wait(() => Scenes.Current.Name == SceneNames.Home);
        UIManager.HideAll(isDestroy: true);
    }

    /// <param name="player">A guest, a rich player, or one of the kinds that an address can begin with.</param>
    private void BeginPlayer(string player)
    {
        // Everyone but the guest registers in two steps, with a code that the server sends by
        // mail. The mail is read from the outbox folder, where Single insists on exactly one; the
        // code is the first run of digits, so "Code 1234, thanks" would give "1234".
        if (player != Guest)
        {
            Send(FluxActions.RegisterStep1(Email(player), Password));
            string mail = File.ReadAllText(Directory.GetFiles(Path.Combine(folder, "outbox")).Single());
            Send(FluxActions.RegisterStep2(Email(player), new string([.. mail.SkipWhile(letter => !char.IsDigit(letter)).TakeWhile(char.IsDigit)])));
        }
        LogIn(player);
        Send(FluxActions.CreateProfile("Juniper"));
        // Needs the AllowCheats that the server was started with.
        if (player == Rich)
        {
            Send(FluxActions.UnlockAllItemsForTest());
            Send(FluxActions.UnlockAllNodesForTest());
        }
    }

    private void LogIn(string player) =>
        Send(player == Guest ? FluxActions.LoginAnonymous() : FluxActions.LoginByEmail(Email(player), Password));

    /// <summary>
    /// "rich" and "chain" get the same address; what tells them apart is that only "rich" has
    /// everything unlocked in BeginPlayer.
    /// </summary>
    private static string Email(string player) => $"{(player == Rich ? "chain" : player)}+preview@example.com";

    private void Open(string view, string? data)
    {
        UIManager.Open(UINames.Home.HomeCentre);
        // Until it stands the splash lies over everything.
        Wait(() => UIManager.GetTopView(LayerType.Panel) is HomeCentreView { IsStanding: true });
        host.Step();
        // Split at the first colon only, so the text may have more of them. This form opens the
        // view with the plain text and leaves data aside.
        if (view.Split(':', 2) is [var name, var text])
        {
            UIManager.Open(name, text);
        }
        else
        {
            // The template is loaded to learn the type of the view, which decides how OpeningData
            // reads the data.
            UIManager.Open(view, data is null ? null : OpeningData.Read(data, Templates.Load("Prefabs/" + view)!.Get<BaseUIView>()!));
        }
    }

    private void Replay(byte[] recording)
    {
        MatchMaker.LoadBattleScene(CardBattleReplayStage.Create(BattleLog.Create(recording), new BattleReplayData()));
        Wait(() => Scenes.Current.Name == SceneNames.CardBattle);
    }

    private void Send(FluxAction action)
    {
        var sending = GameServerAPI.DispatchAsync(action);
        // Stepping the host in place of blocking lets work that needs its frames go on. Once the
        // task is completed, Result doesn't block any more.
        Wait(() => sending.IsCompleted);
        if (!sending.Result.IsSucceed)
        {
            throw new InvalidOperationException($"{action.Type} failed: {sending.Result.error.errorMessage}");
        }
    }

    private void Do(Job job)
    {
        job.Start();
        Wait(() => job.State == JobState.Completed);
    }

    /// <summary>
    /// There is no time limit, so pass only conditions that the steps of the host or another thread
    /// will make true.
    /// </summary>
    private void Wait(Func<bool> condition)
    {
        while (!condition())
        {
            host.Step();
            Thread.Sleep(1);
        }
    }

    /// <summary>Time passes faster than on the clock, and answers come in time all the same.</summary>
    private void Pass(double seconds)
    {
        // Goes in frames of a sixtieth of a second, the end included, so even 0 seconds make one
        // step.
        for (double time = 0; time <= seconds; time += 1 / 60.0)
        {
            host.Step();
            if (inRealTime)
            {
                Thread.Sleep(1000 / 60);
            }
            // The game's clock stands still while requests are open, for at most three seconds per
            // frame; without this, a short preview would be over before the answers came.
            for (var start = DateTime.UtcNow; WebRequest.Open > 0 && DateTime.UtcNow - start < Patience;)
            {
                Thread.Sleep(1);
            }
        }
    }
}
