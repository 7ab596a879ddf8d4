/*
 * Describes how to read a creature's gene: GeneBitPosition says where the stages lie, and
 * MobuGeneMap turns numbers taken from a gene into names. Neither type reads a gene itself. Their
 * fields are public and belong to each instance, so the values here are defaults that a holder can
 * replace.
 */
using System.Collections.Generic;

namespace Mobu;

/// <summary>Where the stages of a starter lie among the 512 bits of its gene.</summary>
public sealed class GeneBitPosition
{
    public Position bodyStage = new(47, 3);
    public Position nftContribution = new(87, 5);
    /// <summary>
    /// The parts lie 64 bits apart, from 140 for the eyes to 460 for the tail, each with the same
    /// length.
    /// </summary>
    public Dictionary<PartType, Position> partLevels = new()
    {
        [PartType.Eyes] = new(140, 3),
        [PartType.Mouth] = new(204, 3),
        [PartType.Ears] = new(268, 3),
        [PartType.Horn] = new(332, 3),
        [PartType.Back] = new(396, 3),
        [PartType.Tail] = new(460, 3),
    };

    public sealed class Position
    {
        /// <summary>The first bit and how many follow it.</summary>
        public int index;
        public int length;

        public Position()
        {
        }

        public Position(int index, int length) => (this.index, this.length) = (index, length);
    }
}

/// <summary>The names of the looks and collections that gene values stand for.</summary>
public sealed class MobuGeneMap
{
    public Dictionary<int, string> bodyShapes = new()
    {
        [1] = "Spiky",
        [2] = "Fuzzy",
        [3] = "Curly",
        [256] = "Sumo",
        [257] = "WetDog",
        [384] = "BigYak",
    };

    public Dictionary<int, string> bodySkins = new()
    {
        [1] = "Frosty",
        [2] = "Wavy",
        [3] = "Nightmare",
    };

    /// <summary>
    /// Several numbers share a name, as 6, 7 and 8 do with Summer2022, so a name can't be turned
    /// back into one number.
    /// </summary>
    public Dictionary<int, string> partSkins = new()
    {
        [1] = "Mystic",
        [2] = "AgamoGenesis",
        [3] = "Japanese",
        [4] = "Xmas2018",
        [5] = "Xmas2019",
        [6] = "Summer2022",
        [7] = "Summer2022",
        [8] = "Summer2022",
        [9] = "Shiny2022",
        [10] = "Shiny2022",
        [11] = "Shiny2022",
        [12] = "Nightmare",
        [13] = "NightmareShiny",
    };

    public Dictionary<int, string> bodyContributions = new()
    {
        [1] = "Tovren",
        [2] = "Tarvex",
        [3] = "TarvexII",
    };

    /// <summary>
    /// An unlisted shape is "Normal", so 256 gives "Sumo" and 4 gives "Normal". The other lookups
    /// give an empty string instead.
    /// </summary>
    public string GetBodyShape(int value) => bodyShapes.GetValueOrDefault(value, "Normal");

    public string GetBodySkin(int value) => bodySkins.GetValueOrDefault(value, "");

    public string GetPartSkin(int value) => partSkins.GetValueOrDefault(value, "");

    public string GetBodyContribution(int value) => bodyContributions.GetValueOrDefault(value, "");
}
