/*
 * Joins two tables by mobu_id: one gives the genes, the other the stages. Each stage row with an
 * asset becomes a JSON file below the figures folder, holding the genes, whether the parts are
 * grown, and the size.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;

namespace Mobu.Pack.Creatures;

/// <summary>Writes a figure for each stage of each starter, where its row says. A starter grows, and later so do its parts.</summary>
public static class StarterFigures
{
    /// <summary>
    /// Stage 2 gives 0.92 + 2 * 0.04 = 1, and is also the first with grown parts.
    /// </summary>
    private const float Newborn = 0.92f, GrowthOfAStage = 0.04f;
    private const int StageOfGrownParts = 2;

    public static void Write(string tables, string figures)
    {
        // Each mobu_id may stand in this table only once, as a second one would throw.
        var genes = Rows(tables, "StarterMobuInfos").ToDictionary(row => row["mobu_id"], row => row["genes"]);
        foreach (var row in Rows(tables, "StarterMobusStageInfos").Where(row => row.ContainsKey("asset")))
        {
            int stage = int.Parse(row["body_stage"], CultureInfo.InvariantCulture);
            string file = Path.Combine(figures, row["asset"] + ".json");
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            CreaturePass.WriteJson(file, new
            {
                genes = genes[row["mobu_id"]],
                grown = stage >= StageOfGrownParts,
                size = MathF.Round(Newborn + GrowthOfAStage * stage, 2),
            });
        }
    }

    internal static IEnumerable<Dictionary<string, string>> Rows(string tables, string name)
    {
        var rows = CSVSerializer.ParseCSV(File.ReadAllBytes(Path.Combine(tables, name + ".csv")));
        // The first row names the columns. Zip stops at the shorter side, so a row that ends early
        // lacks the keys of its last columns.
        return rows.Skip(1).Select(row => rows[0].Zip(row).ToDictionary(cell => cell.First, cell => cell.Second));
    }
}
