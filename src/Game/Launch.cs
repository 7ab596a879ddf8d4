using System;
using System.IO;
using System.Threading.Tasks;
using Core;
using Engine;
using Mobu.Server;
using Newtonsoft.Json.Linq;

namespace Mobu;

/// <summary>Puts the game together: the services on this machine, the client that talks to them, and its first scene.</summary>
public sealed class Launch : IAsyncDisposable
{
    private Launch(LocalServer server) => Server = server;

    public LocalServer Server { get; }

    /// <summary>Reads the first scene, which takes as long as the services need to start.</summary>
    public static void ReadFirstScene()
    {
        ClientTemplates.Register();
        Templates.Load("scenes/" + SceneNames.Splash);
    }

    /// <param name="port">Where the services listen; 0 takes any free port.</param>
    public static async Task<Launch> StartAsync(int port = 0)
    {
        var server = await LocalServer.StartAsync(new ServerOptions
        {
            DataFolder = Path.Combine(Platform.DataFolder, "world"),
            ContentFolder = Content.Root,
            PackedFolder = Content.Packed,
            Port = port,
            Time = Time.Provider,
        });
        ServiceSettings.Current = new(JObject.Parse(Content.ReadText("settings.json")!), server.Address);
        return new(server);
    }

    /// <summary>Call it when a host is there.</summary>
    public void OpenFirstScene()
    {
        Log.SetReceiver<VessaLogReceiver>();
        Core.Runner.InitRunner();
        Main.RunOnStart();
        Scenes.Load(SceneNames.Splash);
    }

    public ValueTask DisposeAsync() => Server.DisposeAsync();
}
