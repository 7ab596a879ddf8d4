namespace Brelvane.MobuMixer;

/// <summary>The six places for body parts, in the order in which the gene holds them.</summary>
public enum MobuPartType
{
    eyes,
    mouth,
    ears,
    horn,
    back,
    tail,
}
