namespace Mobu;

/// <summary>A widget that shows a chimera, or none.</summary>
public interface IChimeraView
{
    ChimeraInfo Chimera { get; }
}
