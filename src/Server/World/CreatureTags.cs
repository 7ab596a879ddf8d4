/*
 * Turns the numbers in a creature's genes into collection names, by using each number as an index
 * into one of three lists of names.
 */
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

/// <summary>The collections to which a creature belongs by its looks.</summary>
internal static class CreatureTags
{
    /// <summary>
    /// The position is the gene's number, so names must not be reordered. An empty name means no
    /// collection.
    /// </summary>
    private static readonly string[] contributions = ["", "Tovren", "Tarvex", "TarvexII"];
    private static readonly string[] bodySkins = ["", "Frosty", "Wavy", "Nightmare"];
    /// <summary>
    /// Several numbers may share a name: 6, 7 and 8 all give Summer2022, which the set then holds
    /// once.
    /// </summary>
    private static readonly string[] partSkins =
    [
        "", "Mystic", "AgamoGenesis", "Japanese", "Xmas2018", "Xmas2019", "Summer2022", "Summer2022", "Summer2022",
        "Shiny2022", "Shiny2022", "Shiny2022", "Nightmare", "NightmareShiny",
    ];

    public static HashSet<string> Of(Creature creature)
    {
        // Reads the genes of birth, so a morph doesn't change the tags.
        var body = GeneText.Decode(creature.Genes);
        HashSet<string> tags = [Name(contributions, body.contribution), Name(bodySkins, body.bodySkin), .. body.parts.Values.Select(part => Name(partSkins, part.skin))];
        tags.Remove("");
        return tags;
    }

    /// <summary>
    /// A number outside the list, such as 14 for partSkins, gives "", which Of removes.
    /// </summary>
    private static string Name(string[] names, int value) => names.ElementAtOrDefault(value) ?? "";
}
