/*
 * Changes a fighter's look during battle, with delays, effects and switches read from the current
 * configuration. StartMorphing and StartHauntedMorph schedule the steps and return at once; both
 * leave the new look to ChangeMobuPexil, which has the figure rendered from the metamorphosed
 * genes and then initialised again.
 */
using Engine;
using Tovren.State;

namespace Mobu.Vfx;

/// <summary>Fighters that a metamorphosis or the haunted house has changed arrive as they were, and change before everybody's eyes.</summary>
public static class FighterFigureExt
{
    private static MetamorphConfig Morph => HttpConstants.Current.metamorph;

    private static HauntedConfig Haunted => HttpConstants.Current.haunted;

    public static void StartMorphing(this FighterFigure fighter, FighterState state)
    {
        if (Morph.battleMorphGeneEnable)
        {
            Runner.RunAfterSeconds(Morph.battleMorphGeneDelay, () => fighter.ChangeMobuPexil(state), fighter);
        }
        if (Morph.battleVFXEnable)
        {
            fighter.fighterEffect.PlayBuff(Morph.battleVFXAuraBurstId);
            // Going through ShowAura makes the fighter remember the loop, so that Revive can play
            // it again; on a fallen fighter it is only remembered.
            Runner.RunAfterSeconds(Morph.battleVFXAuraLoopDelay, () => fighter.ShowAura(Morph.battleVFXAuraLoopId), fighter);
        }
    }

    public static void StartHauntedMorph(this FighterFigure fighter, FighterState state)
    {
        if (Haunted.battleVFXEnable)
        {
            Runner.RunAfterSeconds(Haunted.battleChangeGeneralDelay, () => fighter.fighterEffect.PlayBuff(Haunted.battleVFXHauntedId), fighter);
            // The second delay counts from the effect: with .5 and 1 the look changes after 1.5
            // seconds.
            Runner.RunAfterSeconds(Haunted.battleChangeGeneralDelay + Haunted.battleChangeGeneDelay, () => fighter.ChangeMobuPexil(state), fighter);
        }
    }

    public static void ChangeMobuPexil(this FighterFigure fighter, FighterState state)
    {
        var (type, id, _) = state.Info.Id.UnpackId();
        // Stays null when accessories are switched off for the battleground or there is no entry
        // for this fighter.
        var worn = HttpConstants.Current.accessory.showAtBattleGround ? Locators.DataSystem.Get<UserMobuAccessoryData>().Get(id, type)?.Meta : null;
        Locators.Mobu2dPexilGenerator.RenderMobuAsync(
            fighter.figure.pexil,
            state.Info.Id,
            state.Info.GenesMetamorph,
            worn,
            (_, _) =>
            {
                // Rendering ends later, and the fighter may be gone or fallen by then. Initialize
                // would put a fallen one back into its resting motion; Revive calls it anyway.
                if (!fighter.IsMissing() && fighter.IsAlive())
                {
                    fighter.figure.Initialize();
                }
            },
            anim: "",
            isMorphed: true);
    }
}
