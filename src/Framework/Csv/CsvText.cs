/*
 * Reads the whole text in one pass, with `quoted` deciding what each letter means. The local
 * functions EndCell and EndRow move text from `cell` to `row` to `sheet`, so a quoted cell may
 * hold separators and line breaks.
 */
using System.Collections.Generic;
using System.Text;

namespace Core;

/// <summary>
/// Splits a sheet into cells. The dialect is the game's own: \" and "" are quotes inside a quoted cell, \n a line break,
/// and a closing quote ends the cell even when more text follows.
/// </summary>
internal static class CsvText
{
    public static List<string[]> Parse(string text, char separator)
    {
        var sheet = new List<string[]>();
        var row = new List<string>();
        var cell = new StringBuilder();
        var quoted = false;

        void EndCell()
        {
            row.Add(cell.ToString());
            cell.Clear();
        }

        // An empty unquoted cell at the row's end is dropped, so "a," gives one cell and rows can
        // differ in length. After "\r\n" the second call finds nothing and adds no row.
        void EndRow()
        {
            if (cell.Length > 0)
            {
                EndCell();
            }
            if (row.Count > 0)
            {
                sheet.Add(row.ToArray());
                row.Clear();
            }
        }

        for (var i = 0; i < text.Length; i++)
        {
            var letter = text[i];
            var next = i + 1 < text.Length ? text[i + 1] : '\0';
            if (!quoted)
            {
                if (letter is '\r' or '\n')
                {
                    EndRow();
                }
                else if (letter == separator)
                {
                    EndCell();
                }
                else if (letter == '"')
                {
                    // Text already in the cell stays: x"y" becomes xy.
                    quoted = true;
                }
                else
                {
                    cell.Append(letter);
                }
            }
            else if (next == '"' && letter is '\\' or '"')
            {
                // Must be tested before the closing quote, or "" would end the cell.
                cell.Append('"');
                i++;
            }
            else if (letter == '\\' && next == 'n')
            {
                cell.Append('\n');
                i++;
            }
            else if (letter == '"')
            {
                EndCell();
                quoted = false;
                // The cell has ended already; reading the separator as well would add an empty
                // one.
                i += next == separator ? 1 : 0;
            }
            else
            {
                cell.Append(letter);
            }
        }
        // Takes the last row when no line break follows it.
        EndRow();
        return sheet;
    }
}
