using Engine;

namespace Mobu;

/// <summary>The way from one wave of chimeras to the next.</summary>
public class ChimeraWaves : Component
{
    [NotInTemplate] public BattleController controller;

    /// <summary>From the message that brings the next wave until it stands there. The player can't act meanwhile.</summary>
    [NotInTemplate] public bool changingWave;

    public virtual void Begin(uint wave) => changingWave = false;
}
