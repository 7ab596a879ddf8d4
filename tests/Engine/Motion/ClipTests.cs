/*
 * Checks that a ClipPlayer moves its object along a curve, calls methods by their names on the
 * way, and tells when clips begin and end. Fighter writes its calls and both events into one list,
 * so their order can be compared. Take returns that list and empties it, so a check sees only what
 * came since the last one.
 */
using System;
using System.Collections.Generic;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class ClipTests
{
    public sealed class Fighter : Component
    {
        public List<string> Heard { get; } = [];

        public void OnStart() => Heard.Add("start");

        /// <summary>
        /// The clip holds the argument as text, and it arrives as the number this parameter asks
        /// for.
        /// </summary>
        public void OnThrow(float seconds) => Heard.Add(FormattableString.Invariant($"throw {seconds}"));

        public void OnBack(string text) => Heard.Add(text);
    }

    [Fact]
    public void CallsMethodsOnItsWay()
    {
        using var host = new Host();
        var it = new SceneObject("it");
        var fighter = it.Add<Fighter>();
        var player = it.Add<ClipPlayer>();
        player.Clips =
        [
            new()
            {
                Name = "attack",
                Tracks = [new() { Property = MotionProperty.X, Curve = Curve.Linear(0, 0, 1, 10) }],
                Calls = [new() { Method = "OnStart" }, new() { Time = .5f, Method = "OnThrow", Argument = "0.25" }, new() { Time = 1.2f, Method = "OnBack", Argument = "back" }],
            },
            new() { Name = "round", Loop = true, Calls = [new() { Time = .2f, Method = "OnStart" }, new() { Time = .4f, Method = "Nobody" }] },
        ];
        player.Began.Add(name => fighter.Heard.Add("began " + name));
        player.Ended.Add(name => fighter.Heard.Add("ended " + name));

        player.Play("attack");
        host.Step(.3);
        Assert.Equal(3, it.Transform.AnchoredPosition.X, 3);
        Assert.Equal(["began attack", "start"], Take());
        for (int i = 0; i < 4; i++)
        {
            host.Step(.3);
        }
        // The curve ends at 1, but the call at 1.2 is still made, and the clip ends only after it.
        Assert.Equal(["throw 0.25", "back", "ended attack"], Take());
        Assert.False(player.IsPlaying);

        // Beginning at .5 leaves out the call at .5 itself, although a clip begun at 0 makes its
        // call at 0.
        player.Play("attack", speed: 2, from: .5f);
        host.Step(.1);
        player.Play("round");
        for (int i = 0; i < 8; i++)
        {
            host.Step(.1);
        }
        // Playing another clip ends the first. The round is .4 long by its last call, so .8
        // seconds pass OnStart at .2 and .6; the unknown method does no harm.
        Assert.Equal(["began attack", "ended attack", "began round", "start", "start"], Take());

        string[] Take()
        {
            string[] heard = [.. fighter.Heard];
            fighter.Heard.Clear();
            return heard;
        }
    }
}
