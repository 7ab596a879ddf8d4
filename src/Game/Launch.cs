using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Threading.Tasks;
using Brelvane.MobuMixer.Vessa;
using Core;
using Engine;
using Mobu.Server;
using MobuCore;
using Newtonsoft.Json.Linq;
using UIManagement;

namespace Mobu;

/// <summary>Puts the game together: the services on this machine, the client that talks to them, and its first scene.</summary>
public sealed class Launch : IAsyncDisposable
{
    /// <summary>Where the services listen, unless somebody else does. After a restart other windows find them there again.</summary>
    private const int UsualPort = 27474;

    /// <summary>The services of another window tell here which shared links somebody has followed.</summary>
    private readonly WebSocketMainThread? links;

    static Launch() => HttpClient.DefaultProxy = new OutsideProxy(HttpClient.DefaultProxy);

    private Launch(LocalServer? server, WebSocketMainThread? links) => (Server, this.links) = (server, links);

    /// <summary>None when the game plays with the services of another window.</summary>
    public LocalServer? Server { get; }

    /// <summary>Reads the first scene, which takes as long as the services need to start. Its creatures come after it.</summary>
    public static void ReadFirstScene()
    {
        ClientTemplates.Register();
        string path = "scenes/" + SceneNames.Splash;
        var mistakes = new List<string>();
        Templates.Mistake += mistakes.Add;
        var scene = Templates.Load(path);
        Templates.Mistake -= mistakes.Add;
        // Later a mistake costs only what it is about, but nobody gets past a broken first scene.
        if (scene == null || mistakes.Count > 0)
        {
            throw new InvalidDataException(mistakes.FirstOrDefault() ?? $"{path}.xml is missing.");
        }
        Mixer.InitAsync().Watch();
    }

    /// <param name="port">Where the services listen if they can; 0 takes any free port.</param>
    public static async Task<Launch> StartAsync(int port = UsualPort)
    {
        if (Utils.GetArg("server", out var other))
        {
            UseServices(other.Contains("://", StringComparison.Ordinal) ? other : "http://" + other);
            var links = new WebSocketMainThread(ServiceSettings.Current["links"], static () => "ping");
            links.onMessageRawString += Follow;
            return new(null, links);
        }
        var server = await LocalServer.StartAsync(new ServerOptions
        {
            DataFolder = Path.Combine(Platform.DataFolder, "world"),
            ContentFolder = Content.Root,
            PackedFolder = Content.Packed,
            Port = port,
            Host = () => GameServerAPI.LoginState?.userID,
            Time = Time.Provider,
            ForDevelopers = Utils.HasArg("developer"),
        });
        server.SavingFailed += () => Core.Runner.CallOnMainThread(() => UIManager.ShowMessagePopup(I2L.warning,
            I2L.SafeGet("progress_not_saved", "Your progress can't be saved. Is the disk full? What you do now may be lost.")));
        server.LinkFollowed += link => Core.Runner.CallOnMainThread(() => Follow(link));
        UseServices(server.Address);
        return new(server, null);
    }

    /// <summary>Call it when a host is there.</summary>
    public void OpenFirstScene()
    {
        Log.SetReceiver<VessaLogReceiver>();
        Core.Runner.InitRunner();
        links?.ConnectAsync();
        Main.RunOnStart();
        Scenes.Load(SceneNames.Splash);
    }

    public ValueTask DisposeAsync()
    {
        links?.Dispose();
        return Server?.DisposeAsync() ?? default;
    }

    /// <summary>Every window hears of a shared battle, also those in which it goes on.</summary>
    private static void Follow(string link)
    {
        if (Scenes.Find<BattleController>()?.battleState?.Players.Any(player => link == DeeplinkUtils.GenerateLinkLiveView(player.Info.UserId)) != true)
        {
            Main.deepLinks.Enqueue(link);
        }
    }

    private static void UseServices(string address)
    {
        EngineLog.Info($"The services are at {address}");
        ServiceSettings.Current = new(JObject.Parse(Content.ReadText("settings.json")!), address);
        // The first copy learns the shape of all settings, which would hold up the splash.
        Task.Run(HttpConstants.CloneBuiltin);
    }
}
