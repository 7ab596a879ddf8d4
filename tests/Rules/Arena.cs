/*
 * Plays a battle to its end: the brain of the active side chooses on a copy of the battle, its
 * move is played on the real one, and no move ends the turn.
 */
using System;
using Mobu.Rules;

namespace Mobu.Tests.Rules;

public static class Arena
{
    /// <param name="watch">Called after each step.</param>
    public static void Run(Battle battle, IBrain first, IBrain second, Action? watch = null)
    {
        while (battle.Winner == null)
        {
            if (battle.IsBetweenTurns)
            {
                battle.StartTurn();
            }
            else if ((battle.Active == 0 ? first : second).Choose(battle.Copy()) is { } move)
            {
                battle.Play(battle.Active, move);
            }
            else
            {
                battle.EndTurn(battle.Active);
            }
            watch?.Invoke();
        }
    }
}
