/*
 * Checks the short texts for numbers, durations and amounts, the reading of command-line
 * arguments, and the limits of colour and anchor helpers. The cases sit mostly at the edges, where
 * a unit is dropped or a fallback applies.
 */
using System;
using Engine;
using Xunit;

namespace Mobu.Tests.Common;

public class QuantityTests
{
    /// <summary>
    /// Negative numbers are not grouped: -5000 keeps its plain form.
    /// </summary>
    [Theory]
    [InlineData(999, "999")]
    [InlineData(1005, "1.005")]
    [InlineData(1000000, "1.000.000")]
    [InlineData(-5000, "-5000")]
    public void Numbers_are_grouped(int number, string expected) => Assert.Equal(expected, Utils.FormatNumber(number));

    /// <summary>
    /// 3725 seconds are 1h 2m 5s, and two units leave "1h 2m". Below a minute the long form fills
    /// up with "0m", while the short form drops it and turns zero into an empty text.
    /// </summary>
    [Theory]
    [InlineData(3725, 2, false, "1h 2m")]
    [InlineData(59, 2, false, "0m 59s")]
    [InlineData(59, 2, true, "59s")]
    [InlineData(90061, 2, false, "1d 1h")]
    [InlineData(0, 2, true, "")]
    [InlineData(3725, 0, false, "")]
    public void Durations_have_so_many_units(int seconds, int units, bool isShort, string expected)
    {
        Assert.Equal(expected, Utils.FormatTime(seconds, units, isShort));
        // Negative spans, and zero itself, read as zero instead of showing a minus.
        Assert.Equal("0m 0s", Utils.FormatTime(TimeSpan.FromSeconds(-seconds), 2));
    }

    [Fact]
    public void Quantities_say_whether_they_are_enough()
    {
        Assert.Equal("<color=#FA4F45>3</color>/5", Utils.FormatQuantity(3, 5));
        Assert.Equal("<color=#A0E900>5</color>/5", Utils.FormatQuantity(5, 5));
        Assert.Equal("3", Utils.FormatQuantity(3, 5, 1, coloring: false));
        // 11 takes "th" although it ends in 1, unlike 31.
        Assert.Equal(("th", "st", "th"), (Utils.GetDaySuffix(11), Utils.GetDaySuffix(31), Utils.GetDaySuffix(0)));
        // Four characters are kept at either end; a name no longer than the given length stays
        // whole.
        Assert.Equal(("0123***6789", "0123456789"), (Utils.GetShortenName("0123456789", 4), Utils.GetShortenName("0123456789", 10)));
    }

    /// <summary>
    /// A later -token overrides an earlier one even when no value follows it, so the second case
    /// fails instead of falling back to "a". The leading dash is required.
    /// </summary>
    [Theory]
    [InlineData("-token a -token b", "b")]
    [InlineData("-token a -token", "")]
    [InlineData("token a", "")]
    public void The_last_argument_of_a_name_counts(string line, string expected)
    {
        var before = Platform.Arguments;
        Platform.Arguments = line.Split(' ');
        Assert.Equal((expected != "", expected), (Utils.GetArg("token", out var value), value));
        Platform.Arguments = before;
    }

    [Fact]
    public void Colours_and_anchors()
    {
        Assert.Equal(("#ffffff", "#111111", "#ffffff"), (GameDefines.GetColorHexFromCardAttribute("banish"), GameDefines.GetColorHexFromClass(MobuClass.None), GameDefines.GetColorHexMobuBgFromClass(MobuClass.None)));
        // Values outside the known classes share one fallback colour instead of throwing.
        Assert.Equal(GameDefines.ColorFromClass((MobuClass)(-1)), GameDefines.ColorFromClass((MobuClass)10));
        Assert.Equal((new(-1, 1), new(1, -1)), (GameDefines.AnchorVectors[Alignment.UpperLeft], GameDefines.AnchorVectors[Alignment.LowerRight]));
        // Parts that are too large or too small end at the limits: 250 and 60 give 1, and -50
        // gives 0.
        Assert.Equal((1, 0, 1), (new HSBC(250, -50, 60, 0).fHue, new HSBC(250, -50, 60, 0).fSaturation, new HSBC(250, -50, 60, 0).fBrightness));
    }
}
