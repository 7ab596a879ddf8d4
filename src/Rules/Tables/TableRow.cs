using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Core;

namespace Mobu.Rules;

/// <summary>A row of a table, read by column names: "hp_pct" and "hpPct" are the same, and so are a missing and an empty cell.</summary>
public sealed class TableRow
{
    private readonly Dictionary<string, string> cells = [];

    /// <param name="cells">Lists in a cell are parted by "|".</param>
    public TableRow(IEnumerable<KeyValuePair<string, string>> cells)
    {
        foreach (var (column, text) in cells)
        {
            this.cells[KeyOf(column)] = text;
        }
    }

    public string this[string column] => cells.GetValueOrDefault(KeyOf(column), "");

    public int Number(string column) => this[column] is "" ? 0 : int.Parse(this[column], CultureInfo.InvariantCulture);

    private static string KeyOf(string column) => column.Replace("_", "").ToLowerInvariant();

    public static List<TableRow> ReadFile(string path)
    {
        var lines = CsvText.Parse(File.ReadAllText(path), ',');
        return [.. lines.Skip(1).Select(row => new TableRow(lines[0].Zip(row, KeyValuePair.Create)))];
    }
}
