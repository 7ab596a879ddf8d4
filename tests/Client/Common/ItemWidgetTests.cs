/*
 * Checks how item cells put icons, kinds, rarities and season backgrounds on images. Pictures come
 * from an AssetDB behind the static locator, which each test sets and clears again. Loading is
 * asynchronous: the first test holds pictures back and releases them in a chosen order, running
 * the host's frames so that the waiting code can go on.
 */
using System;
using System.Threading.Tasks;
using Core;
using Core.Asset;
using Engine;
using Xunit;

namespace Mobu.Tests.Common;

public class ItemWidgetTests
{
    private sealed class Cell(ItemInfo? item) : IItemView
    {
        public ItemInfo? Item => item;
    }

    private sealed class SlowPicture(Texture texture) : IAssetReference
    {
        /// <summary>
        /// The test completes this to let the picture arrive; until then LoadAsync stays pending.
        /// </summary>
        public readonly TaskCompletionSource Arrival = new();

        public object? Asset { get; private set; }

        public async Task<object?> LoadAsync(Type type)
        {
            await Arrival.Task;
            // Asset is set only on arrival, so it stays null for as long as the load is waiting.
            return Asset = new Sprite(texture);
        }

        public Task DownloadAsync() => Task.CompletedTask;

        public void Release() => Asset = null;
    }

    [Fact]
    public void A_cell_shows_the_last_item_that_it_was_given()
    {
        using var host = new Host();
        Texture Draw(string name) => Texture.FromSvg(name, """<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"/>""");
        var (first, second, third) = (new SlowPicture(Draw("first")), new SlowPicture(Draw("second")), new SlowPicture(Draw("third")));
        var assets = new AssetDB();
        // Group and entry name together form the key "item/first"; the cells ask for
        // "item/first.png", so the extension has to be dropped on the way.
        assets.Add(new AssetMap { OnDemandGroups = [new("item", [new("first", first), new("second", second), new("third", third)])] }, false);
        Locator<AssetDB>.Set(assets);
        try
        {
            var image = new SceneObject("icon").Add<Image>();
            new Cell(new() { image = "item/first.png" }).SetItemIcon(image);
            new Cell(new() { image = "item/second.png" }).SetItemIcon(image);
            // A cell without an item leaves the pending request alone, which is why "second" still
            // appears.
            new Cell(null).SetItemIcon(image);
            second.Arrival.SetResult();
            Frames.RunUntil(host, () => image.Sprite != null);
            // The older request finishes last. Its picture must not replace the newer one.
            first.Arrival.SetResult();
            Frames.RunUntil(host, () => assets.IsLoaded("item/first"));
            // One more frame gives a late assignment the chance to happen before the check.
            host.Step();
            Assert.Equal("second", image.Sprite!.Name);

            new Cell(new() { image = "item/third.png" }).SetItemIcon(image);
            // A second image asks for the same picture, so awaiting it proves that "third" has
            // arrived. Without it, the null below could simply mean that loading had not finished.
            var loading = new SceneObject("other").Add<Image>().SafeSpriteAsync("item/third");
            // Setting null also withdraws the pending request; otherwise "third" would appear on
            // the image after all.
            image.SafeSprite(null);
            third.Arrival.SetResult();
            Assert.Equal("third", Frames.Await(host, loading).Name);
            host.Step();
            Assert.Null(image.Sprite);
        }
        finally
        {
            Locator<AssetDB>.Set(null!);
        }
    }

    [Fact]
    public void Kind_and_rarity_come_from_the_pictures_of_the_game()
    {
        using var host = new Host();
        Locator<AssetDB>.Set(new());
        Locator<DataSystem>.Set(new());
        try
        {
            Locators.AssetDB.Add(ContentAssets.MakeMap(), false);
            Locators.DataSystem.Get<CharmInfos>().Add(new() { itemId = "claw" });
            var image = new SceneObject("icon").Add<Image>();
            // Uses one image for all the calls, so a setter that finds no picture must clear what
            // the previous call left there.
            string? Name(ItemInfo item, Action<IItemView, Image> set)
            {
                set(new Cell(item), image);
                return image.Sprite?.Name;
            }
            Assert.Equal(MasterAssetDB.GetSprite("icons/charm").Name, Name(new() { id = "claw", category = ItemCategory.Special }, ItemViewExtensions.SetItemType));
            // The category alone is not enough: "claw" is listed among the charms, "other" is not
            // and gets no icon.
            Assert.Null(Name(new() { id = "other", category = ItemCategory.Special }, ItemViewExtensions.SetItemType));
            Assert.Equal(MasterAssetDB.Get<Sprite>("rarity/Epic").Name, Name(new() { rarity = Rarity.Epic }, ItemViewExtensions.SetItemRarity));
        }
        finally
        {
            Locator<AssetDB>.Set(null!);
            Locator<DataSystem>.Set(null!);
        }
    }

    [Fact]
    public void Equipment_stands_on_the_ground_of_its_season()
    {
        using var host = new Host();
        var assets = new AssetDB();
        assets.Add(ContentAssets.MakeMap(), false);
        Locator<AssetDB>.Set(assets);
        try
        {
            // The backgrounds are fetched synchronously below, so the whole group must be loaded
            // first.
            var loading = assets.PreloadGroup("item-bg");
            Frames.RunUntil(host, () => loading.IsCompleted);
            Sprite Ground(int season) => new CharmInfo { seasonId = season }.GetSeasonalBGSprite();
            Assert.NotNull(Ground(-1));
            // Season 77 has no background of its own and shares the one of season -1, while season
            // 2 has a different one.
            Assert.Same(Ground(-1), Ground(77));
            Assert.NotSame(Ground(-1), Ground(2));
            Assert.NotNull(new Part { stage = 7, type = PartType.Horn }.GetSprite());
        }
        finally
        {
            Locator<AssetDB>.Set(null!);
        }
    }
}
