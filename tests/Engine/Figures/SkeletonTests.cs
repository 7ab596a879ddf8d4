/*
 * Plays a small figure with two jointed bones and checks where they stand, which events are told
 * and what is drawn. Read turns the JSON into skeleton data with one painted texture; a Skeleton
 * holds the pose, an AnimationState the tracks and their queues. Step carries time through both in
 * a fixed order, and world places are read after UpdateWorld has run.
 */
using System;
using System.Collections.Generic;
using Brelvane.MobuMixer;
using Engine;
using Engine.Figures;
using Newtonsoft.Json.Linq;
using SkiaSharp;
using Xunit;

namespace Mobu.Tests;

public sealed class SkeletonTests
{
    /// <summary>
    /// At rest the arm starts at (10, 0) and the hand at its end, (20, 0). Turn lasts one second
    /// with its event half way, grow half a second, swap one second; the numbers expected in the
    /// tests rest on this.
    /// </summary>
    private const string Figure = """
        {"bones":[{"name":"root"},{"name":"arm","parent":"root","x":10,"length":10},{"name":"hand","parent":"arm","x":10,"length":10},{"name":"goal","parent":"root","x":10,"y":14}],
         "slots":[{"name":"a","bone":"arm","attachment":"a"},{"name":"b","bone":"hand","attachment":"b"},{"name":"c","bone":"root"}],
         "skins":[{"name":"default","attachments":{"a":{"a":{"width":10,"height":10}},"b":{"b":{"width":4,"height":4},"other":{"path":"b","width":4,"height":4}}}}],
         "events":{"hit":{}},
         "animations":{
          "turn":{"bones":{"arm":{"rotate":[{"angle":0},{"time":1,"angle":90}]}},"events":[{"time":0.5,"name":"hit"}]},
          "grow":{"bones":{"arm":{"scale":[{"x":2,"y":2},{"time":0.5,"x":2,"y":2}]}}},
          "swap":{"slots":{"b":{"attachment":[{"name":"other"},{"time":1,"name":null}]}},"drawOrder":[{"time":0,"offsets":[{"slot":"a","offset":1}]}]}}}
        """;

    [Fact]
    public void BonesFollowTheirParentsAndTheAnimation()
    {
        var skeleton = new Skeleton(Read());
        var state = new AnimationState(skeleton.Data);
        state.SetAnimation(0, "turn", false);
        state.SetAnimation(1, "grow", true);
        Step(state, skeleton, .5f);
        var hand = skeleton.FindBone("hand")!;
        // Half way round at twice the length.
        Assert.Equal(10 + 20 * MathF.Cos(MathF.PI / 4), hand.WorldX, 3);
        Assert.Equal(20 * MathF.Sin(MathF.PI / 4), hand.WorldY, 3);

        // Fades the scale out over one second: half way it is 1.5, and with the arm now upright
        // the hand is at 10 * 1.5 = 15. After the other half the scale is 1 and the track is
        // empty.
        state.SetEmptyAnimation(1, 1);
        Step(state, skeleton, .5f);
        Assert.Equal(15, hand.WorldY, 3);
        Step(state, skeleton, .5f);
        Assert.Equal((10, 10), (MathF.Round(hand.WorldX, 3), MathF.Round(hand.WorldY, 3)));
        Assert.Null(state.GetCurrent(1));
    }

    [Fact]
    public void QueuedAnimationsFollowInOrderAndTellOfThemselves()
    {
        var skeleton = new Skeleton(Read());
        var state = new AnimationState(skeleton.Data);
        var log = new List<string>();
        state.Started += e => log.Add("start " + e.Animation?.Name);
        state.EventHappened += (_, e) => log.Add(e.Name);
        state.SetAnimation(0, "turn", false).Completed += e => log.Add("end " + e.Animation!.Name);
        state.AddAnimation(0, "grow", true);
        state.AddAnimation(0, "swap", false);
        Step(state, skeleton, .6f);
        Step(state, skeleton, .6f);
        Assert.Equal(["start turn", "hit", "end turn", "start grow"], log);
        // 1.2 seconds in all, less the 1 of the first animation: the rest goes into the next.
        Assert.Equal(.2f, state.GetCurrent(0)!.TrackTime, 3);
        Step(state, skeleton, .4f);
        // The looping animation came to .6, past its length of .5, so the queued one has begun and
        // its keys at 0 hold: another attachment, and slot a one place later in the order.
        Assert.Equal("start swap", log[^1]);
        Assert.Equal("other", skeleton.FindSlot("b")!.Attachment!.Name);
        Assert.Equal([1, 0, 2], skeleton.DrawOrder.ToArray());

        state.SetAnimation(0, "grow", true);
        Step(state, skeleton, .1f);
        // This animation says nothing of the slot, so the attachment of the rest pose is back.
        Assert.Equal("b", skeleton.FindSlot("b")!.Attachment!.Name);

        // What is chosen at the end of an animation goes before what was queued.
        state.SetAnimation(0, "turn", false).Completed += _ => state.SetAnimation(0, "swap", false);
        state.AddAnimation(0, "grow", true);
        Step(state, skeleton, 1.1f);
        Assert.Equal("swap", state.GetCurrent(0)!.Animation!.Name);
    }

