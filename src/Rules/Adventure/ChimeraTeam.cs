using System.Collections.Generic;
using System.Linq;

namespace Mobu.Rules;

/// <summary>Chimeras that wait together at a lantern.</summary>
/// <param name="Members">Chimera, its wave, and its place in the wave.</param>
public sealed record ChimeraTeam(int Id, IReadOnlyList<(string Chimera, int Wave, int Position)> Members)
{
    private static readonly int[] strengths = [100, 115, 155, 155, 180];

    // The last digits of the id tell level and lantern.
    public int Level => Id % 1000 / 100;
    public int Lantern => Id % 100;

    /// <summary>In percent. Each lantern adds 8 % to the level's own.</summary>
    public int Strength => strengths[Level - 1] * (92 + 8 * Lantern) / 100;

    /// <summary>Places from 10 on belong to the second wave, from 20 on to the third.</summary>
    public static ChimeraTeam Read(TableRow row) => new(row.Number("id"),
        [.. row["members"].Split(',').Zip(row["member_positions"].Split(',').Select(int.Parse), (id, place) => (id, place / 10, place % 10))
            .OrderBy(member => member.Item2).ThenBy(member => member.Item3)]);
}
