/*
 * Builds and runs the game's server in this process, on the loopback address. StartAsync puts
 * settings, saved world and services into a ServerContext, sets up middleware and endpoints and
 * starts listening; only then is Address known. Requests pass RefuseStrangers, Watch and Troubles
 * before they reach an endpoint, and the endpoints share the one context. StopAsync ends the
 * requests first, then the battles, and saves last. DisposeAsync does the same and then frees the
 * app and the store.
 */
using System;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Logging;

namespace Mobu.Server;

/// <summary>All the services that the client talks to, on this machine.</summary>
public sealed class LocalServer : IAsyncDisposable
{
    private readonly WebApplication app;
    private readonly ServerContext context;

    private LocalServer(WebApplication app, ServerContext context) => (this.app, this.context) = (app, context);

    /// <summary>Such as "http://127.0.0.1:27474", which stands for "{server}" in the settings.</summary>
    public string Address => context.Address;

    public Troubles Troubles => context.Troubles;

    /// <summary>What the players do now may be lost: the world can't be saved.</summary>
    public event Action? SavingFailed
    {
        add => context.Store.Failed += value;
        remove => context.Store.Failed -= value;
    }

    /// <summary>Tells of each answered request: method, path with query, status.</summary>
    public event Action<string, string, int>? Answered;

    /// <summary>Somebody has followed a shared link to a battle, and the game of the host shall show it.</summary>
    public event Action<string>? LinkFollowed;

