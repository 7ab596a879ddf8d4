using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu;

public partial class MobuDebugPopup
{
    /// <summary>What a creature looks like, and the gene that says so.</summary>
    public sealed class MobuGeneInfo
    {
        /// <summary>Grown creatures of the chain have even parts; odd ones are the starters'.</summary>
        private const int OddEvery = 2;

        private const int Colour = 3;

        public string genes = "";
        public int bodyClass;
        public int bodyContribution;
        public int bodyShape;
        public int bodySkin;

        /// <summary>The cards of the parts, such as "beast-eyes-02-01", in the order of the slots.</summary>
        public readonly List<string> partIds = [];

        public readonly List<int> partSkins = [];

        public void UpdateGene() => genes = GeneText.Encode(new()
        {
            @class = GeneText.CharacterClassFromValue(bodyClass),
            contribution = bodyContribution,
            bodySkin = bodySkin,
            body = [bodyShape],
            primaryColors = [Colour],
            parts = GeneText.PartOrder.Index().ToDictionary(slot => slot.Item, slot => GeneText.PartOfId(partIds[slot.Index], partSkins[slot.Index])),
        });

        /// <exception cref="FormatException">It is no gene, or not one of a creature of the chain. Nothing has changed.</exception>
        public void SetGenes(string text)
        {
            text = text?.Trim();
            if (!GeneText.TryParse(text, out var number) || number >> GeneText.Bits != 0)
            {
                throw new FormatException("This is no gene.");
            }
            var (body, parts) = BaseMobuData.ParseGenes(MobuType.kavri, text);
            if (parts.Exists(part => part.value % OddEvery != 0))
            {
                throw new FormatException("This is the gene of a starter.");
            }
            genes = text;
            bodyClass = GeneText.CharacterClassToValue(body.@class.ToString());
            (bodyContribution, bodyShape, bodySkin) = (body.contribution, body.body[0], body.bodySkin);
            partIds.Clear();
            partIds.AddRange(parts.Select(part => part.abilityStageId));
            partSkins.Clear();
            partSkins.AddRange(parts.Select(part => part.skin));
        }

        public MobuData ToMobuData() => new() { mobuType = MobuType.kavri, genes = genes };
    }
}
