/*
 * Checks how AssetDB loads, shares, releases and reports assets, and how the game's sprites and
 * sprite sheets are found through it. SlowReference makes a load wait until the test calls Finish
 * and then gives the next prepared result, so a test decides what happens meanwhile. Frames.Await
 * steps the host until a request is done. The later tests turn to the real content map and to the
 * rules for addresses.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Core.Asset;
using Engine;
using Mobu.Tests.Framework;
using Xunit;

namespace Mobu.Tests;

public sealed class AssetTests
{
    private sealed class SlowReference(params object?[] results) : IAssetReference
    {
        /// <summary>
        /// Holds back the current load. It is renewed after the wait because a TaskCompletionSource
        /// can be completed once; a second Finish before that would throw.
        /// </summary>
        private TaskCompletionSource loading = new();

        public int Loads { get; private set; }

        public object? Asset { get; private set; }

        public async Task<object?> LoadAsync(Type type)
        {
            Loads++;
            await loading.Task;
            loading = new();
            // Loads counts from 1, so the second load gives results[1]. An exception among the
            // results is thrown, and Asset then keeps its former value.
            return Asset = results[Loads - 1] is Exception e ? throw e : results[Loads - 1];
        }

        public Task DownloadAsync() => Task.CompletedTask;

        public void Release() => Asset = null;

        /// <summary>
        /// May come before the load begins to wait, since a finished task lets it straight through.
        /// </summary>
        public void Finish() => loading.SetResult();
    }

    private static AssetDB Base(IAssetReference reference)
    {
        var assets = new AssetDB();
        // Makes group/there, which is held ready, and group/late, which goes through the reference
        // when it is asked for.
        assets.Add(new AssetMap { PreloadGroups = [new("group", [new("there", "here")])], OnDemandGroups = [new("group", [new("late", reference)])] }, false);
        return assets;
    }

    [Fact]
    public void TwoRequestsInOneFrameLoadOnce()
    {
        using var host = new Host();
        var reference = new SlowReference("one", "two");
        var assets = Base(reference);
        var first = assets.GetAsync<string>("group/late");
        var second = assets.GetAsync<string>("group/late");
        var other = assets.GetAsync<Sprite>("group/late");
        host.Step();
        reference.Finish();
        // The request for a Sprite shares the one load but gets null, since the result is a
        // string.
        Assert.Equal(("one", "one", null), (Frames.Await(host, first), Frames.Await(host, second), Frames.Await(host, other)));
        Assert.Equal(1, reference.Loads);

        // Releasing the group drops what was loaded on demand and keeps what was preloaded. The
        // next request goes to the reference again and so gets the second result.
        assets.ReleaseGroup("group");
        Assert.Equal("here", assets.Get<string>("group/there"));
        Assert.False(assets.IsLoaded("group/late"));
        var again = assets.GetAsync<string>("group/late");
        reference.Finish();
        Assert.Equal("two", Frames.Await(host, again));
    }

    [Fact]
    public void AFailedLoadCanBeTriedAgain()
    {
        using var host = new Host();
        using var log = LogTap.Open();
        var reference = new SlowReference(new InvalidOperationException("broken"), "good");
        var assets = Base(reference);
        foreach (var expected in new[] { null, "good" })
        {
            var request = assets.GetAsync<string>("group/late");
            reference.Finish();
            Assert.Equal(expected, Frames.Await(host, request));
        }
        // Two lines after two rounds: the failed one logs the exception and a warning, and the
        // good one adds nothing.
        Assert.Equal(["Exception broken", "Warning [AssetDB] Could not load asset [group/late] [String]"], log.Lines);
        Assert.Null(assets.Get<string>("group/none"));
        Assert.Equal("Warning [AssetDB] Could not found asset [group/none] [String]", log.Lines[^1]);
    }

    [Fact]
    public void ThePicturesOfTheGameAreFoundAndMissingOnesDrawn()
    {
        using var host = new Host();
        var map = ContentAssets.MakeMap();
        // Reading Value makes the late assets now, so one that cannot be made fails here.
        Assert.All(map.PreloadGroups.SelectMany(group => group.AssetInfos).Select(info => info.asset).OfType<Lazy<object>>(), late => Assert.NotNull(late.Value));
        Locator<AssetDB>.Instance = new AssetDB();
        var sheets = new List<SpriteSheet>();
        SpriteAssetManager.instance.GetAsync("main", sheets.Add);
        // With an empty AssetDB the callback still comes, at once and with null. That null must
        // not be remembered, or the requests after the map is added would get it too.
        Assert.Null(Assert.Single(sheets));
        Locators.AssetDB.Add(map, false);
        Assert.NotNull(MasterAssetDB.GetSprite("class/Beast.png"));
        var shown = new SceneObject("shown").Add<Image>();
        var gone = new SceneObject("gone").Add<Image>();
        var loads = Task.WhenAll(gone.SafeSpriteAsync("particles/drops"), shown.SafeSpriteAsync("particles/drops"));
        // Destroyed right after its request: the task must still end, or WhenAll would never be
        // done, and the sprite must stay unset.
        gone.Owner.DestroyNow();
        Frames.Await(host, loads);
        Assert.Equal("drops", shown.Sprite?.Name);
        Assert.Null(gone.Sprite);

        SpriteAssetManager.instance.GetAsync("main", sheets.Add);
        SpriteAssetManager.instance.GetAsync("main", sheets.Add);
        Assert.Same(sheets[1], sheets[2]);
        // Draws each of its icons.
        Assert.NotNull(sheets[1].Texture?.PixelsAt(System.Numerics.Vector2.One));
        Assert.NotNull(sheets[1].Find("status#thick-skin"));
        Assert.Equal((1.1f, 76f), (sheets[1].Find("status#poison")!.Glyph.Scale, sheets[1].Find("status#poison")!.Glyph.BearingY));
        Assert.Equal((1f, 83f), (sheets[1].Find("icon#arrow")!.Glyph.Scale, sheets[1].Find("icon#arrow")!.Glyph.BearingY));

        MasterAssetDB.LoadSpriteAsync("charm/undrawn.png", (_, sprite) => shown.Sprite = sprite);
        Assert.Equal("charm/undrawn.png", shown.Sprite?.Name);
        // The sprite set just before shows that null really is handed over here, and that the
        // callback was not simply left out.
        MasterAssetDB.LoadSpriteAsync("/", (_, sprite) => shown.Sprite = sprite);
        Assert.Null(shown.Sprite);
        Locator<AssetDB>.Instance = null!;
    }

    /// <summary>
    /// Here card-base becomes card, a folder in the middle falls away, and just the last extension
    /// is cut, so a.b.png keeps a.b. An empty address gives null.
    /// </summary>
    [Theory]
    [InlineData("card-base/one.png", "card/one")]
    [InlineData("guide/team/a.b.png", "guide/a.b")]
    [InlineData("icons/level", "icons/level")]
    [InlineData("", null)]
    public void AddressesOfOldDataLeadToTheFoldersOfToday(string address, string? expected) =>
        Assert.Equal(expected, MasterAssetDB.FormatAddress(address));
}
