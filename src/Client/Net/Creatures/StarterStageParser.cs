/*
 * Reads the growth stages of body and parts from the bits of a starter's gene. Each position gives
 * the index and length of one number, and a single reader serves them all.
 */
using System;
using System.Collections.Generic;

namespace Mobu;

public sealed class StarterStageData
{
    public int bodyStage;
    public Dictionary<PartType, int> partStages = [];
}

/// <summary>Reads how far a starter creature has grown. The settings tell where in its gene that stands.</summary>
public static class StarterStageParser
{
    public static StarterStageData Parse(string genes512, GeneBitPosition positions)
    {
        var reader = new BitReader(genes512, GeneText.Bits);
        int Read(GeneBitPosition.Position position) => reader.GetInt(position.index, position.length);

        var stages = new StarterStageData { bodyStage = Read(positions.bodyStage) };
        foreach (var type in Enum.GetValues<PartType>())
        {
            // A part type without a position gets no entry, so a missing key is not the same as
            // stage 0.
            if (positions.partLevels.TryGetValue(type, out var position))
            {
                stages.partStages[type] = Read(position);
            }
        }
        return stages;
    }
}
