using System.Collections.Generic;
using System.Linq;

namespace Mobu.Rules;

/// <summary>
/// Tries every play on copies of the battle, in which both sides go on greedily for some turns, and keeps what ends best.
/// Again and again the worse half of the plays is dropped and the rest gets more tries.
/// </summary>
/// <param name="turns">How many turns it looks ahead.</param>
public sealed class ThinkingBrain(ulong seed, int tries = 4, int turns = 2) : IBrain
{
    private readonly GreedyBrain greedy = new(new(seed));
    private ulong dream = seed;

    public Move? Choose(Battle battle)
    {
        List<(Move? Move, double Sum)> plays = [.. battle.Moves().Select(move => ((Move?)move, 0.0)), (null, 0)];
        for (int round = tries; plays.Count > 1; round = round * 3 / 2)
        {
            for (int i = 0; i < round; i++)
            {
                dream++;
                for (int j = 0; j < plays.Count; j++)
                {
                    plays[j] = (plays[j].Move, plays[j].Sum + Try(battle.Imagine(dream), plays[j].Move));
                }
            }
            plays = [.. plays.OrderByDescending(play => play.Sum).Take(plays.Count / 2)];
        }
        return plays[0].Move;
    }

    private double Try(Battle battle, Move? move)
    {
        int side = battle.Active;
        int end = battle.Turn + turns;
        Take(battle, move);
        while (battle.Winner == null && battle.Turn < end)
        {
            Take(battle, greedy.Choose(battle));
        }
        return battle.Winner == null ? Worth.Of(battle, side) : battle.Winner == side ? 1000 : battle.Winner == Battle.Draw ? 0 : -1000;
    }

    private static void Take(Battle battle, Move? move)
    {
        if (move is { } play)
        {
            battle.Play(battle.Active, play);
        }
        else
        {
            battle.EndTurn(battle.Active);
            battle.StartTurn();
            // Chimeras have had their turn by now.
            if (battle.IsBetweenTurns)
            {
                battle.StartTurn();
            }
        }
    }
}
