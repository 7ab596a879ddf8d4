using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Threading.Tasks;
using Core;
using Engine;
using Mobu.Server;
using UIManagement;

namespace Mobu.Tests.Net;

/// <summary>The client as it runs on a machine, against a real server. Make and dispose it inside one test method.</summary>
public sealed partial class RunningClient : IDisposable
{
    private readonly string folderBefore = Platform.DataFolder;
    private readonly string[] configUrlsBefore = [.. HttpConstants.RemoteConfigUrls];
    private readonly LocalServer server;
    private readonly ConcurrentQueue<string> answered = [];

    /// <param name="folder">What the machine remembers; by default nothing.</param>
    public RunningClient(LocalServer server, string? folder = null)
    {
        this.server = server;
        Platform.DataFolder = Folder = folder ?? Directory.CreateTempSubdirectory("mobu-machine").FullName;
        Host = new Host();
        new SceneObject("Views").Add<UIResourcesLoader>();
        Locator<DataSystem>.Set(new DataSystem());
        Locator<InventorySystem>.Set(new InventorySystem());
        HomeJobSystem.Clear();
        HttpConstants.Current = At(server.Address);
        ServiceSettings.Current = TestRun.Settings(server.Address);
        server.Answered += Note;
        GameServerAPI.instance.RestoreBeforeLoginStates();
        GameAPIService.Start();
    }

    public Host Host { get; }

    public string Folder { get; }

    /// <summary>Method, path with query and status of every request, in the order of the answers.</summary>
    public IReadOnlyCollection<string> Answered => answered;

    /// <summary>A guest with a name, ready to play.</summary>
    public RunningClient LogIn(string name = "Rookie") => Begin(() =>
    {
        Do(FluxActions.LoginAnonymous());
        Do(FluxActions.CreateProfile(name));
    });

    /// <summary>Loads the game data and everything that a player has, as the start of the game does.</summary>
    public RunningClient LoadGame() => Begin(() =>
    {
        var archive = new RemoteDataSystem(HttpConstants.Current.remoteUrl + "/game1.data");
        Wait(archive.InitAsync());
        Wait(GameDataReader.LoadAsync(archive.Content[GameDataReader.Entry], Locators.DataSystem));
        Do(FluxActions.GetClientData());
        Wait(Task.WhenAll(FluxActions.GetAllTeams(), FluxActions.GetAllUserItems()));
        Xunit.Assert.True(Wait(MobusLoader.LoadAll()));
    });

    /// <summary>Sends something that must succeed.</summary>
    public FluxAction Do(FluxAction action)
    {
        var done = Send(action);
        return done.IsSucceed ? done : throw new InvalidOperationException($"{done.Type} failed: {done.error.errorCode} {done.error.errorMessage}");
    }

    public FluxAction Send(FluxAction action) => Wait(GameServerAPI.DispatchAsync(action));

    public T Wait<T>(Task<T> task) => Frames.Await(Host, task);

    public void Wait(Task task)
    {
        Frames.RunUntil(Host, () => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }

    /// <summary>Until nothing is in progress.</summary>
    public void Settle()
    {
        var isIdle = false;
        DataStore.eventAllWorkDone += () => isIdle = true;
        GameServerAPI.Dispatch(FluxActions.Nothing());
        Frames.RunUntil(Host, () => isIdle);
    }

    /// <summary>Home shows one thing after the other, and each waits until the player closes it.</summary>
    public void CloseRewardsUntil(Func<bool> condition) => Frames.RunUntil(Host, () =>
    {
        (UIManager.GetTopView(LayerType.Popup) as RewardsView)?.Hide();
        return condition();
    });

    public int Count(string path) => answered.Count(line => line.Contains(path, StringComparison.Ordinal));

    public void Dispose()
    {
        server.Answered -= Note;
        Host.Dispose();
        HomeJobSystem.Clear();
        Locator<DataSystem>.Set(null!);
        Locator<InventorySystem>.Set(null!);
        Locator<GameAPIService>.Set(null!);
        HttpConstants.Current = null!;
        ServiceSettings.Current = TestRun.Settings();
        configUrlsBefore.CopyTo(HttpConstants.RemoteConfigUrls, 0);
        Platform.DataFolder = folderBefore;
    }

    /// <summary>The test doesn't hold the client yet. What fails here must end it, or the next tests would run inside it.</summary>
    private RunningClient Begin(Action start)
    {
        try
        {
            start();
        }
        catch
        {
            Dispose();
            throw;
        }
        answered.Clear();
        return this;
    }

    private void Note(string method, string path, int status) => answered.Enqueue($"{method} {path} {status}");

    private static Env At(string address)
    {
        string Moved(string url) => LocalAddress().Replace(url, address);
        for (var i = 0; i < HttpConstants.RemoteConfigUrls.Length; i++)
        {
            HttpConstants.RemoteConfigUrls[i] = Moved(HttpConstants.RemoteConfigUrls[i]);
        }
        var env = HttpConstants.CloneBuiltin();
        (env.accountApi2, env.tovrenApi, env.cmsUrl) = (Moved(env.accountApi2), Moved(env.tovrenApi), Moved(env.cmsUrl));
        (env.battleLogsUrl, env.remoteUrl, env.pushrelay.serviceUrl) = (Moved(env.battleLogsUrl), Moved(env.remoteUrl), Moved(env.pushrelay.serviceUrl));
        env.analytic.postUrl = Moved(env.analytic.postUrl);
        return env;
    }

    [GeneratedRegex(@"http://127\.0\.0\.1:\d+")]
    private static partial Regex LocalAddress();
}
