using System.Collections.Generic;
using Brelvane.MobuMixer;

namespace Mobu.Look;

/// <summary>
/// A stored figure: not a skeleton of its own, but what to build it from. It names genes, or a body with its parts and
/// colours, and gets all animations that creatures have.
/// </summary>
public sealed class FigureRecipe
{
    public string genes;

    public string body;
    public Dictionary<string, string> parts = [];
    public string @class;
    public int skin;
    public int color;

    public float size = 1;

    /// <summary>The samples and the palette, as the figure builder takes them.</summary>
    public (Dictionary<string, string> Combo, byte Variant) Read(IMobuGenesStuff stuff)
    {
        if (genes != null)
        {
            var structure = stuff.GetMobuBodyStructure512(GeneText.Parse(genes));
            return (stuff.GetAdultCombo(structure),
                (byte)stuff.GetMobuColorVariant(structure.primaryColors[0], structure.bodySkin, structure.@class.ToString()));
        }
        var combo = new Dictionary<string, string> { ["body"] = "body-" + body, ["body-class"] = @class };
        foreach (var type in GeneText.PartOrder)
            combo[type.ToString()] = parts.GetValueOrDefault(type.ToString());
        combo["ear"] = combo["ears"];
        return (combo, (byte)stuff.GetMobuColorVariant(color, skin, @class));
    }
}
