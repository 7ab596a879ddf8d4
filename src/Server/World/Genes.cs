/*
 * Works on the three-bit stage fields of a gene text, one for the body and one for each part. Read
 * and Write both parse the whole text into one big number and find the field through Shift. A
 * write returns a new text, which the caller has to store.
 */
using System;
using System.Numerics;
using Brelvane.MobuMixer;

namespace Mobu.Server;

/// <summary>The fields of a gene text that the game changes as a creature grows.</summary>
internal static class Genes
{
    private const int bodyStageAt = 47, firstPartStageAt = 140, partWidth = 64, stageWidth = 3;

    public static int BodyStage(string genes) => Read(genes, bodyStageAt);

    public static string WithBodyStage(string genes, int stage) => Write(genes, bodyStageAt, stage);

    public static int PartStage(string genes, PartType part) => Read(genes, firstPartStageAt + partWidth * (int)part);

    public static string WithPartStage(string genes, PartType part, int stage) => Write(genes, firstPartStageAt + partWidth * (int)part, stage);

    /// <summary>
    /// Goes by name and not by number, so a member without a namesake in the other enum throws.
    /// </summary>
    public static MobuClass ToClass(this CharacterClass name) => Enum.Parse<MobuClass>(name.ToString(), ignoreCase: true);

    public static CharacterClass ToCodec(this MobuClass name) => Enum.Parse<CharacterClass>(name.ToString(), ignoreCase: true);

    public static MobuPartType ToCodec(this PartType name) => Enum.Parse<MobuPartType>(name.ToString(), ignoreCase: true);

    private static int Read(string genes, int index) => (int)((GeneText.Parse(genes) >> Shift(index)) & Largest);

    private static string Write(string genes, int index, int value)
    {
        var bits = GeneText.Parse(genes);
        // Subtracting the field's own bits empties it, so that the OR below can't mix the old
        // stage with the new. Only three bits of the value go in: 9 would be stored as 1.
        bits -= bits & (new BigInteger(Largest) << Shift(index));
        return GeneText.Format(bits | (new BigInteger(value & Largest) << Shift(index)));
    }

    /// <summary>
    /// Indexes count from the highest bit; this turns one into the distance of the field's last bit
    /// from the lowest.
    /// </summary>
    private static int Shift(int index) => GeneText.Bits - index - stageWidth;

    private const int Largest = (1 << stageWidth) - 1;
}
