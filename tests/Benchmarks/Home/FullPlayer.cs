using System;
using System.Linq;
using System.Threading.Tasks;

namespace Mobu.Benchmarks.Home;

/// <summary>Gives the player who stands at home a thousand creatures, and some of every item.</summary>
internal static class FullPlayer
{
    public const int Creatures = 1000;

    public static void Fill(GameAtHome game)
    {
        Finish(game, GameServerAPI.DispatchAsync(FluxActions.UnlockAllItemsForTest()));
        // None of them is like another: each takes its parts from several of those that the player has by now.
        var random = new Random(1);
        var models = GameServerAPI.MobusData.Items.Select(creature => GeneText.Decode(creature.genes)).ToList();
        var genes = Enumerable.Range(0, Creatures - models.Count).Select(_ =>
        {
            var body = GeneText.Decode(GeneText.Encode(models[random.Next(models.Count)]));
            foreach (var part in GeneText.PartOrder)
            {
                body.parts[part] = models[random.Next(models.Count)].parts[part];
            }
            return GeneText.Encode(body);
        }).ToList();
        Finish(game, GameServerAPI.DispatchAsync(new FluxAction((int)FluxActions.Type.UnlockAllNodesForTest)
        {
            method = HttpMethod.Post,
            url = $"{HttpConstants.Current.tovrenApi}/rpc/users/{GameServerAPI.ProfileState.userID}/cheats/mobus",
            auth = AuthData.Token(""),
            data = new { genes },
        }));
        var loading = MobusLoader.LoadAll();
        game.WaitFor(() => loading.IsCompleted);
    }

    private static void Finish(GameAtHome game, Task<FluxAction> sending)
    {
        game.WaitFor(() => sending.IsCompleted);
        if (!sending.Result.IsSucceed)
        {
            throw new InvalidOperationException(sending.Result.error.errorMessage);
        }
    }
}
