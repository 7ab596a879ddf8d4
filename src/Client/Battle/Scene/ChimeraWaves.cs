/*
 * Carries a battle over to its next wave of chimeras. Follow raises changingWave as soon as a
 * message announces a later wave; Begin creates the new figures, and Bring keeps them aside until
 * they are built, then moves the view on to them. Within this class only Begin lowers the flag
 * again.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Engine;
using Tovren.State;

namespace Mobu;

/// <summary>The way from one wave of chimeras to the next.</summary>
public class ChimeraWaves : Component
{
    private const double Rest = 1.5;
    private const float WayTime = 3.1f;

    /// <summary>Nobody sees them there.</summary>
    private static readonly Vector3 Aside = new(100, 0, 0);

    [NotInTemplate] public BattleController controller;

    /// <summary>From the message that brings the next wave until it stands there. The player can't act meanwhile.</summary>
    [NotInTemplate] public bool changingWave;

    private BattleState battleState => controller.battleState;

    /// <summary>
    /// The flag is only ever raised here, so a later message without a wave doesn't clear it. With
    /// wave 2 in the state, a change to 3 counts and a change to 2 doesn't.
    /// </summary>
    public void Follow(ActionMessage message) => changingWave |= message.Actions.SelectMany(action => action.GetChildrenActions())
        .OfType<BattleAction.ChangeChimeraWave>().Any(change => change.ChimeraWaveNumber > battleState.ChimeraWaveNumber);

    /// <summary>The own creatures run on until they meet the next ones. The battle goes on once these stand there.</summary>
    public async void Begin(uint wave)
    {
        controller.hud.ShowNextWave(battleState);
        var views = controller.views;
        var known = views.fighterViews.Count;
        // ToList starts the builds now; left lazy, no figure would have been added yet when the
        // next line skips the known ones.
        var building = battleState.Fighters.Where(fighter => fighter.ChimeraInfo.ValueOrDefault?.Wave == wave).Select(views.CreateFighterView).ToList();
        var arriving = views.fighterViews.Skip(known).ToList();
        if (arriving.Count == 0)
        {
            changingWave = false;
            return;
        }
        changingWave = true;
        controller.queue.CountWaiting();
        try
        {
            await Bring(arriving, building);
        }
        finally
        {
            changingWave = false;
            controller.queue.UnCountWaiting(0);
        }
    }

    private async Task Bring(List<FighterFigure> arriving, List<Task<FighterFigure>> building)
    {
        // An offset, taken back in the finally even when a build fails: x = 2 becomes 102, then 2
        // again.
        arriving.ForEach(figure => figure.Transform.Position += Aside);
        try
        {
            await controller.clock.Wait(Rest);
            await controller.views.WaitFor(building);
            LetRest(FigureAnimationList.Run);
        }
        finally
        {
            arriving.ForEach(figure => figure.Transform.Position -= Aside);
        }
        controller.listeners.ApplyFighterIntents();
        controller.listeners.ApplyFighterStatuses();
        controller.views.MoveToNextWave(WayTime);
        // As long as the move itself, so the runners turn idle when it ends.
        await controller.clock.Wait(WayTime);
        LetRest(FigureAnimationList.Idle);
    }

    private void LetRest(string animation)
    {
        foreach (var figure in controller.views.fighterViews.Where(figure => !figure.IsMissing() && figure.IsAlive() && figure.fighterInfo?.teamIndex == controller.mainViewTeam))
        {
            figure.figure.SetResting(animation);
        }
    }
}
