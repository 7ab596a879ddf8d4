using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;

namespace Mobu.Pack;

/// <summary>A CSV file of the content with the places of its cells.</summary>
public sealed class Sheet
{
    private readonly string path;
    private readonly List<string[]> rows;

    public Sheet(string path, Faults faults)
    {
        this.path = path;
        // Each line is read for itself, so that an open quote spoils no other.
        var lines = File.ReadAllLines(path);
        rows = [.. lines.Select(line => CSVSerializer.ParseCSV(line).FirstOrDefault([]))];
        foreach (var (i, _) in lines.Index().Where(line => Regex.Count(line.Item, @"(?<!\\)""") % 2 == 1))
        {
            faults.Add(path, i + 1, "A quote stays open");
        }
    }

    public string Name => Path.GetFileNameWithoutExtension(path);

    public string[] Columns => rows.FirstOrDefault() ?? [];

    /// <summary>Each row below the header as its filled cells.</summary>
    public IEnumerable<List<Cell>> Rows => rows.Skip(1).Select((row, i) =>
        row.Select((text, column) => new Cell(text, PlaceOf(i + 2, column))).Where(cell => cell.Text.Length > 0).ToList()).Where(row => row.Count > 0);

    public Place PlaceOf(int row, int column) => new(path, row, column < Columns.Length ? Columns[column] : $"number {column + 1}, which has no name");
}

public sealed record Cell(string Text, Place Place)
{
    public string Column => Place.Column;
}
