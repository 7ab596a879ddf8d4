/*
 * Checks small pieces of stage logic: reading growth stages from gene text, picking bits out of a
 * big number, undoing mirrored parents, swapping spawn places from side to side, and cycling the
 * weather. The tests share no state. Only the weather test needs a Host, because it lives on
 * simulated time.
 */
#nullable disable
using System;
using System.Linq;
using System.Numerics;
using Brelvane.MobuMixer;
using Engine;
using Xunit;

namespace Mobu.Tests.Look;

public class StageTests
{
    [Fact]
    public void AStarterKnowsHowFarItHasGrown()
    {
        var body = new MobuBodyStructure();
        body.parts[MobuPartType.tail] = new() { stage = 6 };
        var positions = new GeneBitPosition();
        // Without a level position for Horn the parser leaves that part out, so five stages remain
        // and the tail's 6 comes last.
        positions.partLevels.Remove(PartType.Horn);
        string genes = GeneText.Encode(body, bodyStage: 5);

        // The same genes come whole, without their first two characters, and without leading
        // zeros; the bit positions must not shift when the text gets shorter.
        foreach (string text in new[] { genes, genes[2..], genes[2..].TrimStart('0') })
        {
            var stages = StarterStageParser.Parse(text, positions);
            Assert.Equal(5, stages.bodyStage);
            Assert.Equal([0, 0, 0, 0, 6], stages.partStages.Values);
        }
        Assert.DoesNotContain(PartType.Horn, StarterStageParser.Parse(genes, positions).partStages.Keys);
    }

    [Fact]
    public void BitsAreCountedFromTheLeft()
    {
        // The number has its top bit and its last three bits (101) set. Bit 0 is the leftmost, so
        // GetInt(0, 1) gives 1 and GetInt(509, 3) gives 5, while three bits from 510 would run
        // past 512.
        var reader = new BitReader(new BigInteger(5) + (BigInteger.One << 511), 512);
        Assert.Equal((1, 5), (reader.GetInt(0, 1), reader.GetInt(509, 3)));
        Assert.Contains("out of bound", Assert.Throws<ArgumentException>(() => reader.GetInt(510, 3)).Message);
        Assert.Contains("bigger than int", Assert.Throws<ArgumentException>(() => reader.GetInt(0, 33)).Message);
    }

    [Fact]
    public void FiguresStayReadableBelowMirroredOnes()
    {
        var outer = new SceneObject("outer");
        var inner = new SceneObject("inner", outer);
        var figure = new SceneObject("figure", inner);
        outer.Transform.LocalScale = new(-1, 1, 1);
        figure.Transform.LocalScale = new(2, 3, 1);
        figure.Add<AlwaysFlipRight>().Refresh();
        Assert.Equal(new Vector3(-2, 3, 1), figure.Transform.LocalScale);
        // A second mirror cancels the first (-1 * -1 = 1), so Refresh has to turn the figure's X
        // from -2 back to 2.
        inner.Transform.LocalScale = new(-1, 1, 1);
        figure.Get<AlwaysFlipRight>().Refresh();
        Assert.Equal(new Vector3(2, 3, 1), figure.Transform.LocalScale);
        outer.Destroy();
    }

    [Fact]
    public void EveryPlaceHasItsMirrorImage()
    {
        SpawnPointGenenerator.Init();
        // Within a column the order of the places stays, so only whole columns change sides.
        Assert.Equal([9, 7, 8, 4, 5, 6, 2, 3, 1, 10], Enumerable.Range(1, 10).Select(SpawnPointGenenerator.LeftToRight));
        // Places count from 1 and coords from 0. Place 1 goes to 9, so coords[8] must be coords[0]
        // with X negated. Place 10 maps to itself and is not compared.
        Assert.All(Enumerable.Range(1, 9), place => Assert.Equal(SpawnPointGenenerator.coords[place - 1] with { X = -SpawnPointGenenerator.coords[place - 1].X },
            SpawnPointGenenerator.coords[SpawnPointGenenerator.LeftToRight(place) - 1]));
    }

    [Fact]
    public void WeatherRunsAndRests()
    {
        using var host = new Host();
        var weather = new SceneObject("Weather").Add<ParticleRandomizer>();
        weather.runners = [.. Enumerable.Range(0, 2).Select(_ => new ParticleRandomizer.ItemRunner { particleSystem = new SceneObject("Rain").Add<ParticleSystem>() })];
        void Run(double seconds)
        {
            for (double time = 0; time < seconds; time += 0.1)
            {
                host.Step(0.1);
            }
        }
        (bool, bool) Running() => (weather.runners[0].particleSystem.Loop, weather.runners[1].particleSystem.Loop);

        // The runs add up, so the looks are taken at about 4, 10, 18 and 32 simulated seconds.
        Run(4);
        Assert.Equal((true, false), Running());
        Run(6);
        Assert.Equal((true, true), Running());
        Run(8);
        Assert.Equal((false, false), Running());
        Run(14);
        Assert.Equal((true, false), Running());
    }
}
