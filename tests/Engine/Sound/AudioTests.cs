/*
 * Checks, with time stepped by hand, that playback follows the host's clock and that bytes which
 * are no sound are refused.
 */
using System;
using System.IO;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class AudioTests
{
    [Theory]
    [InlineData("beep.ogg")]
    [InlineData("beep.wav")]
    public void SoundsTakeTheirTimeWithoutADevice(string file)
    {
        using var host = new Host();
        var player = new SceneObject("Sound").Add<AudioPlayer>();
        player.Clip = AudioClip.Read(file, File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "Sound", file)));
        Assert.Equal(.25, player.Clip.Seconds, .01);

        player.Play();
        // The clip lasts .25 seconds: .1 is played, the 10 seconds of the pause don't count, .1
        // more makes .2, and the last .1 runs past the end.
        host.Step(.1);
        Assert.True(player.IsPlaying);
        player.Pause();
        host.Step(10);
        Assert.True(player is { IsPlaying: false, IsPaused: true });
        player.Resume();
        host.Step(.1);
        Assert.True(player.IsPlaying);
        host.Step(.1);
        Assert.False(player.IsPlaying);

        player.Loop = true;
        player.Play();
        // About 40 rounds of the clip.
        host.Step(10);
        Assert.True(player.IsPlaying);
        player.Owner.Active = false;
        Assert.False(player.IsPlaying);
    }

    [Fact]
    public void WhatIsNoSoundIsRefused() =>
        Assert.Throws<InvalidDataException>(() => AudioClip.Read("text", "RIFF of nothing"u8.ToArray()));
}
