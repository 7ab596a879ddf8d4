namespace Mobu.Rules;

/// <summary>Takes the play that looks worth the most health for its energy.</summary>
/// <param name="mistakes">In percent: how often it takes any play instead.</param>
public sealed class GreedyBrain(Chance chance, int mistakes = 0) : IBrain
{
    public Move? Choose(Battle battle)
    {
        var moves = battle.Moves();
        if (moves.Count > 0 && mistakes > 0 && chance.Next(100) < mistakes)
        {
            return chance.Pick(moves);
        }
        Move? best = null;
        double highest = 0;
        var piles = battle.Sides[battle.Active].Piles;
        foreach (var move in moves)
        {
            var card = piles.Find(Pile.Hand, move.Card)!;
            double worth = Worth.Of(battle, card, move.Target is { } target ? battle.Fighters[target] : null) / (battle.Cost(card) + 0.3);
            if (worth > highest)
            {
                (best, highest) = (move, worth);
            }
        }
        return best;
    }
}
