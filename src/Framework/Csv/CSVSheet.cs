/*
 * Holds a sheet as rows of texts in `data`, filled from lines by the Load methods or row by row
 * with AddRow, and written back by Save. The first row doubles as the header: lookups by column
 * name search it and then read the cell by index. Values stay texts until a typed getter parses
 * them.
 */
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>A sheet of plain texts that can be read, changed and saved. Quotes never reach over a line's end.</summary>
public class CSVSheet
{
    public List<List<string>> data = [];
    public char fieldDelimiter = ',';
    public char textDelimiter = '"';

    /// <summary>
    /// Counts the header too, so with 4 rows the records are rows 1 to 3.
    /// </summary>
    public int NumberRow => data.Count;

    public void Load(string filename) => LoadContent(File.ReadAllLines(filename));

    /// <summary>A sheet that comes with the game, by its path below the resources.</summary>
    public void LoadResource(string filename) => Load(Content.Find($"resources/{filename}.csv") ?? filename);

    /// <summary>
    /// Replaces the rows held so far. Blank lines are dropped first, so row numbers can be smaller
    /// than line numbers.
    /// </summary>
    public void LoadContent(IEnumerable<string> lines) =>
        data = lines.Where(line => !string.IsNullOrWhiteSpace(line)).Select(ReadLine).ToList();

    public void Save(string filename) => File.WriteAllLines(filename, data.Where(row => row.Count > 0).Select(WriteLine));

    public void AddRow(params object[] values) =>
        data.Add(values.Select(value => string.Create(CultureInfo.InvariantCulture, $"{value}")).ToList());

    public string GetValue(int row, int col) =>
        row >= 0 && row < data.Count && col >= 0 && col < data[row].Count ? data[row][col] : "";

    /// <summary>
    /// An unknown column gives index -1, which the other overload answers with "".
    /// </summary>
    public string GetValue(int row, string colName) => data.Count == 0 ? "" : GetValue(row, data[0].IndexOf(colName));

    public int GetValueInt(int row, string colName, int defaultVal = 0) =>
        int.TryParse(GetValue(row, colName), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : defaultVal;

    public float GetValueFloat(int row, string colName, float defaultVal = 0) =>
        float.TryParse(GetValue(row, colName), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : defaultVal;

    /// <summary>
    /// A doubled quote flips `quoted` twice and so changes nothing: a,"b,c" splits into a and
    /// "b,c", which Unquote then strips.
    /// </summary>
    private List<string> ReadLine(string line)
    {
        var row = new List<string>();
        var start = 0;
        var quoted = false;
        for (var i = 0; i < line.Length; i++)
        {
            if (line[i] == textDelimiter)
            {
                quoted = !quoted;
            }
            else if (line[i] == fieldDelimiter && !quoted)
            {
                row.Add(Unquote(line[start..i]));
                start = i + 1;
            }
        }
        // No delimiter follows the last cell; "a," therefore yields a and an empty cell.
        row.Add(Unquote(line[start..]));
        return row;
    }

    private string Unquote(string cell)
    {
        // The length check keeps a lone quote from counting as both ends, where the range would
        // throw.
        var isQuoted = cell.Length > 1 && cell[0] == textDelimiter && cell[^1] == textDelimiter;
        return (isQuoted ? cell[1..^1] : cell).Replace($"{textDelimiter}{textDelimiter}", $"{textDelimiter}");
    }

    private string WriteLine(List<string> row) =>
        string.Join(fieldDelimiter, row.Select(cell =>
            cell.Length == 0 ? "" : $"{textDelimiter}{cell.Replace($"{textDelimiter}", $"{textDelimiter}{textDelimiter}")}{textDelimiter}"));
}
