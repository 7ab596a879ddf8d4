/*
 * Runs a clock while the battle is quiet and starts small motions from it. Listen ties that clock
 * to the battle: a new message stops it, and the end of a root in the playback starts it again
 * from zero if no actions are pending. Idle counts the seconds and calls Fidget and ShakeEnergy at
 * their intervals, and routineIdling tells which quiet spell is the current one.
 */
using System;
using System.Collections;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>While nothing happens in a battle, fighters fidget, and the energy reminds the player that it is his turn.</summary>
public class BattleFunnyController : Component
{
    private const int FidgetEvery = 8;
    private const int LatestFidget = 4;
    private const int WobbleFrom = 12;
    private const int WobbleEvery = 6;

    private static readonly string[] funnyAnimations = [FigureAnimationList.RandomIdle2, FigureAnimationList.RandomIdle3, FigureAnimationList.RandomIdle4];

    /// <summary>Each swing to the other side is smaller and quicker.</summary>
    private static readonly (float Degrees, float Seconds)[] wobble = [(-20, .2f), (15, 1 / 6f), (-10, 2 / 15f), (5, .1f), (-2, 1 / 15f), (0, 1 / 15f)];

    private BattleController controller;
    private Routine routineIdling;
    private bool energyShaking;

    public void Listen(BattleController battle)
    {
        controller = battle;
        battle.connection.OnNewRawMessage += _ => Stop();
        battle.playback.RootEnded += _ =>
        {
            if (battle.connection.pendingActions.Count == 0)
            {
                OnEmptyPendingActions();
            }
        };
        // The first quiet spell begins here, without waiting for a playback to end.
        OnEmptyPendingActions();
    }

    private void OnEmptyPendingActions()
    {
        // Stopping the old routine first keeps a single clock running.
        Stop();
        routineIdling = Run(Idle());
    }

    private void Stop()
    {
        routineIdling?.Stop();
        routineIdling = null;
    }

    private IEnumerator Idle()
    {
        var start = Time.RealNow;
        while (true)
        {
            yield return new WaitSeconds(1);
            // Counted from the real start and rounded up. Fidgets fall on 8, 16, 24 and so on,
            // wobbles on 12, 18, 24.
            var seconds = (int)Math.Ceiling(Time.RealNow - start);
            if (seconds >= FidgetEvery && seconds % FidgetEvery == 0)
            {
                Fidget();
            }
            if (seconds >= WobbleFrom && seconds % WobbleEvery == 0)
            {
                ShakeEnergy();
            }
        }
    }

    private void Fidget()
    {
        // Remembered so that a delayed fidget can tell whether its quiet spell still lasts. After
        // a stop or a restart routineIdling differs, and the motion is dropped.
        var idling = routineIdling;
        foreach (var figure in controller.views.fighterViews.Where(IsFree))
        {
            Runner.RunAfterSeconds(Random.Shared.NextSingle() * LatestFidget, () =>
            {
                // Up to four seconds have passed, so the figure may have died or become busy. Of
                // those still free, about half move.
                if (idling == routineIdling && IsFree(figure) && Random.Shared.Next(2) == 0)
                {
                    figure.Play(funnyAnimations[Random.Shared.Next(funnyAnimations.Length)]);
                }
            }, this);
        }
    }

    private static bool IsFree(FighterFigure figure) => !figure.IsMissing() && figure.IsAlive() && figure.IsIdle();

    private void ShakeEnergy()
    {
        // One swing takes about .73 seconds and ends upright; the flag keeps a second from pulling
        // at the same rotation. Stop doesn't cut a swing short.
        if (energyShaking || !controller.IsOwnTurn || controller.views.BlockOf(controller.mainViewTeam)?.energyView.OrNull() is not { } energy)
        {
            return;
        }
        energyShaking = true;
        var swing = Tweens.Sequence(this);
        foreach (var (degrees, seconds) in wobble)
        {
            swing.Append(energy.Transform.TweenRotation(new(0, 0, degrees), seconds).SetEase(Ease.InOutQuad));
        }
        swing.OnComplete(() => energyShaking = false);
    }
}
