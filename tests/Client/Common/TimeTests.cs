/*
 * Checks how durations and moments are written, how timestamps in service texts are localised, and
 * how delayed calls and messages behave on components. The formatting tests work on fixed values.
 * The last two tests drive a Host: time moves only with host.Step, and the order of entries in a
 * list is what gets compared. Shared settings are put back after use, and the static list of heard
 * messages is cleared before use.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Core;
using Engine;
using Xunit;

namespace Mobu.Tests.Common;

public class TimeTests
{
    /// <summary>
    /// Marked as UTC so that converting to Unix time and back gives the same moment on a machine in
    /// any time zone.
    /// </summary>
    private static readonly DateTime Noon = new(2025, 3, 1, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// 86405 seconds are one day and five seconds. The clock form counts on to 24 hours, the
    /// detailed form leaves out the empty hours and minutes, and the day-hour form drops a zero
    /// hour. Below one day, that last form is a plain clock.
    /// </summary>
    [Theory]
    [InlineData(0, "00:00:00", "0s", "00s", "00:00:00", "00:00:00")]
    [InlineData(59, "00:00:59", "59s", "59s", "00:00:59", "00:00:59")]
    [InlineData(3661, "01:01:01", "1h ", "01h 01m 01s", "01:01:01", "01:01:01")]
    [InlineData(86399, "23:59:59", "23h ", "23h 59m 59s", "23:59:59", "23:59:59")]
    [InlineData(86405, "24:00:05", "1d ", "1d 05s", "1d 00:00:05", "01d ")]
    [InlineData(90061, "25:01:01", "1d ", "1d 01h 01m 01s", "1d 01:01:01", "01d 01h")]
    public void Durations_have_five_forms(long seconds, string clock, string brief, string detail, string simple, string dayHour) =>
        Assert.Equal(
            (clock, brief, detail, simple, dayHour),
            (ExtensionUtils.FormatTimeFromSeconds(seconds), ExtensionUtils.GetShortTimeFormat(seconds), ExtensionUtils.GetDetailTimeFormat(seconds),
                ExtensionUtils.GetSimpleTimeFormat(seconds), ExtensionUtils.GetDayHourFormat(seconds)));

    [Fact]
    public void The_wide_forms_have_one_more_blank()
    {
        Assert.Equal("1d  01h  01m  01s", ExtensionUtils.GetDetailTimeFormat(90061, true));
        Assert.Equal("1d  01: 01: 01", ExtensionUtils.GetSimpleTimeFormat(90061, true));
        Assert.Equal("01d  01h ", ExtensionUtils.GetDayHourFormat(90061, true));
    }

    /// <summary>
    /// The second unit is the one right below the first, or nothing: a day and 59 seconds is "1 d",
    /// not "1 d 59 s".
    /// </summary>
    [Theory]
    [InlineData(0, "0 s")]
    [InlineData(3599, "59 min 59 s")]
    [InlineData(3600, "1 h")]
    [InlineData(86400 + 59, "1 d")]
    [InlineData(8 * 86400 + 19 * 3600 + 5, "8 d 19 h")]
    public void What_is_left_is_told_in_two_units(long seconds, string expected) => Assert.Equal(expected, ExtensionUtils.GetTimeLeft(seconds));

    /// <summary>
    /// Counting starts at the largest unit that is not zero, and zeros after it are kept, as in "3h
    /// 0m". A count of 0 still gives one unit. The countdown shows the largest unit alone and has
    /// no singular, hence "1 days".
    /// </summary>
    [Theory]
    [InlineData("0:00:00:00", 2, "0s", "0 seconds")]
    [InlineData("0:00:00:45", 2, "45s", "45 seconds")]
    [InlineData("0:03:00:07", 2, "3h 0m", "3 hours")]
    [InlineData("1:12:05:00", 2, "1d 12h", "1 days")]
    [InlineData("2:00:00:00", 3, "2d 0h 0m", "2 days")]
    [InlineData("2:00:00:00", 0, "2d", "2 days")]
    public void What_is_left_is_told_from_the_largest_unit_on(string span, int count, string remaining, string countdown)
    {
        var end = Noon + TimeSpan.Parse(span, CultureInfo.InvariantCulture);
        Assert.Equal((remaining, countdown), (TimestampUtils.Format_Remaining(end, Noon, " ", count), TimestampUtils.Format_Countdown(end, Noon)));
    }

    [Fact]
    public void Periods_colours_and_days()
    {
        // The start belongs to the period and the end does not.
        Assert.Equal((true, false), (TimestampUtils.InPeriod(5, 8, 5), TimestampUtils.InPeriod(5, 8, 8)));
        // One hour already gets the second colour, and 24 hours get none.
        Assert.Equal("<color=#C60307>x</color> <color=#DE7904>x</color> x", string.Join(' ', new[] { .5, 1, 24 }.Select(hours => TimestampUtils.TimeColoring("x", hours))));
        // 47 hours back count as one day, since parts of a day are cut towards zero. The distance
        // to 48 also leaves room for the time that passes during the call.
        Assert.Equal((-1, "2025-3-1"), (TimestampUtils.Offset(Time.UtcNow.AddHours(-47).ToUnixTimeS()), TimestampUtils.Format_Event(Noon)));
        Assert.Equal(Noon, DateTimeExtension.FromUnixTimeMS(Noon.ToUnixTimeMS()));
        // An offer without an end must not cost the shelf.
        Assert.Equal(9999, Json.Shared.Read<Product>($$"""{"endTime":{{long.MaxValue}}}""").endTime.Year);
        // Seconds beyond the range of DateTime end at its limits instead of throwing.
        Assert.Equal(DateTime.MinValue, DateTimeExtension.FromUnixTimeS(long.MinValue));
    }

    [Fact]
    public void Moments_in_texts_of_the_services_are_shown_in_local_time()
    {
        var config = HttpConstants.Current.timestampConfig;
        var (formats, frames) = (config.timestampFormats, config.tmpFormatContents);
        try
        {
            // One pattern is not a valid expression, and the other backtracks exponentially on a
            // long run of "a" with a different ending. Neither may stop the remaining formats from
            // working.
            config.timestampFormats = [.. formats, new() { regexPattern = "(", dateTimeFormat = "d" }, new() { regexPattern = "^(a+)+$", dateTimeFormat = "d" }];
            config.tmpFormatContents = new() { ["news"] = "[{content}]" };
            var noon = Noon.ToUnixTimeS();
            var day = Noon.ToLocalTime().ToString("MMMM dd, yyyy", CultureInfo.CurrentCulture);
            // The brackets go round each moment, not round the whole text, and they appear
            // although "mail" has no frame listed here. The third number lies beyond the year 9999
            // and the fourth does not fit into a long, so both tags stay as written.
            Assert.Equal(
                $"[{day} (Local Time)], [{day} (Local Time)], <t:99999999999999:D>, <t:99999999999999999999:D>",
                TimestampUtils.ConvertTimestampToLocal($"<t:{noon}:D>, <t:{noon}:D>, <t:99999999999999:D>, <t:99999999999999999999:D>", "mail"));
            // Forty letters and a "!" are the bad case for the nested pattern. The call has to
            // return the text unchanged, and without a frame since it holds no moment.
            var endless = new string('a', 40) + "!";
            Assert.Equal(endless, TimestampUtils.ConvertTimestampToLocal(endless, "news"));
        }
        finally
        {
            (config.timestampFormats, config.tmpFormatContents) = (formats, frames);
        }
    }

    [Fact]
    public void Calls_that_come_later_belong_to_their_component()
    {
        using var host = new Host();
        var owner = new SceneObject("owner").Add<Label>();
        var sleeper = new SceneObject("sleeper").Add<Label>();
        // An inactive owner does not hold back its delayed call, which is due after one second.
        sleeper.Owner.Active = false;
        var log = new List<string>();
        var ready = false;
        owner.RunAfterFrames(0, () => log.Add("at once"));
        owner.RunInterval(.5f, 3, i => log.Add($"round {i}"));
        owner.RunAfterCheck(() => ready, () => log.Add("ready"));
        sleeper.RunAfterSeconds(1, () => log.Add("without its owner"));
        // Stopped before any time passes, so "stopped" must be missing from the log.
        owner.StopCoroutine(owner.RunAfterSeconds(.1f, () => log.Add("stopped")));
        var waiting = TaskExt.WaitUntil(() => ready);
        // The three steps add up to .6 seconds: enough for round 1 at .5, but not for round 2 at
        // 1.0.
        host.Step(.2);
        ready = true;
        host.Step(.2);
        host.Step(.2);
        Assert.True(waiting.IsCompletedSuccessfully);
        // Destroying the owner ends its interval. The loop below runs on to 1.8 seconds, so round
        // 2 would show up if it were still alive.
        owner.Owner.DestroyNow();
        for (var i = 0; i < 4; i++)
        {
            host.Step(.3);
        }
        Assert.Equal(["at once", "round 0", "ready", "round 1", "without its owner"], log);
    }

    public sealed class Listener : Component
    {
        /// <summary>
        /// Static, so it outlasts a single listener and collects the calls of all three objects in
        /// one order.
        /// </summary>
        public static readonly List<string> Heard = [];

        public void Hear(string word)
        {
            Heard.Add($"{Owner.Name} {word}");
            if (Owner.Name == "deaf")
            {
                // Thrown after the word is noted, to show that one failing receiver does not keep
                // the message from the others.
                throw new InvalidOperationException("on purpose");
            }
        }
    }

    [Fact]
    public void Messages_reach_those_who_sleep()
    {
        using var host = new Host();
        Listener.Heard.Clear();
        var top = new SceneObject("top");
        top.Add<Label>();
        var deaf = new SceneObject("deaf", top);
        var low = new SceneObject("low", deaf);
        foreach (var each in new[] { top, deaf, low })
        {
            each.Add<Listener>();
        }
        // Also makes "low" inactive in the hierarchy, as its parent sleeps; both must be reached
        // all the same.
        deaf.Active = false;
        top.SendMessageToAll("Hear", "down");
        low.Get<Listener>().SendMessageUpwardsToAll("Hear", "up");
        // No component has such a method, and that must pass without an exception.
        top.BroadcastToAll("Nothing");
        // Downwards the parent hears first, upwards the sender does, and both ways go on past
        // "deaf" and its exception.
        Assert.Equal(["top down", "deaf down", "low down", "low up", "deaf up", "top up"], Listener.Heard);
    }
}
