/*
 * Tests the queue of jobs that the home screen works through. Jobs go into a static list that
 * outlives each HomeJobSystem, so the test empties it first, fills it without a home and then adds
 * one. The log shows the order in which the jobs ran.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Reflection;
using Engine;
using Mobu;
using Xunit;

namespace Mobu.Tests;

public sealed class HomeJobSystemTests
{
    [Fact]
    public void RunsTheHighestFirstAndGoesOnAfterAFailure()
    {
        using var host = new Host();
        // Tests that open the home screen leave theirs behind.
        ((IList)typeof(HomeJobSystem).GetField("jobs", BindingFlags.NonPublic | BindingFlags.Static)!.GetValue(null)!).Clear();
        var log = new List<string>();
        HomeJobSystem.AddJob(() => log.Add("reward"), HomeJobPriority.ShowRewards);
        HomeJobSystem.AddJob(Slow("blessing"), HomeJobPriority.ShowBlessings, onePerPriority: true);
        HomeJobSystem.AddJob(Slow("second blessing"), HomeJobPriority.ShowBlessings, onePerPriority: true);
        HomeJobSystem.AddJob(() => throw new InvalidOperationException("on purpose"), HomeJobPriority.First);
        host.Step();
        Assert.Empty(log);

        var home = new SceneObject("Home").Add<HomeJobSystem>();
        // Adding the component already runs jobs, without a step. The failing one has the highest
        // priority, yet the reward still follows.
        Assert.Equal(["reward"], log);
        HomeJobSystem.AddJob(() => log.Add("late"), HomeJobPriority.First);
        host.Step();
        // "late" has the highest priority but doesn't interrupt the blessing that had already
        // begun. The second blessing was refused, as its priority was taken.
        Assert.Equal(["reward", "blessing", "late"], log);

        home.IsEnabled = false;
        HomeJobSystem.AddJob(() => log.Add("waits"), HomeJobPriority.Last);
        host.Step();
        home.IsEnabled = true;
        // Enabling runs the waiting job at once, with no step in between.
        Assert.Equal("waits", log[^1]);

        IEnumerator Slow(string name)
        {
            yield return null;
            log.Add(name);
        }
    }
}
