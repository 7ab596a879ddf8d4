/*
 * Checks what spreads work over frames or tells others about it: job trees, the Runner's scheduled
 * and main-thread calls, signals, listeners tied to an owner, and singletons that outlive scenes.
 * A test makes a Host, sets work going and calls Step for each frame, and a log or a counter then
 * shows what ran and in which order. The Runner and SignalHub are reached through static calls, so
 * tests take off the lasting listeners and actions they have added.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using Core;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class JobTests
{
    /// <summary>
    /// Waits the given number of frames and reports progress after each; with 0 frames it ends
    /// inside Start.
    /// </summary>
    private sealed class Slow(int frames, float weight = 1) : CoroutineJob
    {
        public override float Weight => weight;

        protected override IEnumerator ExecuteCoroutine()
        {
            for (var i = 1; i <= frames; i++)
            {
                yield return null;
                Progress = i / (float)frames;
            }
        }
    }

    [Fact]
    public void ATreeOfJobsDrivesItsBar()
    {
        using var host = new Host();
        Core.Runner.InitRunner();
        var log = new List<string>();
        var bar = new List<float>();
        var tree = new SequenceJobs(
            new LambdaJob(() => log.Add("first")),
            new ParallelJobs(new Slow(2, 3), new LambdaJob(() => log.Add("beside"))),
            new LambdaJob(() => log.Add("last")));
        tree.OnProgressed += (_, progress) => bar.Add(progress);
        tree.Start();
        Assert.Equal(["first", "beside"], log);
        // The weights make 1 + (3 + 1) + 1 = 6. Start runs as far as it can without waiting, so
        // two lambdas are done, 2 of 6. One frame later half of the slow job's 3 is added, which
        // makes 3.5 of 6.
        Assert.Equal(2 / 6f, bar[^1], 4);
        host.Step();
        Assert.Equal(3.5f / 6, bar[^1], 4);
        for (var i = 0; i < 3; i++)
        {
            host.Step();
        }
        Assert.Equal((JobState.Completed, 1f, "last"), (tree.State, tree.Progress, log[^1]));
        // The values are already in order, so the bar never ran backwards.
        Assert.Equal(bar.Order(), bar);
    }

    [Fact]
    public void AJobThatFailsHoldsItsTreeAndFaultsWhoWaitsForItsStart()
    {
        using var host = new Host();
        Action fail = () => throw new InvalidOperationException("on purpose");
        var tree = new SequenceJobs("Tree", new Slow(0), new LambdaJob(fail), new Slow(0));
        var debug = new JobGroupDebugInfo(tree);
        tree.Start();
        host.Step();
        // The failure does not come out of Start or Step. The tree stays Running, and the job
        // behind the failed one is never begun and stays Idle.
        Assert.Equal(JobState.Running, tree.State);
        Assert.Equal(
            "[Tree] States:\nTree: <color=#e67e22>Running</color>\n____Slow: <color=#27ae60>Completed</color>",
            string.Join('\n', debug.GetStates().Split('\n')[..3]));
        Assert.EndsWith("____Slow: <color=#f1c40f>Idle</color>", debug.GetStates());
        // StartAsync hands the failure to its caller in the task. A job without an action simply
        // completes.
        Assert.True(new LambdaJob(fail).StartAsync().IsFaulted);
        Assert.True(new LambdaJob(null).StartAsync().IsCompletedSuccessfully);
    }

    [Fact]
    public void ScheduledActionsRunInEveryFrameWhateverTheirNeighboursDo()
    {
        using var host = new Host();
        Core.Runner.InitRunner();
        var log = new List<string>();
        // The delegates are kept in variables because unscheduling needs the same ones that were
        // scheduled.
        Action late = () => log.Add("late");
        Action failing = () => throw new InvalidOperationException("on purpose");
        Action update = () => log.Add("update");
        // Declared before it is set, so that the lambda can name itself.
        Action? once = null;
        once = () =>
        {
            // Changes the scheduled updates while they are being run. The new one must wait for
            // the next frame, and the present frame must go on undisturbed.
            Core.Runner.UnscheduleUpdate(once!);
            Core.Runner.ScheduleUpdate(update);
            Core.Runner.CallOnMainThread(() => Core.Runner.CallOnMainThread(() => log.Add("end")));
        };
        Core.Runner.ScheduleLateUpdate(late);
        Core.Runner.ScheduleUpdate(failing);
        Core.Runner.ScheduleUpdate(once);
        host.Step();
        host.Step();
        Core.Runner.UnscheduleLateUpdate(late);
        Core.Runner.UnscheduleUpdate(failing);
        Core.Runner.UnscheduleUpdate(update);
        host.Step();
        // The first late belongs to the first frame, so once ran although failing threw before it.
        // The update and the second late belong to the second frame, and the third adds nothing.
        Assert.Equal(["late", "end", "update", "late"], log);
    }

    [Fact]
    public void CallsFromOtherThreadsRunOnceEachOnTheMainThread()
    {
        using var host = new Host();
        // Touched on this thread before the others start, so that none of them is the first to do
        // so.
        _ = Runner.runner;
        var main = Environment.CurrentManagedThreadId;
        var calls = new List<int>();
        var wrongThread = false;
        var threads = Enumerable.Range(0, 4).Select(t => new Thread(() =>
        {
            for (var i = 0; i < 1000; i++)
            {
                // Each round needs its own variable, because the call runs later, when i has moved
                // on. Thread 2 at i = 5 gives 2005, so the numbers run from 0 to 3999 without
                // repeats.
                var number = t * 1000 + i;
                Runner.CallOnMainThread(() =>
                {
                    wrongThread |= Environment.CurrentManagedThreadId != main;
                    // The list has no lock and relies on these calls staying on the main thread.
                    calls.Add(number);
                });
            }
        })).ToList();
        threads.ForEach(thread => thread.Start());
        while (threads.Any(thread => thread.IsAlive))
        {
            host.Step();
        }
        // A call that waits for a thread which leaves one too must not stop both.
        var both = false;
        Runner.CallOnMainThread(() =>
        {
            var other = new Thread(() => Runner.CallOnMainThread(() => { }));
            other.Start();
            // If the queue were locked while its calls run, the other thread could not leave its
            // own, and Join would give false after five seconds.
            both = other.Join(TimeSpan.FromSeconds(5));
        });
        // Also runs what the threads left after the last step of the loop.
        host.Step();
        Assert.True(both);
        Assert.False(wrongThread);
        Assert.Equal(Enumerable.Range(0, 4000), calls.Order());
    }

    private sealed record Ping(int Number);

    [Fact]
    public void SignalsReachTheLastListenerFirstAndAFrameAsOneList()
    {
        using var host = new Host();
        Core.Runner.InitRunner();
        var log = new List<string>();
        Action<Ping> first = ping => log.Add("first " + ping.Number);
        Action<Ping> failing = _ => throw new InvalidOperationException("on purpose");
        Action<List<Ping>> batched = pings => log.Add(string.Join("+", pings.Select(ping => ping.Number)));
        SignalHub.Bind(first);
        SignalHub.Bind(failing);
        SignalHub.BindOnce<Ping>(ping => log.Add("once " + ping.Number));
        SignalHub.BindIndirect(batched);
        for (var i = 1; i <= 3; i++)
        {
            SignalHub.Emit(new Ping(i));
        }
        host.Step();
        host.Step();
        // The last bound hears first, so once comes before first, and failing, bound between them,
        // stops nobody. The batched listener gets three signals as one list, and the second frame
        // does not repeat it.
        Assert.Equal(["once 1", "first 1", "first 2", "first 3", "1+2+3"], log);
        // The listener from BindOnce needs no unbinding, as it went after its first signal.
        SignalHub.UnBind(first);
        SignalHub.UnBind(failing);
        SignalHub.UnBind(batched);
        SignalHub.Emit(new Ping(4));
        host.Step();
        Assert.Equal(5, log.Count);
    }

    private sealed class Hearer : Component;

    /// <summary>Also when the owner was never active, and when the whole scene goes.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void ListeningEndsWithItsOwner(bool isActive, bool sceneGoes)
    {
        var heard = 0;
        var clicks = new Listeners();
        // Without using, because one case disposes the host before the second Tell. That host is
        // then disposed again at the end, which must do no harm.
        var host = new Host();
        var thing = new SceneObject("Thing") { Active = isActive };
        var owner = thing.Add<Hearer>();
        SignalHub.On<Ping>(owner, _ => heard++);
        GameServerAPI.On<UserItemsData>(owner, (_, _) => heard++);
        clicks.Add(owner, () => heard++);
        Tell();
        // One from each of three sources, heard within Tell itself, before any frame has run.
        Assert.Equal(3, heard);
        if (sceneGoes)
        {
            host.Dispose();
        }
        else
        {
            thing.DestroyNow();
        }
        Tell();
        host.Dispose();
        // A count of 0 shows that the click listener was removed and not just passed over.
        Assert.Equal((3, 0), (heard, clicks.Count));

        void Tell()
        {
            SignalHub.Emit(new Ping(1));
            GameServerAPI.DispatchStateChanged(new UserItemsData());
            clicks.Invoke();
        }
    }

    [MobuCore.Singleton.VessaSingleton(MobuCore.Singleton.VessaSingletonAttribute.Type.CreateOnNewScenode, false, "", false, "Splash")]
    public sealed class Manager : MobuCore.Singleton.VessaSingleton<Manager>
    {
        /// <summary>
        /// Static, so it outlives the managers and has to be set to 0 before counting.
        /// </summary>
        public static int Made;

        protected override void InitManager() => Made++;
    }

    [Fact]
    public void ManagersOutliveScenesUntilOneStartsThemAnew()
    {
        using var host = new Host();
        Manager.Made = 0;
        var manager = Manager.instance;
        Change("Home");
        Assert.Same(manager, Manager.instance);
        Change("Splash");
        // Asked before instance is read, since reading it makes a new manager.
        Assert.False(Manager.InstanceExists);
        Assert.NotSame(manager, Manager.instance);
        Assert.Equal(("Manager Singleton", 2), (Manager.instance.Owner.Name, Manager.Made));

        // A copy removes itself, and leaves the instance its ear for scenes.
        var copy = new SceneObject("copy").Add<Manager>();
        host.Step();
        Assert.True(copy.IsDestroyed);
        Change("Splash");
        Assert.False(Manager.InstanceExists);

        void Change(string scene)
        {
            Scenes.Load(scene);
            host.Step();
            host.Step();
        }
    }
}
