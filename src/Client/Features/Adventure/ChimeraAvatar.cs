using Engine;
using Mobu;

namespace Home.HomePvE;

/// <summary>The face of a chimera, which tells the pointer who it is.</summary>
public class ChimeraAvatar : Component, IChimeraView
{
    public CreaturePortrait portrait;

    [NotInTemplate] public ChimeraInfo Chimera { get; private set; }

    /// <param name="chimera">None hides it.</param>
    public void Setup(ChimeraInfo chimera)
    {
        Chimera = chimera;
        Owner.Active = chimera != null;
        if (chimera != null)
        {
            portrait.ShowFigure(chimera.asset, MobuClass.Dusk);
        }
    }
}
