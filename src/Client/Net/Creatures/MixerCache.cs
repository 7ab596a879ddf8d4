using System.Collections.Generic;
using System.Numerics;
using Brelvane.MobuMixer;
using Brelvane.MobuMixer.Vessa;
using Mobu;

namespace MobuMixerHelper;

/// <summary>Genes by their texts. The same few hundred come again with every reply, and each is decoded once.</summary>
public static class MixerCache
{
    /// <summary>Both are set at start-up, once creatures can be built.</summary>
    public static Mobu2dBuilder mobu2dBuilderV3;
    public static MobuMixerMaterials mobuMixerMaterials;

    private static readonly Dictionary<string, BigInteger> _cacheGenes = [];
    private static readonly Dictionary<string, MobuBodyStructure> _cacheStructures = [];

    /// <summary>Takes over what the mixer has loaded.</summary>
    public static void UseMixer()
    {
        mobu2dBuilderV3 = Mixer.Builder;
        mobuMixerMaterials = mobu2dBuilderV3?.mobuMixerMaterials;
    }

    /// <returns>0 for a text that is no gene.</returns>
    public static BigInteger GetGenesBigInt(string genes)
    {
        if (string.IsNullOrEmpty(genes))
        {
            return BigInteger.Zero;
        }
        if (!_cacheGenes.TryGetValue(genes, out var value) && GeneText.TryParse(genes, out value))
        {
            _cacheGenes[genes] = value;
        }
        return value;
    }

    public static MobuBodyStructure GetBodyStructure(string gene)
    {
        gene ??= "";
        if (!_cacheStructures.TryGetValue(gene, out var structure))
        {
            _cacheStructures[gene] = structure = GeneText.Decode(GetGenesBigInt(gene));
        }
        return structure;
    }
}
