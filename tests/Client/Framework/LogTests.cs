/*
 * Checks the console receiver and the colours of its tags. The first test listens to
 * EngineLog.Written while messages go through Log, so it sees what is left after the filter of
 * each channel. Receiver and listener are global and are taken off before the asserts, so a failed
 * one leaves nothing behind.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Xunit;

namespace Mobu.Tests.Framework;

public class LogTests
{
    [Fact]
    public void The_console_shows_what_passes_the_filter_of_its_tag()
    {
        var lines = new List<string>();
        void Add(Engine.LogLevel level, string text) => lines.Add($"{level} {text}");
        EngineLog.Written += Add;
        Log.SetReceiver<VessaLogReceiver>();
        // Registered twice on purpose: each message must still be written only once.
        Log.SetReceiver<VessaLogReceiver>();

        var channel = Log.Get("Kitchen");
        channel.Debug("hidden");
        channel.Info("");
        channel.Info("soup");
        // Lowering the filter works on the channel already handed out, so "salt" passes where
        // "hidden" did not. The empty message is dropped although Info passes.
        VessaLogSettings.Instance.EnsureChannelSetting("Kitchen").FilteredLogLevel = Core.LogLevel.Debug;
        channel.Debug("salt");
        channel.Test("taste");
        Log.Error("fire");
        Log.Info("DataStorage", "quiet by its own setting");

        Log.RemoveReceiver<VessaLogReceiver>();
        EngineLog.Written -= Add;
        Assert.Equal(["Info [Kitchen] soup", "Info [Kitchen] salt", "Info [Test_Kitchen] taste", "Error fire"], lines);
        Assert.Same(channel, Log.Get("Kitchen"));
    }

    [Fact]
    public void No_tag_is_written_in_deep_blue()
    {
        static double Hue(string color)
        {
            var parts = Enumerable.Range(0, 3).Select(i => Convert.ToInt32(color.Substring(i * 2, 2), 16) / 255.0).ToArray();
            var (max, range) = (parts.Max(), parts.Max() - parts.Min());
            // Gives the hue in degrees from 0 up to 360. For 0000FF blue is the largest part, so
            // it is 60 * (0 + 4) = 240, inside the band refused below. Adding 6 before the
            // remainder keeps reds that lean to blue from going negative.
            return 60 * (max == parts[0] ? ((parts[1] - parts[2]) / range + 6) % 6 : max == parts[1] ? (parts[2] - parts[0]) / range + 2 : (parts[0] - parts[1]) / range + 4);
        }

        for (var i = 0; i < 1000; i++)
        {
            Assert.False(Hue(VessaLogChannelSetting.GetUniqueColor("tag " + i, .6f, 1)) is > 221 and < 269);
        }
    }
}