    public static async Task<LocalServer> StartAsync(ServerOptions options)
    {
        // The empty builder brings no defaults, so the web server, routing and logging are each
        // added by hand below.
        var builder = WebApplication.CreateEmptyBuilder(new() { ContentRootPath = AppContext.BaseDirectory });
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(IPAddress.Loopback, options.Port);
            kestrel.Limits.MaxRequestBodySize = 4 << 20;
        });
        // Kestrel opens its socket through Bind, which lets a taken port be swapped for a free
        // one.
        builder.Services.Configure<SocketTransportOptions>(sockets => sockets.CreateBoundListenSocket = Bind);
        builder.Services.AddRoutingCore();
        // Open sockets and waiting requests don't keep the game from closing.
        builder.Services.Configure<HostOptions>(host => host.ShutdownTimeout = TimeSpan.FromSeconds(1));
        builder.Logging.AddSimpleConsole().SetMinimumLevel(LogLevel.Warning);
        var app = builder.Build();

        Directory.CreateDirectory(options.DataFolder);
        var log = app.Services.GetRequiredService<ILoggerFactory>().CreateLogger("Server");
        var settings = new ServerSettings(options.ContentFolder);
        var store = new WorldStore(options.DataFolder, log);
        var gameData = Path.Combine(options.PackedFolder, "remote", "game1.data");
        if (!File.Exists(gameData))
        {
            log.LogWarning("No game data at {Path}: the world has no items and nothing to buy", gameData);
        }
        var context = new ServerContext
        {
            Options = options,
            Settings = settings,
            Troubles = new(),
            Content = new(options.ContentFolder),
            Tables = new(gameData, settings.ArchivePassword),
            Store = store,
            Sessions = new(store.World, options.AccessTokenLife),
            Push = new(options.Time),
            Archive = new(options.DataFolder),
            Log = log,
            Stopping = app.Lifetime.ApplicationStopping,
        };
        // Both get the world without its lock, which works only while no request can come in: keep
        // them ahead of app.StartAsync.
        States.EndBattles(store.World);
        Company.Arrive(context.World, context.Content, context.Tables);

        var server = new LocalServer(app, context);
        // Middleware runs in this order. Refused strangers get no further, so Answered doesn't
        // tell of them. Troubles lies inside Watch, so Watch reports the status that is left after
        // Troubles.Meet.
        app.Use(server.RefuseStrangers);
        app.Use(server.Watch);
        app.Use((http, next) => context.Troubles.Meet(http, () => next(http)));
        app.UseWebSockets();
        // Called by hand so that endpoints are matched here, after the steps above; otherwise
        // WebApplication would put routing first.
        app.UseRouting();
        Map(app, context);
        // The lambda looks up LinkFollowed at each link, so handlers added after the start are
        // heard too.
        new SharedLinks(context, link => server.LinkFollowed?.Invoke(link)).Map(app);
        await app.StartAsync();
        // The bound address, not the wanted one: port 0 or a taken port leads to another number.
        // Single holds because Listen is called once.
        context.Address = app.Services.GetRequiredService<IServer>().Features.GetRequiredFeature<IServerAddressesFeature>().Addresses.Single();
        return server;
    }

    /// <summary>Has every access token given out so far refused, as when it had expired.</summary>
    public void ForgetAccessTokens()
    {
        // The same lock as in Routes.Answer, so no endpoint is halfway through while the tokens
        // go.
        lock (context.World)
        {
            context.Sessions.ForgetAccessTokens();
        }
    }

    public Task SaveAsync() => context.Store.Save();

    public async Task StopAsync()
    {
        // The order matters: the app stops taking requests first, and the save comes last, to take
        // in what requests and battles have changed until then.
        await app.StopAsync();
        await context.Battles.End();
        await SaveAsync();
    }

    public async ValueTask DisposeAsync()
    {
        await StopAsync();
        await app.DisposeAsync();
        // Comes last, since StopAsync still saves through the store.
        context.Store.Dispose();
    }

    /// <summary>
    /// Only a socket error leads to the fallback. With port 27474 in use, the system picks a free
    /// one, and Address then differs from ServerOptions.Port.
    /// </summary>
    private static Socket Bind(EndPoint wanted)
    {
        try
        {
            return SocketTransportOptions.CreateDefaultBoundListenSocket(wanted);
        }
        catch (SocketException)
        {
            // Somebody else has that port.
            return SocketTransportOptions.CreateDefaultBoundListenSocket(new IPEndPoint(IPAddress.Loopback, 0));
        }
    }

    /// <summary>
    /// Any web page in the player's browser can reach this server. It gives itself away by its origin, or by a host name of
    /// its own that it had changed to mean this machine.
    /// </summary>
    private Task RefuseStrangers(HttpContext http, RequestDelegate next)
    {
        int port = new Uri(Address).Port;
        bool IsOwn(string host) => host == $"127.0.0.1:{port}" || host == $"localhost:{port}";
        string origin = http.Request.Headers.Origin.ToString();
        if (IsOwn(http.Request.Host.Value ?? "") && (origin == "" || origin.StartsWith("http://", StringComparison.Ordinal) && IsOwn(origin[7..])))
        {
            return next(http);
        }
        http.Response.StatusCode = StatusCodes.Status403Forbidden;
        return Task.CompletedTask;
    }

    private async Task Watch(HttpContext http, RequestDelegate next)
    {
        // The status is settled only once the rest has run, so the event comes afterwards. An
        // exception that passes through here is not told of.
        await next(http);
        Answered?.Invoke(http.Request.Method, http.Request.Path + http.Request.QueryString, http.Response.StatusCode);
    }

    private static void Map(WebApplication app, ServerContext context)
    {
        Routes Below(string prefix) => new(app, context, prefix);

        // One Captcha serves the accounts and the gateway, and one AccountService serves both the
        // account and the game paths. Pass these objects on rather than making second ones, or
        // state kept in them would be split.
        var outbox = new Outbox(context.Options.DataFolder, context.Time);
        var captcha = new Captcha(context.Settings, context.Troubles);
        var accounts = new AccountService(new(outbox), captcha);
        accounts.Map(Below("/account/v2"));
        captcha.Map(Below("/gateway"));
        BattleHistory.Map(Below("/gateway"));
        Collector.Map(app, "/gateway/track");
        News.Map(Below("/contest/v1"));
        GraphQL.Map(Below("/graphql-gateway"));

        Configuration.Map(Below("/content"));
        // The same for every system: pictures and sounds don't differ.
        ContentFiles.Map(app, "/content/addr2/{platform}", Path.Combine(context.Options.ContentFolder, "server", "addr2"));
        LessonRecordings.Map(app, context);
        ContentFiles.Map(app, "/content", context.Options.PackedFolder);
        ContentFiles.Map(app, "/badges", Path.Combine(context.Options.ContentFolder, "server", "badges"));
        WebPages.Map(app, "/web", context.Options.ContentFolder);

        context.Push.Map(Below("/push"));
        // Bound to the app directly and not through Routes, which would hold the world's lock and
        // write one JSON reply, neither fit for a socket that stays open.
        app.Map("/push/socket", http => context.Push.Listen(http, context.Stopping));
        app.Map("/battle", context.Battles.Listen);
        BattleHistory.MapRecordings(app, context.Archive);

        var game = Below("/game/v2");
        accounts.MapGame(game);
        Profiles.Map(game);
        Preferences.Map(game);
        PlayerStats.Map(game);
        Creatures.Map(game);
        Loadouts.Map(game);
        Teams.Map(game);
        StarterUpgrades.Map(game);
        Morphs.Map(game);
        Items.Map(game);
        Potions.Map(game);
        Crafting.Map(game);
        Disenchanting.Map(game);
        RuneUpgrades.Map(game);
        Shops.Map(game);
        Levels.Map(game);
        IdleRewards.Map(game);
        DailyEvents.Map(game);
        CheckIns.Map(game);
        Missions.Map(game);
        Blessings.Map(game);
        Ranks.Map(game);
        States.Map(game);
        Matches.Map(game);
        Challenges.Map(game);
        Gauntlets.Map(game);
        Roguelike.Map(game);
        Friends.Map(game);
        Mails.Map(game);
        Cheats.Map(game);

        // Matched only when nothing else is. The throw is caught in Routes.Answer, so an unknown
        // path gets a JSON error like other refusals.
        Below("").Open.Fallback(_ => throw ApiError.Missing("page"));
    }
}
