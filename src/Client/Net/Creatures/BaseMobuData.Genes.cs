using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brelvane.MobuMixer;
using MobuMixerHelper;

namespace Mobu;

public partial class BaseMobuData
{
    private List<Part> _parts;
    private List<Part> _morphParts;

    /// <summary>The parts that it was born with.</summary>
    public List<Part> parts => _parts ??= ParseGenes(mobuType, genes).parts;

    /// <summary>The parts after a metamorphosis, those that came by it marked; null without one.</summary>
    public List<Part> morphParts
    {
        get
        {
            if (_morphParts == null && !string.IsNullOrEmpty(genesMetamorph))
            {
                _morphParts = ParseGenes(mobuType, genesMetamorph).parts;
                foreach (var (part, born) in _morphParts.Zip(parts))
                {
                    part.isMorphed = part != born;
                }
            }
            return _morphParts;
        }
    }

    public MobuClass tovrenClass => (MobuClass)Structure.@class;

    public MobuClass morphOrTovrenClass =>
        string.IsNullOrEmpty(genesMetamorph) ? @class : (MobuClass)MixerCache.GetBodyStructure(genesMetamorph).@class;

    /// <summary>The most parts of one class.</summary>
    public int pureness => parts.GroupBy(part => part.@class).Max(group => group.Count());

    public BigInteger genesBigInt => MixerCache.GetGenesBigInt(genes);

    public int BodyStage => this.IsStarter()
        ? StarterStageParser.Parse(GeneText.Format(genesBigInt), HttpConstants.Current.geneBitPosition).bodyStage
        : stage;

    public string BodyShape => Names.GetBodyShape(Structure.body.FirstOrDefault());

    public string BodySkin => Names.GetBodySkin(Structure.bodySkin);

    public string BodyContribution => Names.GetBodyContribution(Structure.contribution);

    /// <summary>The collection that it belongs to, by its origin, its parts or its skin; empty for none.</summary>
    public string Collection =>
        parts.Select(part => part.SkinName).Prepend(BodyContribution).Append(BodySkin).FirstOrDefault(tag => !string.IsNullOrEmpty(tag)) ?? "";

    private static MobuGeneMap Names => HttpConstants.Current.mobuGeneMap;

    private MobuBodyStructure Structure => MixerCache.GetBodyStructure(genes);

    public bool IsCollectible() => Collection.Length > 0;

    public List<Part> GetParts() => morphParts ?? parts;

    /// <summary>Takes over what a metamorphosis, experience or a new name changes.</summary>
    public void UpdateData(BaseMobuData other)
    {
        (genes, genesMetamorph, name, xp) = (other.genes, other.genesMetamorph, other.name, other.xp);
        (_parts, _morphParts) = (null, null);
    }

    /// <summary>What a gene text says about the body, and the parts that show.</summary>
    public static (MobuBodyStructure body, List<Part> parts) ParseGenes(MobuType type, string genes)
    {
        var body = MixerCache.GetBodyStructure(genes);
        return (body, body.parts.Select(part => ToPart(part.Key, part.Value, isGrown: type != MobuType.starter)).ToList());
    }

    private static Part ToPart(MobuPartType slot, MobuPartStructure part, bool isGrown)
    {
        var shown = part.groups[0];
        return new()
        {
            @class = (MobuClass)shown.@class,
            value = shown.value,
            index = shown.value,
            type = (PartType)slot,
            skin = part.skin,
            stage = part.stage + (isGrown ? 1 : 0),
        };
    }
}
