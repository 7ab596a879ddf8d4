/*
 * Checks things that depend on elapsed time, by stepping a Host by hand: named timers of
 * TimeScheduler and the icon for a lost connection. Time.Scale and GlobalFlags.NetworkAvailable
 * are global, so both tests set them back.
 */
using System.Collections.Generic;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class TimerTests
{
    [Theory]
    [InlineData(TimeScheduler.CreateMode.Stack, "old new")]
    [InlineData(TimeScheduler.CreateMode.CleanOld, "new")]
    [InlineData(TimeScheduler.CreateMode.TriggerOld, "old now new")]
    public void ATimerMeetsOneOfItsName(TimeScheduler.CreateMode mode, string expected)
    {
        using var host = new Host();
        var called = new List<string>();
        TimeScheduler.Create(() => called.Add("old"), .1f, "blink");
        TimeScheduler.Create(() => called.Add("new"), .2f, "blink", mode);
        // Only TriggerOld calls the old timer inside Create, so "now" separates a call made there
        // from one made by a later step.
        if (called.Count > 0)
        {
            called.Add("now");
        }
        // A second passes while time stands still; the four steps after it are enough for both .1
        // and .2.
        Time.Scale = 0;
        host.Step(1);
        Time.Scale = 1;
        for (var i = 0; i < 4; i++)
        {
            host.Step(.1);
        }
        Assert.Equal(expected, string.Join(' ', called));
    }

    [Fact]
    public void ALostConnectionIsShownAfterThreeSeconds()
    {
        using var host = new Host();
        var template = Templates.Read("""<Object name="View"><Object name="Icon" active="false"/><Add class="Mobu.NetworkStatusTracker" icon="Icon"/></Object>""");
        var (view, closing) = (template.Copy(), template.Copy());
        // The second copy goes before its first step, and the tracker that remains must work all
        // the same.
        closing.DestroyNow();
        var icon = view.Find("Icon")!;
        var states = new List<bool>();
        // Two seconds offline, one online and two offline show the icon: a short return doesn't
        // start the wait again. Once the icon has shown, being online hides it, and the next two
        // seconds offline are too few; four are enough.
        foreach (var (available, seconds) in new[] { (false, 2), (true, 1), (false, 2), (true, 1), (false, 2), (false, 2) })
        {
            GlobalFlags.NetworkAvailable = available;
            for (var i = 0; i < seconds * 10; i++)
            {
                host.Step(.1);
            }
            states.Add(icon.Active);
        }
        GlobalFlags.NetworkAvailable = true;
        host.Step();
        states.Add(icon.Active);
        Assert.Equal([false, false, true, false, false, true, false], states);
    }
}
