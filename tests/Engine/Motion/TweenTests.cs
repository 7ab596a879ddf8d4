/*
 * Checks the easing curves, and tweens alone, side by side and in sequences. Tests start tweens on
 * a transform, move time on with Steps, and read the transform or a log written by callbacks.
 * Nothing moves between steps, so the expected values follow from the sum of the step times.
 */
using System.Collections.Generic;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class TweenTests
{
    [Fact]
    public void EveryEaseStartsAndEndsWhereItShould()
    {
        foreach (var ease in System.Enum.GetValues<Ease>())
        {
            Assert.Equal(0, Easing.Apply(ease, 0), 3);
            Assert.Equal(1, Easing.Apply(ease, 1), 3);
        }
        // OutQuad at half time is 1 - .5 * .5 = .75, and OutBack goes past its goal before it
        // comes back.
        Assert.Equal(.75f, Easing.Apply(Ease.OutQuad, .5f), 4);
        Assert.True(Easing.Apply(Ease.OutBack, .7f) > 1);
    }

    [Fact]
    public void SeveralCanMoveTheSameThing()
    {
        using var host = new Host();
        var it = new SceneObject("it").Transform;
        // Moves by an amount have to add up: were one to write a whole position, it would undo
        // what the other did on its axis.
        it.TweenLocalBy(new(10, 0, 0), .5).SetEase(Ease.Linear);
        it.TweenLocalBy(new(0, 4, 0), .25).SetLoops(2, LoopKind.Yoyo);
        it.PunchScale(new(.4f), .5);
        // 15 steps are .25 seconds, half of the linear move. After 35 the yoyo and the punch are
        // back where they began.
        Steps(host, 15);
        Assert.Equal(5, it.LocalPosition.X, 2);
        Steps(host, 20);
        Assert.Equal(10, it.LocalPosition.X, 3);
        Assert.Equal(0, it.LocalPosition.Y, 3);
        Assert.Equal(1, it.LocalScale.X, 3);
    }

    [Fact]
    public void EndsAsAskedAndWithItsOwner()
    {
        using var host = new Host();
        var log = new List<string>();
        var a = new SceneObject("a").Transform;
        a.TweenLocalX(100, 1).OnComplete(() => log.Add("a"));
        Steps(host, 5);
        // Kill returns how many it ended. With complete it also jumps to the goal and calls
        // OnComplete, here after a twelfth of the time.
        Assert.Equal(1, Tweens.Kill(a, complete: true));
        Assert.Equal((100f, "a"), (a.LocalPosition.X, string.Join(" ", log)));

        var waiting = a.TweenLocalX(0, 1).OnComplete(() => log.Add("never"));
        Steps(host, 5);
        a.Owner.DestroyNow();
        host.Step();
        Assert.False(waiting.IsActive);
        // A tween that dies with its owner ends its Completion, so awaiting code goes on, but
        // OnComplete is not called.
        Assert.True(waiting.Completion.IsCompleted);
        Assert.Equal(["a"], log);
    }

    [Fact]
    public void OneThatFailsStopsNoOther()
    {
        using var host = new Host();
        var it = new SceneObject("it").Transform;
        // The setter throws during a step. That must end this tween alone and not reach the caller
        // of Step.
        var broken = Tweens.To(static () => 0f, static (float _) => throw new System.InvalidOperationException("Its target is gone."), 1, 1);
        it.TweenLocalX(100, .1);
        Steps(host, 10);
        Assert.Equal((false, 100f), (broken.IsActive, it.LocalPosition.X));
    }

    [Fact]
    public void SequencesKeepTheirOrderAlsoInLongFramesAndLoops()
    {
        using var host = new Host();
        var log = new List<string>();
        var it = new SceneObject("it").Transform;
        // One round lasts .5 seconds: there and its call at .2, a wait until .3, back and its call
        // at .5.
        Tweens.Sequence(it)
            .Append(it.TweenLocalX(10, .2)).Join(it.TweenScale(2, .1)).Call(() => log.Add("there"))
            .Wait(.1)
            .Append(it.TweenLocalX(0, .2)).Call(() => log.Add("back"))
            .SetLoops(2).OnComplete(() => log.Add("end"));
        Steps(host, 1, .3);
        Assert.Equal(10, it.LocalPosition.X, 3);
        Assert.Equal(2, it.LocalScale.X, 3);
        Steps(host, 1, .3);
        Assert.Equal(["there", "back"], log);
        // At .6 the second round is .1 into its first move of .2, so X is 10 * .75; the division
        // gives the 10 back.
        Assert.Equal(10, it.LocalPosition.X / Easing.Apply(Ease.OutQuad, .5f), 1);
        Steps(host, 5, .3);
        Assert.Equal(["there", "back", "there", "back", "end"], log);
        Assert.Equal(0, it.LocalPosition.X, 3);
    }

    [Fact]
    public void TurnsTheShortWayOrAllTheWayRound()
    {
        using var host = new Host();
        var it = new SceneObject("it").Transform;
        it.LocalEuler = new(0, 0, 350);
        it.TweenRotation(new(0, 0, 10), .2).SetEase(Ease.Linear);
        Steps(host, 6);
        // Halfway from 350 to 10 the short way is 0, which can read as just under 360. The long
        // way would be at 180.
        Assert.True(it.LocalEuler.Z is < 1 or > 359);
        Steps(host, 12);
        it.TweenRotationBy(new(0, 0, 720), 1).SetEase(Ease.Linear);
        Steps(host, 15);
        // A quarter of 720 is 180, added to the 10 where the first turn ended.
        Assert.Equal(190, it.LocalEuler.Z, 0);
    }

    private static void Steps(Host host, int count, double seconds = 1 / 60.0)
    {
        for (int i = 0; i < count; i++)
        {
            host.Step(seconds);
        }
    }
}
