/*
 * Runs saved card test cases as battles through SimulationScene and reads their outcome back from
 * TestCases. One scene goes through three rounds, each begun by setting its step and calling
 * RunAllCases: the first fills in missing results, the second adds another result to each case,
 * and the third is left during its preparation. Results and the player's state arrive over many
 * frames, so each round is followed by a wait.
 */
using System.Collections;
using System.Linq;
using Engine;
using Mobu.Simulation;
using Mobu.Tests.Net;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Mobu.Tests.DevTools;

public sealed class SimulationTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Theory]
    [InlineData(RunMode.AllFastest, false)]
    [InlineData(RunMode.OneFailedPart, true)]
    public void Cards_are_tried_out_in_a_battle_and_their_results_are_written_down(RunMode mode, bool hasRunes)
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        TestCases.Save(
        [
            new() { abilityId = "bird-mouth-10", partType = PartType.Mouth },
            new() { abilityId = "aquatic-tail-04", partType = PartType.Tail, results = [1] },
        ]);
        new SceneObject("Simulation").Add<TestCaseRunner>();
        var scene = Scenes.Find<TestCaseRunner>()!.Add<SimulationScene>();
        scene.mode = mode;
        scene.OnChangeEquipRuneCharm(hasRunes);
        scene.RunAllCases();
        Frames.RunUntil(client.Host, () => TestCases.Load().TrueForAll(test => test.results.Count > 0));
        Assert.Equal(hasRunes, GameServerAPI.MobuConfigs.Items.Any(worn => worn.runes.Count > 0));
        Assert.Equal([1, 1], TestCases.Load().Select(test => test.results.Single()));

        scene.step = 1;
        scene.RunAllCases();
        Frames.RunUntil(client.Host, () => TestCases.Load().TrueForAll(test => test.results.Count > 1));
        // The server is asked, not the client's own list; a creature left over from the rounds
        // would change the count.
        var owned = client.Wait(GameServerAPI.DispatchAsync(FluxActions.GetMyMobus(MobuType.kavri)));
        Assert.Equal(3, JObject.Parse(owned.response)["_items"]!.Count());

        // Who leaves while the next battle is prepared doesn't find himself in it.
        scene.step = 2;
        scene.RunAllCases();
        var hasLeft = false;
        // Leave starts before another frame has run, so GiveUp falls into the preparation. The
        // flag is set only after GiveUp has ended, which keeps the question about the state from
        // coming too early.
        scene.Run(Leave());
        Frames.RunUntil(client.Host, () => hasLeft);
        Assert.Equal(RemoteStateType.idle, (string?)JObject.Parse(client.Wait(GameServerAPI.DispatchAsync(FluxActions.GetMyState())).response)["state"]!);

        IEnumerator Leave()
        {
            yield return scene.runner.GiveUp();
            hasLeft = true;
        }
    }
}
