/*
 * Reads a fighter's genes to tell its body, parts and class, and whether it has taken another
 * form. BodyStructure and Parts parse Genes on first use and keep the result, while the morphed
 * genes are parsed again whenever a class question needs them. Fighters that are no creatures get
 * no body here, so their class comes from CharacterClass.
 */
using System.Collections.Generic;
using Brelvane.MobuMixer;
using Mobu;

namespace Tovren.State;

public sealed partial class FighterInfo
{
    private List<Part> _parts;
    private MobuBodyStructure _bodyStructure;
    private MobuBodyStructure _morphedBodyStructure;

    public bool IsMobu() => FighterCode == Tovren.State.FighterCode.MobuStr;

    public bool IsChimera() => FighterCode == Tovren.State.FighterCode.ChimeraStr;

    /// <summary>What the genes say; null for a fighter that is no creature.</summary>
    public MobuBodyStructure BodyStructure
    {
        get
        {
            LazyParseGenes();
            return _bodyStructure;
        }
    }

    public List<Part> Parts
    {
        get
        {
            LazyParseGenes();
            return _parts;
        }
    }

    public bool IsMorphed() => !(IsMobu() && string.IsNullOrEmpty(GenesMetamorph)) && Genes != GenesMetamorph;

    public string MorphedOrTovrenGene => IsMorphed() ? GenesMetamorph : Genes;

    public void LazyParseGenes()
    {
        if (IsMobu() && !string.IsNullOrEmpty(Genes) && _bodyStructure == null)
        {
            (_bodyStructure, _parts) = BaseMobuData.ParseGenes(CreatureType, Genes);
        }
    }

    public void LazyParseMorphedGenes()
    {
        if (IsMobu() && !string.IsNullOrEmpty(GenesMetamorph))
        {
            _morphedBodyStructure = BaseMobuData.ParseGenes(CreatureType, GenesMetamorph).body;
        }
    }

    public bool IsClassMorphed()
    {
        if (!IsMorphed())
        {
            return false;
        }
        LazyParseMorphedGenes();
        // Reading BodyStructure parses the genes if need be, so it has to stand before the
        // comparison that uses the field _bodyStructure directly.
        return _morphedBodyStructure != null && BodyStructure != null && _morphedBodyStructure.@class != _bodyStructure.@class;
    }

    /// <summary>
    /// The morphed body goes first, then the one from Genes, and CharacterClass only when neither
    /// was parsed.
    /// </summary>
    public MobuClass GetMorphedOrNormalClass()
    {
        LazyParseMorphedGenes();
        var shown = _morphedBodyStructure ?? BodyStructure;
        return shown != null ? (MobuClass)shown.@class : CharacterClass.MobuClass;
    }

    private MobuType CreatureType => BaseMobuData.UnpackId(Id).type;
}
