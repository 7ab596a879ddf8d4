/*
 * Checks how the remote archive is fetched, kept on disk and refused, against a local server and a
 * temporary data folder made for each test. A test sets up the server, calls Start and looks at
 * the content, the requests, the folder or the log.
 */
using System;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Text;
using System.Threading.Tasks;
using Core;
using Mobu.Pack;
using Mobu.Tests.Framework;
using Xunit;

namespace Mobu.Tests.Tables;

public sealed class ArchiveTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor body, so this holds the folder from before it
    /// is replaced.
    /// </summary>
    private readonly string dataFolderBefore = DataStorageUtils.DataFolder;
    private readonly LogTap log = LogTap.Open();
    private readonly ArchiveServer server = new() { File = Archive("remote/a.json") };

    public ArchiveTests() => DataStorageUtils.DataFolder = Directory.CreateTempSubdirectory("mobu-archive").FullName;

    public void Dispose()
    {
        server.Dispose();
        log.Dispose();
        // The static path still names the temporary folder here, so it must be deleted before the
        // old value returns.
        Directory.Delete(DataStorageUtils.DataFolder, recursive: true);
        DataStorageUtils.DataFolder = dataFolderBefore;
    }

    private static byte[] Archive(string name, string password = "Plumtree2817") =>
        new GameDataArchive { [name["remote/".Length..]] = Encoding.UTF8.GetBytes("[]") }.Pack(password);

    /// <summary>
    /// A new system each time, so what a later start can reuse has to come from the disk.
    /// </summary>
    private async Task<RemoteDataSystem> Start()
    {
        var system = new RemoteDataSystem(server.Address);
        await system.InitAsync();
        return system;
    }

    [Fact]
    public async Task The_archive_is_fetched_once_for_each_tag()
    {
        Assert.Equal("a.json", (await Start()).Content.Keys.Single());
        // The same tag without quotes counts as unchanged: the second start sends a HEAD and no
        // GET.
        server.Tag = "one";
        var system = await Start();
        Assert.Equal(["HEAD", "GET", "HEAD"], server.Requests);

        server.Tag = "W/\"../../two\"";
        Assert.True(await system.CheckForUpdateAsync());
        await Start();
        // Slashes and inner quotes become underscores, which keeps the copy inside the folder, and
        // the copy for the old tag is gone.
        Assert.Equal("remote.data.W__.._.._two", Path.GetFileName(Assert.Single(Directory.GetFiles(DataStorageUtils.DataFolder, "*", SearchOption.AllDirectories))));
        Assert.Equal("GET", server.Requests[^1]);
    }

    [Fact]
    public async Task A_copy_that_cannot_be_kept_is_not_needed()
    {
        // A file takes the name of the folder, so no copy can be written.
        File.WriteAllText(Path.Combine(DataStorageUtils.DataFolder, "remote"), "no folder");
        Assert.Equal("a.json", (await Start()).Content.Keys.Single());
    }

    [Fact]
    public async Task What_cannot_be_read_is_told()
    {
        server.File = Archive("remote/a.json", "another");
        Assert.Null((await Start()).Content);
        Assert.Single(log.Lines);

        server.Status = HttpStatusCode.InternalServerError;
        server.Tag = "new";
        await Assert.ThrowsAsync<HttpRequestException>(Start);
        // The status is still an error, yet the missing tag is what gets reported.
        server.Tag = null;
        Assert.Equal("Remote data not found!", (await Assert.ThrowsAsync<InvalidDataException>(Start)).Message);
    }
}
