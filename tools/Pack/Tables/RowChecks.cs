/*
 * Checks a finished row by its client type and returns the first fault as text, which TablePass
 * reports at the row's place. For a starter the genes are decoded and compared with the class and
 * parts in its columns.
 */
using System;
using System.Linq;

namespace Mobu.Pack;

/// <summary>Rules that a row has to keep besides the types of its cells.</summary>
public static class RowChecks
{
    /// <returns>What is wrong with the row; null for nothing.</returns>
    public static string? FaultOf(object row) => row switch
    {
        TooltipRefInfo { liName: < 0 } => "The row has no name",
        StarterMobuInfo starter => FaultOf(starter),
        _ => null,
    };

    private static string? FaultOf(StarterMobuInfo starter)
    {
        var body = GeneText.Decode(starter.genes);
        if (!body.@class.ToString().Equals(starter.@class.ToString(), StringComparison.OrdinalIgnoreCase))
        {
            return $"The genes are those of class {body.@class}";
        }
        string[] ids = [starter.eyesId, starter.mouthId, starter.earsId, starter.hornId, starter.backId, starter.tailId];
        // The last three characters of a part's id are cut off, so the row may name any id that
        // begins with the rest, in whichever of its columns.
        var born = GeneText.PartOrder.Select(type => GeneText.PartId(type, body.parts[type])[..^3]).ToArray();
        var wrong = Array.FindIndex(born, part => !ids.Any(id => id?.StartsWith(part, StringComparison.Ordinal) == true));
        return wrong < 0 ? null : $"The genes hold {born[wrong]}, which the row doesn't name";
    }
}
