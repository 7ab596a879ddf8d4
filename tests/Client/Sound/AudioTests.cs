/*
 * Plays sounds and music through the audio manager and watches the players below it. The first
 * test uses short generated clips and moves time by fixed steps, so it can tell when each must
 * end. The second uses the game's real content and waits in real time until something is heard.
 * Both set the static asset locator and clear it at the end.
 */
using System;
using System.Linq;
using System.Threading;
using Core;
using Engine;
using Mobu.Pack.Sounds;
using Xunit;

namespace Mobu.Tests;

public sealed class AudioTests
{
    private static AudioClip Clip(string name, double seconds) => AudioClip.Read(name, new Recording(seconds, loops: false).ToWave());

    [Fact]
    public void SoundsShareFreePlayersAndMusicGoesOn()
    {
        using var host = new Host();
        var assets = Locator<AssetDB>.Instance = new AssetDB();
        assets.Add(new AssetMap { PreloadGroups = [new("sfx", [new("tap", Clip("tap", .1))]), new("music", [new("home", Clip("home", 2)), new("pvp", Clip("pvp", 2))])] }, false);
        var audio = AudioManager.instance;
        audio.PlayMusic("music/home");
        // Before Initialize a request for music has no effect, so it is repeated further down.
        Assert.Equal("", audio.currentBGMName);
        audio.Initialize(null);
        host.Step();

        var heard = 0;
        for (var i = 0; i < 3; i++)
        {
            audio.PlaySfxSound("tap", () => heard++);
        }
        // An unknown sound still calls back, so nobody waits for it forever: four calls, but three
        // busy players.
        audio.PlaySfxSound("none", () => heard++);
        Assert.Equal((4, 3), (heard, Busy()));
        // The clips last .1 seconds, so .2 is past their end; the further step lets the players
        // become free.
        host.Step(.2);
        host.Step();
        Assert.Equal(0, Busy());
        // The pool hands out the first free player, and the looping sound below is expected to
        // take that same one.
        var looped = audio.GetSFXPlayerPool();
        Assert.Equal("SFXPlayer_0", looped.Owner.Name);
        // With -1 the clip repeats: .5 seconds is five times its length and it still plays. After
        // UnLoop it ends like any other.
        audio.PlaySfx(assets.Get<AudioClip>("sfx/tap"), -1);
        host.Step(.5);
        Assert.True(looped.isPlaying);
        looped.UnLoop();
        host.Step(.2);
        host.Step();
        Assert.False(looped.isPlaying);

        var music = audio.Get<AudioPlayer>()!;
        audio.PlayMusic("music/home");
        // A missing track must not stop or rename the one that plays.
        audio.PlayMusic("music/none");
        Assert.Equal(("music/home", true), (audio.currentBGMName, music.IsPlaying));
        UserSettings.MusicVolume = .25f;
        Assert.Equal(.25f, music.Volume);
        // The volume drops to 0 at once. Four steps of .3 make 1.2 seconds, after which it is back
        // at the player's setting.
        audio.FadeMusic(0, 1);
        Assert.Equal(0, music.Volume);
        for (var i = 0; i < 4; i++)
        {
            host.Step(.3);
        }
        Assert.Equal(.25f, music.Volume);
        // The setting is static and outlives the host, so the default is put back.
        UserSettings.MusicVolume = .5f;
        Locator<AssetDB>.Instance = null!;

        int Busy() => audio.Owner.GetAllBelow<SFXPlayer>().Count(player => player.isPlaying);
    }

    [Fact]
    public void TheGameBringsItsMusicAndClicksAreHeard()
    {
        using var host = new Host();
        Locator<AssetDB>.Instance = new AssetDB();
        Locator<AssetDB>.Instance.Add(ContentAssets.MakeMap(), false);
        var audio = AudioManager.instance;
        audio.Initialize(null);
        audio.PlayMusic(new HomeBGMusicConfig().music);
        var buttons = new[] { true, false }.Select(on => Templates.Read($"""<Button text="Go" interactable="{on}"/>""").Copy()).ToList();
        // A button that can't be used clicks too. Each sound must end before the next click, or
        // the second count would include the first; ToList makes the clicks happen here.
        var heard = buttons.Select(button =>
        {
            PointerHandlers.Tell(button, PointerKind.Click, new());
            Wait(() => Playing() > 0);
            var most = Playing();
            Wait(() => Playing() == 0);
            return most;
        }).ToList();
        Wait(() => audio.currentBGMName != "");
        Assert.Equal([1, 1], heard);
        Assert.True(audio.Get<AudioPlayer>()!.IsPlaying);
        Locator<AssetDB>.Instance = null!;

        int Playing() => audio.Owner.GetAllBelow<SFXPlayer>().Count(player => player.isPlaying);

        void Wait(Func<bool> isDone)
        {
            // Gives up after 400 rounds, about two seconds of sleep, without failing; the
            // assertions then show what was missing.
            for (var i = 0; i < 400 && !isDone(); i++)
            {
                Thread.Sleep(5);
                host.Step(0);
            }
        }
    }
}
