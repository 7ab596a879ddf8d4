namespace Mobu.Rules;

/// <summary>What a chimera is up to.</summary>
public sealed class ChimeraMind(Chimera chimera)
{
    public Chimera Chimera { get; } = chimera;
    public ChimeraMove? Intent { get; internal set; }

    /// <summary>Index of the fighter that the next move is meant for.</summary>
    public int? Aimed { get; internal set; }

    internal int Phase { get; set; }
    internal int Step { get; set; }

    /// <summary>It has fallen and comes back at the end of its side's turn.</summary>
    internal bool WillRegrow { get; set; }

    internal ChimeraMind Copy() => (ChimeraMind)MemberwiseClone();
}
