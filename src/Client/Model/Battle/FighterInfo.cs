namespace Tovren.State;

public sealed partial class FighterInfo
{
    public bool IsMobu() => FighterCode == Tovren.State.FighterCode.MobuStr;

    public bool IsChimera() => FighterCode == Tovren.State.FighterCode.ChimeraStr;

    public bool IsMorphed() => !(IsMobu() && string.IsNullOrEmpty(GenesMetamorph)) && Genes != GenesMetamorph;

    public string MorphedOrTovrenGene => IsMorphed() ? GenesMetamorph : Genes;
}
