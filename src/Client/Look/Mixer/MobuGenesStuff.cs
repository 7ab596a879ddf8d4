/*
 * Holds the tables that turn a creature's genes into sample names and palettes. Load fills the
 * three lists from JSON and has to run before the lookups. Part names are chosen here, while body
 * names and palettes are chosen in MobuGenesStuffExtensions, to which the last methods forward.
 * The two call each other: GetAdultCombo there comes back through the interface for the name of
 * each part. Searches take the first matching row, so the order of rows matters.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brelvane.MobuMixer.Extensions;
using Core;
using Newtonsoft.Json.Linq;

namespace Brelvane.MobuMixer;

/// <summary>One palette. Its place in the table is the colour variant that slots carry.</summary>
public sealed class MobuSkinColor
{
    public int skin;
    public CharacterClass @class;
    public int colorValue;
    public int primary1;
    public int shaded1;
    public int primary2;
    public int shaded2;
    public int line;
    /// <summary>
    /// Written in binary in the table: "110" is 6.
    /// </summary>
    public int partColorShift;
}

public sealed class MobuBodySample
{
    public int skin;
    /// <summary>
    /// A -1 here or in mysticValue matches any value. Otherwise mysticValue is 1 for a mystic body
    /// and 0 for the others.
    /// </summary>
    public int bodyValue;
    public int mysticValue;
    public string bodyName;
}

public sealed class MobuPartSample
{
    public CharacterClass @class;
    public MobuPartType partType;
    public int partValue;
    /// <summary>
    /// Indexed by the part's skin number. skinsLv2 is indexed the same way and serves stage 1.
    /// </summary>
    public List<string> skins;
    public List<string> skinsLv2;
}

/// <summary>Which samples and colours the genes select.</summary>
public interface IMobuGenesStuff
{
    List<MobuSkinColor> mobuSkinColors { get; }
    List<MobuBodySample> bodySamples { get; }
    /// <summary>
    /// A stage or skin of -1 keeps what sampleName already has.
    /// </summary>
    string OverridePartSample(string partType, string sampleName, int stage, int skin, bool fallbackDefault);
    string GetPartSampleCustom(string partType, MobuPartStructure partStructure, int stage, int skin);
    MobuBodyStructure GetMobuBodyStructure512(BigInteger genes);
    Dictionary<string, string> GetAdultCombo(MobuBodyStructure bodyStructure);
    int GetMobuColorVariant(int primaryValue, int bodySkin, string bodyClass);
    int GetMobuColorPartShift(int variantIndex);
}

public sealed class MobuGenesStuff : IMobuGenesStuff
{
    private const int Version = 3;

    public List<MobuSkinColor> mobuSkinColors { get; private set; }
    public List<MobuBodySample> bodySamples { get; private set; }
    public List<MobuPartSample> partSamples { get; private set; }

    /// <summary>A text of another version is left alone.</summary>
    public void Load(string jsonStr)
    {
        var data = Json.Plain.Read<JObject>(jsonStr);
        if ((int?)data["version"] != Version)
        {
            return;
        }
        // Turns each row of one table into an object. The table has to exist under "items", or
        // this throws.
        List<T> Table<T>(string key, Func<JObject, T> load) => [.. ((JArray)data["items"][key]).Select(row => load((JObject)row))];

        // The class "any" becomes none, which GetMobuColorsVariant takes as a match for every
        // class.
        mobuSkinColors = Table("colors", row => new MobuSkinColor
        {
            skin = Int(row, "skin"),
            @class = (string)row["class"] == "any" ? CharacterClass.none : Member<CharacterClass>(row["class"]),
            colorValue = Int(row, "color_value"),
            primary1 = Number(row, "primary1", 16),
            shaded1 = Number(row, "shaded1", 16),
            primary2 = Number(row, "primary2", 16),
            shaded2 = Number(row, "shaded2", 16),
            line = Number(row, "line", 16),
            partColorShift = Number(row, "partColorShift", 2),
        });
        bodySamples = Table("bodies", row => new MobuBodySample
        {
            skin = Int(row, "skin"),
            bodyValue = Int(row, "bodyValue"),
            mysticValue = Int(row, "mysticValue"),
            bodyName = (string)row["bodyName"],
        });
        partSamples = Table("parts", row => new MobuPartSample
        {
            @class = Member<CharacterClass>(row["class"]),
            partType = Member<MobuPartType>(row["partType"]),
            partValue = Int(row, "partValue"),
            skins = [.. row["skins"]?.Select(name => (string)name) ?? []],
            skinsLv2 = [.. row["skinsLv2"]?.Select(name => (string)name) ?? []],
        });
    }

    private static int Int(JObject row, string key) => (int?)row[key] ?? 0;

    /// <summary>
    /// The last argument is the base, 16 or 2, and not a length: "1F" in base 16 gives 31. A
    /// missing value gives 0, but text that does not fit the base throws.
    /// </summary>
    private static int Number(JObject row, string key, int digits) => (string)row[key] is { } text ? Convert.ToInt32(text, digits) : 0;

    /// <summary>
    /// Case matters, and a name that the enum lacks gives its zero value instead of an error.
    /// </summary>
    private static T Member<T>(JToken name) where T : struct, Enum => Enum.TryParse((string)name, out T member) ? member : default;

    /// <summary>
    /// Compares the enum names as text, with case. Null when no row fits or nothing is loaded yet.
    /// </summary>
    public MobuPartSample FindPart(string className, string partType, int partValue) => partSamples?.Find(part =>
        part.partValue == partValue && part.@class.ToString() == className && part.partType.ToString() == partType);

    public string OverridePartSample(string partType, string sampleName, int stage, int skin, bool fallbackDefault)
    {
        if (stage == -1 && skin == -1)
        {
            return sampleName;
        }
        foreach (var part in partSamples.Where(part => part.partType.ToString() == partType))
        {
            int first = part.skins.IndexOf(sampleName), second = part.skinsLv2.IndexOf(sampleName);
            if (first < 0 && second < 0)
            {
                continue;
            }
            // Stage -1 stays in the list where the name was found, 0 takes skins and any other
            // stage takes skinsLv2. With skins [a, b] and skinsLv2 [c, d], "b" at stage 1 and skin
            // -1 keeps its index 1 and gives "d".
            var names = (stage == -1 ? first < 0 : stage != 0) ? part.skinsLv2 : part.skins;
            // A given skin must lie inside the chosen list, as an index beyond it throws.
            string name = names[skin != -1 ? skin : first >= 0 ? first : second];
            return !string.IsNullOrEmpty(name) ? name : fallbackDefault ? names[0] : null;
        }
        return sampleName;
    }

    public string GetPartSampleCustom(string partType, MobuPartStructure partStructure, int stage, int skin)
    {
        if (partStructure == null)
        {
            return null;
        }
        // Of the gene's groups only the first picks the row.
        var group = partStructure.groups[0];
        if (FindPart(group.@class.ToString(), partType, group.value) is not { } part)
        {
            return null;
        }
        var names = stage == 1 ? part.skinsLv2 : part.skins;
        // A skin that is out of range or has a blank name falls back to the first name, so the
        // chosen list must not be empty.
        string name = skin >= 0 && skin < names.Count ? names[skin] : null;
        return string.IsNullOrEmpty(name) ? names[0] : name;
    }

    /// <summary>
    /// Goes through the static class because this.GetMobuBodyStructure512(genes) would bind to this
    /// very method and recurse without end. The same holds for GetAdultCombo and
    /// GetMobuColorPartShift below.
    /// </summary>
    public MobuBodyStructure GetMobuBodyStructure512(BigInteger genes) => MobuGenesStuffExtensions.GetMobuBodyStructure512(this, genes);

    public Dictionary<string, string> GetAdultCombo(MobuBodyStructure bodyStructure) =>
        MobuGenesStuffExtensions.GetAdultCombo(this, bodyStructure);

    public int GetMobuColorVariant(int primaryValue, int bodySkin, string bodyClass) =>
        MobuGenesStuffExtensions.GetMobuColorsVariant(this, primaryValue, bodySkin, bodyClass);

    public int GetMobuColorPartShift(int variantIndex) => MobuGenesStuffExtensions.GetMobuColorPartShift(this, variantIndex);
}
