using System.Linq;
using Engine;
using Mobu.Simulation;
using Mobu.Tests.Net;
using Xunit;

namespace Mobu.Tests.DevTools;

public sealed class SimulationTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void Cards_are_tried_out_in_a_battle_and_their_results_are_written_down()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        TestCases.Save(
        [
            new() { abilityId = "bird-mouth-10", partType = PartType.Mouth },
            new() { abilityId = "aquatic-tail-04", partType = PartType.Tail, results = [1] },
        ]);
        var scene = new SceneObject("Simulation");
        scene.Add<TestCaseRunner>();
        scene.Add<SimulationScene>().RunAllCases();
        Frames.RunUntil(client.Host, () => TestCases.Load().TrueForAll(test => test.results.Count > 0));
        Assert.Equal([1, 1], TestCases.Load().Select(test => test.results.Single()));
    }
}