    [Fact]
    public void TwoBonesReachForTheirTarget()
    {
        var data = Read();
        data.IkConstraints.Add(new("reach") { Target = data.FindBone("goal")! });
        data.IkConstraints[0].Bones.AddRange([data.FindBone("arm")!, data.FindBone("hand")!]);
        var skeleton = new Skeleton(data);
        skeleton.UpdateWorld();
        // The goal is 14 from the arm's start and the two bones reach 20, so the tip, 10 along the
        // hand, can meet it.
        var tip = System.Numerics.Vector2.Transform(new(10, 0), skeleton.FindBone("hand")!.World);
        Assert.Equal((10, 14), (MathF.Round(tip.X, 2), MathF.Round(tip.Y, 2)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void DrawsUprightAndFindsItsBounds(bool isOneOfMany)
    {
        using var host = new Host(1280, 720);
        var canvas = new SceneObject("canvas").Add<Canvas>().Owner;
        var graphic = new SceneObject("figure", canvas).Add<SkeletonGraphic>();
        graphic.SkeletonDataAsset = new("test", Read());
        graphic.IsOneOfMany = isOneOfMany;
        graphic.Transform.LocalPosition = new(50, 0, 0);
        host.Step();
        graphic.Transform.LocalPosition = default;
        host.Step();
        var bounds = graphic.GetBounds();
        // The arm's 10 x 10 picture around (10, 0) spans 5 to 15, and the hand's 4 x 4 around (20,
        // 0) reaches 22: 17 wide, and 10 high from -5.
        Assert.Equal((5, -5, 17, 10), (MathF.Round(bounds.X, 3), bounds.Y, bounds.Width, bounds.Height));
        using var picture = SKBitmap.FromImage(host.Snapshot());
        // The upper half of the picture is red, the lower half blue.
        Assert.Equal(SKColors.Red, picture.GetPixel(640 + 10, 360 - 3));
        Assert.Equal(SKColors.Blue, picture.GetPixel(640 + 10, 360 + 3));
    }

    [Fact]
    public void ShrinksItsPicturesToItsSizeOnScreen()
    {
        var painted = new List<int>();
        using var surface = SKSurface.Create(new SKImageInfo(10, 10));
        var texture = new FigureTexture(shrink =>
        {
            painted.Add(shrink);
            return surface.Snapshot();
        });
        var record = SampleJSONLoader.LoadSampleSkeletonData(JObject.Parse(Figure));
        // As large on screen: one is read small, the other made small by its object.
        foreach (var (read, shown) in new[] { (.1f, 1f), (1f, .1f), (.01f, 100f) })
        {
            using var host = new Host(1280, 720);
            var graphic = new SceneObject("figure", new SceneObject("canvas").Add<Canvas>().Owner).Add<SkeletonGraphic>();
            graphic.SkeletonDataAsset = new("test", new SkeletonReader((_, _) => new(texture, new(0, 0, 10, 10))) { Scale = read }.Read(record, true));
            graphic.Transform.LocalScale = new(shown);
            host.Step();
        }
        // Both tenths, .1 * 1 and 1 * .1, use the same small picture, painted once though the
        // hosts differ; .01 * 100 is full size and needs its own.
        Assert.Equal([8, 1], painted);
    }

    /// <summary>
    /// Time moves first, then the pose is begun anew and the tracks write into it. UpdateWorld
    /// comes last, as it works out the world places from what they wrote.
    /// </summary>
    private static void Step(AnimationState state, Skeleton skeleton, float seconds)
    {
        state.Update(seconds);
        skeleton.BeginPose();
        state.Apply(skeleton);
        skeleton.UpdateWorld();
    }

    /// <summary>
    /// Makes new data on each call, so a test may add constraints to it without touching another.
    /// Attachments get the same picture whatever their name, red above and blue below, which tells
    /// whether it is drawn upright.
    /// </summary>
    private static SkeletonData Read()
    {
        using var surface = SKSurface.Create(new SKImageInfo(10, 10));
        surface.Canvas.Clear(SKColors.Blue);
        surface.Canvas.DrawRect(0, 0, 10, 5, new SKPaint { Color = SKColors.Red });
        var texture = new FigureTexture(surface.Snapshot());
        var record = SampleJSONLoader.LoadSampleSkeletonData(JObject.Parse(Figure));
        return new SkeletonReader((_, _) => new(texture, new(0, 0, 10, 10))).Read(record, true);
    }
}
