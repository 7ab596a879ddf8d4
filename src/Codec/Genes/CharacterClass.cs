namespace Brelvane.MobuMixer;

/// <summary>A creature's class. The numbers are this library's own: genes and battle state use others.</summary>
public enum CharacterClass
{
    beast,
    bug,
    bird,
    plant,
    aquatic,
    reptile,
    mech,
    dawn,
    dusk,
    none,
}
