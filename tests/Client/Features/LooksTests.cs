/*
 * Plays the cosmetics collection and the home screen in a running client against a real server
 * that all tests of the class share. Each test logs in and loads the game first, because the
 * avatars, stickers and profile it reads come from the loaded state. An empty AssetDB is set
 * before a screen is opened through UIManager. From there frames are run until a condition on the
 * views or on GameServerAPI.ProfileState holds.
 */
using System;
using System.Linq;
using Core;
using Engine;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Features;

public sealed class LooksTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void The_player_wears_what_he_chose_and_keeps_a_few_favourites()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        using var speech = new Speech(("sticker_favorite_cap_limit", "enough"));
        Locator<AssetDB>.Set(new());
        client.Do(FluxActions.UnlockOneItemForTest("sticker_song", 1));
        // The cap of 2 lies below the three stickers picked later, so the third must be turned
        // away and only the first two stay, in the order of choice.
        HttpConstants.Current.common.stickerFavoriteCap = 2;
        UIManager.Open(UINames.Home.CosmeticCollection);
        Frames.RunUntil(client.Host, () => UIManager.GetCurrentView() is CosmeticsCollection { Active: true });
        var view = (CosmeticsCollection)UIManager.GetCurrentView();

        view.Choose(Locators.DataSystem.Get<AvatarInfos>().First(avatar => avatar.GetIndex() == "2"));
        // This avatar cannot be used, so choosing it must not displace the one with index "2"; the
        // wait for "2;0" at the end proves that.
        view.Choose(Locators.DataSystem.Get<AvatarInfos>().First(avatar => !avatar.CanUse()));
        var stickers = Locators.DataSystem.Get<StickerInfos>().Where(sticker => sticker.CanUse()).Take(3).ToList();
        stickers.ForEach(view.Choose);
        Assert.Equal(stickers.Take(2).Select(sticker => sticker.id), ClientData.CommonData.favStickers);
        // Another view lies above the collection by now. It has to go before the collection can be
        // hidden in its turn.
        UIManager.GetCurrentView().Hide();
        Frames.RunUntil(client.Host, () => UIManager.GetCurrentView() == view);
        view.Hide();
        Frames.RunUntil(client.Host, () => GameServerAPI.ProfileState.avatar == "2;0");
    }

    [Fact]
    public void Home_changes_a_portrait_whose_time_is_over()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        using var speech = new Speech();
        Locator<AssetDB>.Set(new());
        var worn = GameServerAPI.ProfileState.avatarInfo;
        worn.Item().expiresAt = Time.UtcNow.AddDays(-1);
        UIManager.Open(UINames.Home.HomeCentre);
        // Compares the object worn at the start, so the wait ends only when the profile points to
        // another avatar.
        Frames.RunUntil(client.Host, () => GameServerAPI.ProfileState.avatarInfo != worn);
        Assert.True(GameServerAPI.ProfileState.avatarInfo.CanUse());
    }

    [Fact]
    public void A_portrait_on_its_way_to_the_server_stays_chosen_when_the_player_looks_again()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        using var speech = new Speech();
        Locator<AssetDB>.Set(new());
        var other = Locators.DataSystem.Get<AvatarInfos>().Last(avatar => avatar.unlocked);
        // The second of delay keeps the answer on its way while the screen is closed and opened
        // again.
        house.Server.Troubles.DelayAnswers("/users/me/profiles", TimeSpan.FromSeconds(1));
        try
        {
            Look(() => ((CosmeticsCollection)UIManager.GetCurrentView()).Choose(other));
            Look(() => Frames.RunUntil(client.Host, () => GameServerAPI.ProfileState.avatarInfo == other));
            // Lets late work finish before the last check, so a choice that was put back
            // afterwards would still be noticed.
            client.Settle();
            Assert.Equal(other, GameServerAPI.ProfileState.avatarInfo);
        }
        finally
        {
            // The server outlives this test, and the delay would slow the other tests of the
            // class.
            house.Server.Troubles.Clear();
        }

        // Opens the collection, runs the given step and returns only when the view is inactive.
        // Hide is called again in each round until then, so the next Look begins with a closed
        // screen.
        void Look(Action meanwhile)
        {
            UIManager.Open(UINames.Home.CosmeticCollection);
            var view = UIManager.GetCurrentView();
            meanwhile();
            Frames.RunUntil(client.Host, () =>
            {
                view.Hide();
                return !view.Active;
            });
        }
    }
}
