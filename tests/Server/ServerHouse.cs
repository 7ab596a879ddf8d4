using System;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Threading.Tasks;
using ICSharpCode.SharpZipLib.Zip;
using Mobu.Pack;
using Mobu.Server;
using Xunit;

namespace Mobu.Tests;

/// <summary>A server with folders of its own and a small game to serve, whose clock the test sets.</summary>
public partial class ServerHouse : IAsyncLifetime
{
    private readonly string folder = Directory.CreateTempSubdirectory("mobu-server").FullName;

    public LocalServer Server { get; private set; } = null!;
    public TestClock Clock { get; } = new();

    /// <summary>Counts from the next start on.</summary>
    public Audience IsFor { get; set; }

    /// <summary>How long battles wait, as a part of the usual. Players in tests need some of it on a busy machine. Counts from the next start on.</summary>
    public double BattlePatience { get; set; } = .1;

    /// <summary>Counts from the next start on.</summary>
    public int Port { get; set; }

    /// <summary>Who closes his game with the server.</summary>
    public Visitor? Host { get; set; }

    public string WorldFile => Path.Combine(folder, "data", "world.json");
    public string Archive => Path.Combine(folder, "packed", "remote", "game1.data");

    protected virtual string ContentFolder => Path.Combine(AppContext.BaseDirectory, "content");

    protected virtual void Pack(string packedFolder)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Archive)!);
        using var zip = new ZipOutputStream(File.Create(Archive)) { Password = "Plumtree2817" };
        zip.PutNextEntry(new("remote/game_data.json"));
        zip.Write(File.ReadAllBytes(Path.Combine(ContentFolder, "tables.json")));
    }

    public async Task InitializeAsync()
    {
        Pack(Path.Combine(folder, "packed"));
        Server = await Open();
    }

    /// <summary>Starts a server in the folders of this house.</summary>
    public Task<LocalServer> Open() => LocalServer.StartAsync(new()
    {
        DataFolder = Path.Combine(folder, "data"),
        ContentFolder = ContentFolder,
        PackedFolder = Path.Combine(folder, "packed"),
        Port = Port,
        Time = Clock,
        Host = () => Host?.ID,
        AllowCheats = IsFor == Audience.Tests,
        ForDevelopers = IsFor == Audience.Developers,
        BattlePatience = BattlePatience,
    });

    public async Task Restart(Action? meanwhile = null)
    {
        await Server.DisposeAsync();
        meanwhile?.Invoke();
        Server = await Open();
    }

    /// <returns>The code in the last mail that was sent.</returns>
    public string MailedCode() => SixDigits().Match(File.ReadAllText(Directory.GetFiles(Path.Combine(folder, "data", "outbox")).Order().Last())).Value;

    [GeneratedRegex(@"\b\d{6}\b")]
    private static partial Regex SixDigits();

    public async Task DisposeAsync()
    {
        await Server.DisposeAsync();
        Directory.Delete(folder, recursive: true);
    }
}

/// <summary>The same with the game's real content.</summary>
public sealed class RealServerHouse : ServerHouse
{
    protected override string ContentFolder
    {
        get
        {
            var folder = new DirectoryInfo(AppContext.BaseDirectory);
            while (!Directory.Exists(Path.Combine(folder.FullName, "content", "texts")))
            {
                folder = folder.Parent!;
            }
            return Path.Combine(folder.FullName, "content");
        }
    }

    protected override void Pack(string packedFolder) => Assert.True(GameDataPass.Run(ContentFolder, packedFolder));
}

/// <summary>Tests may cheat, but see what players see.</summary>
public enum Audience { Tests, Players, Developers }

public sealed class TestClock : TimeProvider
{
    public TimeSpan Ahead { get; set; }

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Ahead;
}
