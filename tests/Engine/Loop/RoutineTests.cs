/*
 * Checks when routines go on, how they end, and that async code keeps to the frames of the host.
 * Routines add words to a shared log, and the tests compare its order after a known number of
 * steps. The test runner makes a new object for each test, so the log begins empty.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Threading.Tasks;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class RoutineTests
{
    private readonly List<string> log = [];

    [Fact]
    public void NestedRoutinesThatEndAtOnceCostNoFrame()
    {
        using var host = new Host();
        Routines.Run(Outer());
        // No step has run yet: Run goes on at once up to the first real wait, through both ways of
        // nesting.
        Assert.Equal(["inner", "inner", "waits"], log);
        host.Step();
        Assert.Equal("after frame", log[^1]);

        IEnumerator Outer()
        {
            yield return Inner();
            yield return Routines.Run(Inner());
            log.Add("waits");
            yield return null;
            log.Add("after frame");
        }

        IEnumerator Inner()
        {
            log.Add("inner");
            yield break;
        }
    }

    [Fact]
    public void WaitsKeepTheirOwnTime()
    {
        using var host = new Host();
        Routines.Run(After("scaled", new WaitSeconds(1)));
        Routines.Run(After("real", new WaitRealSeconds(1)));
        Routines.Run(After("end", EndOfFrame.Wait));
        host.Step();
        Assert.Equal(["end"], log);
        Time.Scale = 0;
        // 70 steps at sixty a second are 1.17 seconds of real time, while a scale of 0 holds the
        // scaled wait still.
        for (int i = 0; i < 70; i++)
        {
            host.Step();
        }
        Assert.Equal(["end", "real"], log);
        Time.Scale = 4;
        // 16 steps at four times the speed are 1.07 scaled seconds.
        for (int i = 0; i < 16; i++)
        {
            host.Step();
        }
        Assert.Equal(["end", "real", "scaled"], log);
    }

    [Fact]
    public void EndsWithItsOwnerOrItsFailureAlone()
    {
        using var host = new Host();
        var owner = new SceneObject("owner").Add<Recorder>();
        var dies = owner.Run(After("never", null));
        var fails = Routines.Run(Fail());
        var lives = Routines.Run(After("lives", null));
        owner.Owner.Active = false;
        // Switching the owner off ends its routine right there, before a step.
        Assert.True(dies.IsDone);
        host.Step();
        // A routine that throws also counts as done, and its Completion ends, so nobody waits for
        // it forever.
        Assert.True(fails.IsDone && lives.IsDone && fails.Completion.IsCompleted);
        Assert.Equal(["lives"], log);

        static IEnumerator Fail()
        {
            yield return null;
            throw new InvalidOperationException("on purpose");
        }
    }

    [Fact]
    public void AsyncLoopsRunOneRoundAFrame()
    {
        using var host = new Host();
        int rounds = 0;
        _ = Loop();
        for (int i = 0; i < 5; i++)
        {
            host.Step();
        }
        // The first round runs inside the call of Loop, then one in each of the 5 steps. A round
        // queued during a step has to wait for the next, or the step would not end.
        Assert.Equal(6, rounds);

        async Task Loop()
        {
            while (true)
            {
                rounds++;
                await Task.Yield();
            }
        }
    }

    private IEnumerator After(string name, object? wait)
    {
        yield return wait;
        log.Add(name);
    }
}
