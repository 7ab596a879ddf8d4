using System.Collections.Generic;
using System.Numerics;
using Brelvane.MobuMixer;
using Mobu;

namespace MobuMixerHelper;

/// <summary>Genes by their texts. The same few hundred come again with every reply, and each is decoded once.</summary>
public static partial class MixerCache
{
    private static readonly Dictionary<string, BigInteger> _cacheGenes = [];
    private static readonly Dictionary<string, MobuBodyStructure> _cacheStructures = [];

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
