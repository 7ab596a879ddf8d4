using System;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Threading.Tasks;
using ICSharpCode.SharpZipLib.Zip;
using Mobu.Server;
using Xunit;

namespace Mobu.Tests;

/// <summary>A server with folders of its own and a small game to serve, whose clock the test sets.</summary>
public sealed partial class ServerHouse : IAsyncLifetime
{
    readonly string folder = Path.Combine(Path.GetTempPath(), "mobu-server-" + Guid.NewGuid().ToString("N"));

    public LocalServer Server { get; private set; } = null!;
    public string WorldFile => Path.Combine(folder, "data", "world.json");
    public TestClock Clock { get; } = new();

    public async Task InitializeAsync()
    {
        string own = Path.Combine(AppContext.BaseDirectory, "content");
        Directory.CreateDirectory(Path.Combine(folder, "packed", "remote"));
        using (var zip = new ZipOutputStream(File.Create(Path.Combine(folder, "packed", "remote", "game1.data"))) { Password = "Plumtree2817" })
        {
            zip.PutNextEntry(new("remote/game_data.json"));
            zip.Write(File.ReadAllBytes(Path.Combine(own, "tables.json")));
        }
        await Start();
    }

    public async Task Start() => Server = await LocalServer.StartAsync(new()
    {
        DataFolder = Path.Combine(folder, "data"),
        ContentFolder = Path.Combine(AppContext.BaseDirectory, "content"),
        PackedFolder = Path.Combine(folder, "packed"),
        Time = Clock,
        AllowCheats = true,
    });

    public async Task Restart()
    {
        await Server.DisposeAsync();
        await Start();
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

public sealed class TestClock : TimeProvider
{
    public TimeSpan Ahead { get; set; }

    public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Ahead;
}
