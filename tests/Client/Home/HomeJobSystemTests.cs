/*
 * Checks the queue of jobs that the home screen works through by priority. Jobs are added through
 * static methods and wait until an enabled HomeJobSystem exists, so the queue outlives a test and
 * is cleared before the first one fills it. The second test shows that opening the login popup
 * drops what was waiting.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class HomeJobSystemTests
{
    [Fact]
    public void RunsTheHighestFirstAndGoesOnAfterAFailure()
    {
        using var host = new Host();
        HomeJobSystem.Clear();
        var log = new List<string>();
        HomeJobSystem.AddJob(() => log.Add("reward"), HomeJobPriority.ShowRewards);
        HomeJobSystem.AddJob(Slow("blessing"), HomeJobPriority.ShowBlessings, onePerPriority: true);
        HomeJobSystem.AddJob(Slow("second blessing"), HomeJobPriority.ShowBlessings, onePerPriority: true);
        HomeJobSystem.AddJob(() => throw new InvalidOperationException("on purpose"), HomeJobPriority.First);
        host.Step();
        Assert.Empty(log);

        var home = new SceneObject("Home").Add<HomeJobSystem>();
        host.Step();
        // One step runs the job that throws, then the reward, and starts the blessing, which
        // pauses at its yield before it logs.
        Assert.Equal(["reward"], log);
        HomeJobSystem.AddJob(() => log.Add("late"), HomeJobPriority.First);
        host.Step();
        host.Step();
        // "late" has the highest priority but doesn't interrupt the blessing already under way.
        // "second blessing" is missing because onePerPriority refused it while the first one
        // waited.
        Assert.Equal(["reward", "blessing", "late"], log);

        home.IsEnabled = false;
        HomeJobSystem.AddJob(() => log.Add("waits"), HomeJobPriority.Last);
        host.Step();
        home.IsEnabled = true;
        host.Step();
        Assert.Equal("waits", log[^1]);

        IEnumerator Slow(string name)
        {
            yield return null;
            log.Add(name);
        }
    }

    [Fact]
    public void WhatWaitedForOnePlayerIsNotShownToTheNext()
    {
        using var host = new Host();
        new SceneObject("Ui").Add<UIResourcesLoader>();
        HomeJobSystem.AddJob(() => { }, HomeJobPriority.ShowRewards);
        new SplashController().ShowLoginPopup();
        Assert.False(HomeJobSystem.AnyJobWith(HomeJobPriority.ShowRewards));
    }
}
