/*
 * Works out which sample names and which palette a decoded gene asks for, by searching the tables
 * of an IMobuGenesStuff. GetAdultCombo judges whether the creature is mystic, takes the body name
 * from GetBodySample and each part from GetPartSample, which asks the tables through
 * GetPartSampleCustom. The two colour methods belong together, as the index that
 * GetMobuColorsVariant returns is what GetMobuColorPartShift expects. Nothing is stored here.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Mobu;

namespace Brelvane.MobuMixer.Extensions;

/// <summary>What the tables answer about a gene. Nothing here fails: what has no row falls back to the first one, or to nothing.</summary>
public static class MobuGenesStuffExtensions
{
    private const string ClassInName = "{class}";

    public static MobuBodyStructure GetMobuBodyStructure512(this IMobuGenesStuff stuff, BigInteger genes) => GeneText.Decode(genes);

    /// <summary>The sample names by what they are for: the body, the six parts and the class.</summary>
    public static Dictionary<string, string> GetAdultCombo(this IMobuGenesStuff stuff, MobuBodyStructure bodyStructure)
    {
        // One part of skin 1 is enough, but only on a body of skin 0.
        bool isMystic = bodyStructure.bodySkin == 0 && bodyStructure.parts.Values.Any(part => part.skin == 1);
        string bodyClass = bodyStructure.@class.ToString();
        string Part(MobuPartType type) => GetPartSample(stuff, type, bodyStructure.parts.GetValueOrDefault(type));
        // Filed twice below, under the part type "ears" and under the bone group name "ear".
        string ears = Part(MobuPartType.ears);
        return new()
        {
            ["back"] = Part(MobuPartType.back),
            // One row can stand for the bodies of all classes.
            ["body"] = GetBodySample(stuff, bodyStructure.body.FirstOrDefault(), bodyStructure.bodySkin, isMystic)
                .Replace(ClassInName, bodyStructure.@class == CharacterClass.none ? nameof(CharacterClass.beast) : bodyClass),
            ["ears"] = ears,
            ["eyes"] = Part(MobuPartType.eyes),
            ["horn"] = Part(MobuPartType.horn),
            ["mouth"] = Part(MobuPartType.mouth),
            ["tail"] = Part(MobuPartType.tail),
            ["body-class"] = bodyClass,
            ["ear"] = ears,
        };
    }

    /// <summary>
    /// The first fitting row wins, so a row with -1, which fits any value, hides the exact rows
    /// after it.
    /// </summary>
    public static string GetBodySample(this IMobuGenesStuff stuff, int value, int skin, bool isMystic) =>
        (stuff.bodySamples.Find(body => body.skin == skin
            && (body.mysticValue == -1 || body.mysticValue == (isMystic ? 1 : 0))
            && (body.bodyValue == -1 || body.bodyValue == value))
        ?? stuff.bodySamples[0]).bodyName;

    public static string GetPartSample(this IMobuGenesStuff stuff, MobuPartType partType, MobuPartStructure partStructure) =>
        partStructure == null ? null : stuff.GetPartSampleCustom(partType.ToString(), partStructure, partStructure.stage, partStructure.skin);

    /// <summary>
    /// FindIndex gives -1 when no palette fits, and Max turns that into 0, the first palette. A
    /// colorValue of -1 fits any primary value.
    /// </summary>
    public static int GetMobuColorsVariant(this IMobuGenesStuff stuff, int primaryValue, int bodySkin, string bodyClass) =>
        Math.Max(0, stuff.mobuSkinColors.FindIndex(color => color.skin == bodySkin
            && (color.@class == CharacterClass.none || string.Equals(color.@class.ToString(), bodyClass, StringComparison.OrdinalIgnoreCase))
            && (color.colorValue == -1 || color.colorValue == primaryValue)));

    /// <summary>
    /// An index outside the table gives a shift of 0.
    /// </summary>
    public static int GetMobuColorPartShift(this IMobuGenesStuff stuff, int variantIndex) =>
        stuff.mobuSkinColors.ElementAtOrDefault(variantIndex)?.partColorShift ?? 0;
}
