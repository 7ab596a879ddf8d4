/*
 * Runs the addressable asset system against a local web server whose files are kept in memory.
 * Offer has CataloguePass build a catalogue for some pictures; Serve answers from the store and
 * catalogue fields, which the tests change to cut, damage or withhold files. Start stands for a
 * new start of the game: another system over the same data folder, which finds what earlier ones
 * kept. Pictures differ in width, so WidthsIn can tell which version a game would show.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Tasks;
using Core;
using Engine;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Mobu.Tests.Look;

/// <summary>A content store whose files a test puts there, cuts and damages.</summary>
public sealed class DeliveryTests : IDisposable
{
    private const string Card = "card/beast-horn-01-00";
    private const string Product = "shop/lantern-harvest";

    private readonly Dictionary<string, byte[]> store = [];
    private readonly string folderBefore = Platform.DataFolder;
    private readonly Host host;
    private readonly LocalWeb web;
    private string catalogue = "";

    public DeliveryTests()
    {
        // The data folder is process-wide and is set before the host is made, so nothing of this
        // test reaches the usual folder. Dispose puts it back last, once the web server and the
        // host are gone.
        Platform.DataFolder = Directory.CreateTempSubdirectory("mobu-delivery").FullName;
        host = new Host();
        web = new(Serve);
    }

    public void Dispose()
    {
        web.Dispose();
        host.Dispose();
        Platform.DataFolder = folderBefore;
    }

    private string[] Kept => [.. Directory.GetFiles(Path.Combine(Platform.DataFolder, "assets")).Select(path => Path.GetFileName(path))];

    [Fact]
    public void NewPicturesComeWithTheNextStartAndStayWithoutTheStore()
    {
        Offer((Card, Picture(11)), (Product, Picture(12)));
        var system = new AddressableSystem(web.Address + "store");
        // The result is the number of bytes fetched, and it equals the card alone. The product's
        // picture is left until something asks for it.
        Assert.Equal(store[Card].Length, Wait(system.InitAsync()));
        Assert.Equal((11, 12), WidthsIn(system));
        Assert.Matches(@"^GET /store/catalog_1\.0\.json\?v=\d+$", web.Requests.First());
        Assert.Equal($"GET /store/{Card}.svg", web.Requests.ElementAt(1));
        Assert.False(Wait(system.CheckForUpdateAsync()));

        // Cut or damaged, the new one is none yet; the old one isn't touched.
        Offer((Card, Picture(21)), (Product, Picture(22)));
        var whole = store[Card];
        // The first is five bytes short, which its size gives away; the second has the right size
        // but a wrong last byte, which only the hash reveals.
        foreach (var broken in new[] { whole[..^5], [.. whole[..^1], (byte)'x'] })
        {
            store[Card] = broken;
            Assert.False(Wait(system.CheckForUpdateAsync()));
        }
        Assert.Equal((11, 12), WidthsIn(Start()));
        store[Card] = whole;
        Assert.True(Wait(system.CheckForUpdateAsync()));
        catalogue = "<html>Out of order</html>";
        // An update that was already found stays ready when the next catalogue can't be read, and
        // UpdateCatalogAsync can still apply it.
        Assert.True(Wait(system.CheckForUpdateAsync()));
        Wait(system.UpdateCatalogAsync());
        Assert.False(system.HasUpdate);
        Assert.Equal((21, 22), WidthsIn(system));
        // With the pictures of the first offer still there, at least four files would be left.
        Assert.Equal(3, Kept.Length);

        // What was damaged on this machine is fetched again; without the store the game's own stands in.
        File.WriteAllBytes(Path.Combine(Platform.DataFolder, "assets", HashOf(store[Card])), new byte[store[Card].Length]);
        // The zeroed file has the right length, so only its hash shows that it must be fetched
        // again.
        Assert.Equal((21, 22), WidthsIn(Start()));
        File.WriteAllText(Path.Combine(Platform.DataFolder, "assets", HashOf(store[Product])), "");
        web.Dispose();
        // The card comes from the data folder. The product's file was emptied and can't be fetched
        // any more, so the width is that of the picture the game brings along.
        Assert.Equal((21, (int?)ContentWidth(Product)), WidthsIn(Start()));
    }

    [Fact]
    public void AStoreIsNeededOnceAndChoosesNoPathOnThisMachine()
    {
        // Nothing has been offered or kept yet, so a first start without a usable catalogue has to
        // fail.
        Assert.ThrowsAny<Exception>(() => Wait(new AddressableSystem(web.Address + "store").InitAsync()));
        Offer((Card, Picture(11)), ("shop/new", Picture(12)));
        var json = JObject.Parse(catalogue);
        // Six characters and 58 more make 64, the length of a SHA-256 in hex, so the value can be
        // refused only for its characters. Kept files are named by their hash, and this one would
        // lead out of the folder.
        json["assets"]!["shop/new"]!["sha256"] = "../../" + new string('a', 58);
        // The next three entries each break one rule: a file that is no picture, a host other than
        // remote_url, and a size beyond any bound.
        json["assets"]!["shop/program"] = JObject.FromObject(new { group = "shop", file = "http://remote_url/shop/program.dll", size = 1, sha256 = new string('a', 64) });
        json["assets"]!["shop/other"] = JObject.FromObject(new { group = "shop", file = "http://elsewhere/shop/other.svg", size = 1, sha256 = new string('a', 64) });
        json["assets"]!["shop/endless"] = JObject.FromObject(new { group = "shop", file = "http://remote_url/shop/endless.svg", size = long.MaxValue, sha256 = new string('a', 64) });
        ((JArray)json["assets"]!["AssetMap"]!["dependencies"]!).Add("AssetMap");
        // The asset map now names itself as a dependency, so following dependencies must come to
        // an end in spite of the circle.
        catalogue = json.ToString();
        var system = Start();
        var map = Wait(system.GetAssetMapAsync(null));
        // All four entries of the shop group are refused, so the group is gone as a whole and only
        // the card's group is left to preload.
        Assert.Empty(map.OnDemandGroups);
        Assert.Single(map.PreloadGroups);
    }

    private static byte[] Picture(int width) => Encoding.UTF8.GetBytes($"<svg xmlns='http://www.w3.org/2000/svg' width='{width}' height='9'><rect width='9' height='9'/></svg>");

    private static string HashOf(byte[] bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes));

    private static int ContentWidth(string address) => Texture.Read("", Content.ReadBytes($"art/{address}.svg")!).Width;

    private AddressableSystem Start()
    {
        var system = new AddressableSystem(web.Address + "store");
        Wait(system.InitAsync());
        return system;
    }

    /// <summary>How wide the card and the product's picture are in a game that starts now.</summary>
    private (int? Card, int? Product) WidthsIn(AddressableSystem system)
    {
        // The game's own assets are added first and the remote map second. A remote picture wins
        // where there is one, and the own picture stands in otherwise. The card is read at once
        // because it was preloaded, while the product may have to be fetched and is awaited.
        var assets = new AssetDB();
        assets.Add(ContentAssets.MakeMap(), remote: false);
        assets.Add(Wait(system.GetAssetMapAsync(null)), remote: true);
        return (assets.Get<Sprite>(Card)?.Texture?.Width, Wait(assets.GetAsync<Sprite>(Product))?.Texture?.Width);
    }

    private void Offer(params (string Address, byte[] Bytes)[] assets)
    {
        store.Clear();
        var folder = Directory.CreateTempSubdirectory("mobu-store").FullName;
        foreach (var (address, bytes) in assets)
        {
            store[address] = bytes;
            var path = Path.Combine(folder, address + ".svg");
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path, bytes);
        }
        // Size and hash in the catalogue are worked out from the bytes as offered. A test that
        // later changes an entry of store alone makes the two disagree.
        Mobu.Pack.CataloguePass.Run(folder);
        catalogue = File.ReadAllText(Path.Combine(folder, "catalog_1.0.json"));
        Directory.Delete(folder, recursive: true);
    }

    private void Serve(HttpListenerContext context)
    {
        var path = context.Request.Url!.AbsolutePath["/store/".Length..];
        // The store's keys have no extension, so it is cut from the path. An address that isn't in
        // the store gives null and is answered with 404 and an empty body.
        var body = path == "catalog_1.0.json" ? Encoding.UTF8.GetBytes(catalogue) : store.GetValueOrDefault(Path.ChangeExtension(path, null));
        context.Response.StatusCode = body == null ? 404 : 200;
        context.Response.Close(body ?? [], willBlock: true);
    }

    private T Wait<T>(Task<T> task) => Frames.Await(host, task);

    private void Wait(Task task)
    {
        Frames.RunUntil(host, () => task.IsCompleted);
        // The task is complete by now, so this doesn't block; it throws the task's own exception
        // if it failed.
        task.GetAwaiter().GetResult();
    }
}
