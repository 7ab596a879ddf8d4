using System.Collections.Generic;
using Brelvane.MobuMixer;

namespace Mobu.Look;

/// <summary>
/// A stored figure: not a skeleton of its own, but what to build it from. It names genes, or a body with its parts and
/// colours, and gets all animations that creatures have.
/// </summary>
public sealed class FigureRecipe
{
    /// <summary>Battles show stored figures in this scale, and screens in that of the canvas.</summary>
    private const float BattleScale = 0.0023f;

    public string genes;

    /// <summary>The parts that the genes name are grown ones.</summary>
    public bool grown;

    public string body;

    /// <summary>The body is that of a chimera, which wears no parts and has colours of its own.</summary>
    public bool isChimera;

    public Dictionary<string, string> parts = [];
    public string @class;
    public int skin;
    public int color;

    /// <summary>How large the figure is among others.</summary>
    public float size = 1;

    /// <summary>Canvas units for each unit of the drawings, unless somebody asks for another scale.</summary>
    public float scale = BattleScale;

    /// <summary>The samples and the palette, as the figure builder takes them.</summary>
    public (Dictionary<string, string> Combo, byte Variant) Read(IMobuGenesStuff stuff)
    {
        if (genes != null)
        {
            var structure = stuff.GetMobuBodyStructure512(GeneText.Parse(genes));
            foreach (var part in structure.parts.Values)
            {
                part.stage = grown ? 1 : 0;
            }
            return (stuff.GetAdultCombo(structure),
                (byte)stuff.GetMobuColorVariant(structure.primaryColors[0], structure.bodySkin, structure.@class.ToString()));
        }
        var combo = new Dictionary<string, string> { ["body"] = "body-" + body, ["body-class"] = @class };
        foreach (var type in GeneText.PartOrder)
        {
            combo[type.ToString()] = parts.GetValueOrDefault(type.ToString());
        }
        combo["ear"] = combo["ears"];
        return (combo, (byte)stuff.GetMobuColorVariant(color, skin, @class));
    }
}
