/*
 * Steps the host on the calling thread until a condition holds, so that work spread over frames
 * can finish, and fails the test after about sixty seconds.
 */
using System;
using System.Diagnostics;
using System.Threading;
using System.Threading.Tasks;
using Engine;

namespace Mobu.Tests;

/// <summary>Lets the game run while a test waits.</summary>
public static class Frames
{
    public static void RunUntil(Host host, Func<bool> condition, double step = 1 / 60.0)
    {
        for (var time = Stopwatch.StartNew(); time.Elapsed.TotalSeconds < 60 && !condition();)
        {
            host.Step(step);
            Thread.Sleep(2);
        }
        Xunit.Assert.True(condition(), "It never came about.");
    }

    public static T Await<T>(Host host, Task<T> task)
    {
        RunUntil(host, () => task.IsCompleted);
        // Throws the task's own exception, where Result would wrap it in an AggregateException.
        return task.GetAwaiter().GetResult();
    }
}
