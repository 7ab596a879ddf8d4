/*
 * Builds the client's tables from a folder of sheets and JSON files and writes them as one JSON
 * array. The constructor reads plain sheets, then inner sheets, then JSON files; ReadRows does the
 * work for each sheet, with CellReader for the cells. Ids that name other rows are only gathered
 * while reading, and CheckReferences compares them with the finished tables. AddDocuments and
 * CheckMoves therefore belong before CheckReferences. Problems in cells and rows go to the shared
 * faults, so that one run can show many of them.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Text;
using System.Text.RegularExpressions;
using Core;
using Mobu.Rules;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mobu.Pack;

/// <summary>
/// Reads a sheet for each table, named like it. Rows within rows have a sheet of their own, "ItemPackInfos.entries.csv",
/// whose column "of" names the outer row.
/// </summary>
public sealed class TablePass
{
    private const string OuterRow = "of";

    /// <summary>What a card does, for the battle's rules; the client only shows the description.</summary>
    private const string Effects = "effects";

    /// <summary>
    /// Kept until CheckReferences, since a row may name one of a table that is read later.
    /// </summary>
    private readonly List<(Cell Cell, string Id, string Table)> references = [];
    /// <summary>
    /// By the name of the client's type. Setting a name again replaces the earlier table.
    /// </summary>
    private readonly Dictionary<string, Table> tables = [];
    private readonly CellReader cells;
    private readonly TextPass texts;
    private readonly Faults faults;
    /// <summary>
    /// Documents of a ConfigData type: they have no rows to look up, and Write puts them after the
    /// tables.
    /// </summary>
    private readonly List<JObject> configurations = [];
    /// <summary>
    /// Made only when the first cell with a picture is met.
    /// </summary>
    private readonly Lazy<DrawnPictures> pictures = new();

    public TablePass(string folder, TextPass texts, Faults faults)
    {
        this.texts = texts;
        this.faults = faults;
        cells = new CellReader(texts, faults);
        // A dot left in the name marks an inner sheet: "ItemPackInfos.entries" goes to the second
        // group. These wait until the plain sheets are read, because their rows are put into rows
        // that must exist by then. The ordinal order keeps the sheets in the same order on every
        // machine.
        var paths = Directory.GetFiles(folder, "*.csv").Order(StringComparer.Ordinal).ToLookup(path => Path.GetFileNameWithoutExtension(path).Contains('.'));
        foreach (var sheet in paths[false].Select(path => new Sheet(path, faults)))
        {
            ReadTable(sheet);
        }
        foreach (var sheet in paths[true].Select(path => new Sheet(path, faults)))
        {
            ReadInnerRows(sheet);
        }
        foreach (var path in Directory.GetFiles(folder, "*.json"))
        {
            ReadWholeTable(path);
        }
    }

    public IReadOnlyCollection<Table> Tables => tables.Values;

    /// <summary>Whole documents, such as the steps of a tutorial, are rows of a table too, named like their files.</summary>
    public void AddDocuments(string folder)
    {
        // Set even when the folder is missing; the table is then empty.
        var table = tables[nameof(RawTextInfos)] = new Table(typeof(RawTextInfos));
        foreach (var path in Directory.Exists(folder) ? Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal).ToArray() : [])
        {
            var id = Path.GetFileNameWithoutExtension(path);
            try
            {
                // Parsing finds broken JSON, and printing it again drops the white space. The
                // document stays a string within its row and isn't nested as JSON.
                var text = JToken.Parse(File.ReadAllText(path)).ToString(Formatting.None);
                table.Rows.Add(new(new() { [nameof(RawTextInfo.id)] = id, [nameof(RawTextInfo.text)] = text }, new(path, 1, "")) { Id = id });
            }
            catch (JsonReaderException fault)
            {
                faults.Add(new(path, fault.LineNumber, ""), fault.Message);
            }
        }
    }

    /// <summary>Only the server reads the moves of foes, but without any a foe can't fight.</summary>
    public void CheckMoves(Sheet moves)
    {
        // The rows are read for their checks and for the foes they name, but join no table, so
        // Write leaves them out. Their references are gathered like those of other sheets.
        var able = ReadRows(moves, typeof(ChimeraMoveInfo)).Select(move => (string?)move.Json[nameof(ChimeraMoveInfo.chimeraId)]).ToHashSet();
        foreach (var foe in tables[nameof(ChimeraInfos)].Rows.Where(foe => !able.Contains(foe.Id)))
        {
            faults.Add(foe.Place, $"{moves.Name} has no row \"{foe.Id}\"");
        }
    }

    /// <summary>Once everything is read.</summary>
    public void CheckReferences()
    {
        // Rows without an id are left out, so a reference can't match them.
        var ids = tables.Values.ToDictionary(table => table.Name, table => table.Ids.ToHashSet());
        foreach (var (cell, id, table) in references)
        {
            // A table that was never read counts like one without the row.
            if (!ids.TryGetValue(table, out var known) || !known.Contains(id))
            {
                faults.Add(cell.Place, $"{table} has no row \"{id}\"");
            }
        }
    }

    /// <summary>
    /// Each table becomes an object with its type, its own members and its rows under "_items". The
    /// type stands first, where Json.NET expects it by default.
    /// </summary>
    public byte[] Write() => Encoding.UTF8.GetBytes(new JArray(tables.Values.Select(table =>
        new JObject([new JProperty("$type", table.Type.FullName), .. table.Members, new JProperty("_items", table.Rows.Select(row => row.Json))])).Concat(configurations)).ToString(Formatting.None));

    /// <param name="codes">Tools that no player will ever hold.</param>
    public void LeaveOutOfCollection(IEnumerable<string?> codes)
    {
        // Works on rows already read and overrides what the sheet says, so it has to run before
        // Write.
        foreach (var row in tables[nameof(ToolCardInfos)].Rows.Where(row => codes.Contains(row.Id)))
        {
            row.Json[nameof(CardInfo.collectionDisplay)] = false;
        }
    }

    /// <summary>The place of a row's name among the texts.</summary>
    public int NameOf(Mark mark) =>
        (int)tables[mark.Table].Rows.Find(row => row.Id == mark.Id)!.Json[nameof(TooltipRefInfo.liName)]!;

    private void ReadTable(Sheet sheet)
    {
        if (Table.Find(sheet.Name) is not { } table)
        {
            faults.Add(sheet.PlaceOf(1, 0), $"The client has no table {sheet.Name}");
            return;
        }
        tables[table.Name] = table;
        var ids = new HashSet<string>();
        foreach (var row in ReadRows(sheet, table.RowType))
        {
            table.Rows.Add(row);
            // The row is made into the client's own type, so that its id and the row checks come
            // from the values the client would see. Rows from inner sheets aren't in it yet.
            var read = row.Json.ToObject(table.RowType, Json.Shared)!;
            if (RowChecks.FaultOf(read) is { } fault)
            {
                faults.Add(row.Place, fault);
            }
            if (read is not IIdentifiable identifiable)
            {
                continue;
            }
            // This replaces an id that the column "of" may have set; here the client's type
            // decides.
            row.Id = identifiable.Id;
            if (row.Id == null)
            {
                faults.Add(row.Place, "The row has no id");
            }
            else if (!ids.Add(row.Id))
            {
                // The row stays in the table; only the fault tells of it.
                faults.Add(row.Place, $"The id \"{row.Id}\" stands here a second time");
            }
        }
    }

    /// <summary>A table that knows more than its rows is no sheet.</summary>
    private void ReadWholeTable(string path)
    {
        var name = Path.GetFileNameWithoutExtension(path);
        // Configurations are tried first, since they are no lists and Table.Find would refuse
        // them.
        if (typeof(ConfigData).Assembly.GetType($"Mobu.{name}") is { } type && type.IsAssignableTo(typeof(ConfigData)))
        {
            configurations.Add(new([new JProperty("$type", type.FullName), .. JObject.Parse(File.ReadAllText(path)).Properties()]));
            return;
        }
        if (Table.Find(name) is not { } table)
        {
            faults.Add(path, 1, "The client has no such table");
            return;
        }
        tables[table.Name] = table;
        var json = JObject.Parse(File.ReadAllText(path));
        // Write puts these back beside the rows.
        table.Members.AddRange(json.Properties().Where(member => member.Name != "_items"));
        foreach (var row in json["_items"]!.Cast<JObject>())
        {
            // The parser keeps line numbers, so a fault can point to the row within the file.
            var place = new Place(path, ((IJsonLineInfo)row).LineNumber, "_items");
            table.Rows.Add(new(row, place));
            // These rows don't pass through ReadRows, so their references are gathered here: each
            // "itemID" at any depth. The rows get no Id.
            references.AddRange(row.Descendants().OfType<JProperty>().Where(member => member.Name == "itemID")
                .Select(member => (new Cell($"{member.Value}", place), $"{member.Value}", nameof(ItemInfos))));
        }
    }

    private void ReadInnerRows(Sheet sheet)
    {
        // The first part names the table, the second the field as the class spells it, not in
        // snake case.
        var names = sheet.Name.Split('.');
        var field = tables.TryGetValue(names[0], out var table) ? table.RowType.GetField(names[1]) : null;
        if (field == null || CellReader.ElementOfList(field.FieldType) is not { } rowType)
        {
            faults.Add(sheet.PlaceOf(1, 0), $"No table has rows with a list {sheet.Name}");
            return;
        }
        // Here an inner row's Id is the text of its "of" column, and so the key of its outer row.
        var outerRows = table!.Rows.Where(row => row.Id != null).ToDictionary(row => row.Id!);
        foreach (var row in ReadRows(sheet, rowType))
        {
            if (row.Id == null || !outerRows.TryGetValue(row.Id, out var outer))
            {
                faults.Add(row.Place, $"{names[0]} has no row \"{row.Id}\"");
                continue;
            }
            // The first inner row makes the list, unless a cell of the outer row has already
            // filled it; later ones are added in the sheet's order.
            if (outer.Json[KeyOf(field)] is not JArray list)
            {
                outer.Json[KeyOf(field)] = list = [];
            }
            list.Add(row.Json);
        }
    }

    /// <summary>
    /// Runs only as the caller takes the rows, and adds faults and references on the way. Each
    /// result must be gone through once: a second time would add them again.
    /// </summary>
    private IEnumerable<Row> ReadRows(Sheet sheet, Type rowType)
    {
        var fields = CSVSerializer.GetFieldInfos(rowType).ToDictionary(field => field.nameSnakeCase, field => field.fieldInfo);
        for (var i = 0; i < sheet.Columns.Length; i++)
        {
            // These two columns are no members of the client's type and are handled by name below.
            if (sheet.Columns[i] is not (OuterRow or Effects) && !fields.ContainsKey(sheet.Columns[i]))
            {
                faults.Add(sheet.PlaceOf(1, i), $"{rowType.Name} has no such member");
            }
        }
        foreach (var row in sheet.Rows.SelectMany(Repeat))
        {
            // The first cell gives the place of the whole row, so a row needs at least one cell.
            var read = new Row([], row[0].Place);
            foreach (var cell in row)
            {
                if (cell.Column == OuterRow)
                {
                    read.Id = cell.Text;
                }
                else if (cell.Column == Effects)
                {
                    // The text is written as it stands; ReadEffects only checks it and gathers
                    // what it names.
                    read.Json[Effects] = cell.Text;
                    ReadEffects(cell, read.Json);
                }
                else if (fields.TryGetValue(cell.Column, out var field) && cells.Read(cell, field) is { } value)
                {
                    read.Json[KeyOf(field)] = value;
                    Follow(cell, sheet.Name);
                    if (field.Name == nameof(CardInfo.attributes))
                    {
                        CheckAttributes(cell);
                    }
                    if (field.Name == nameof(TooltipRefInfo.liDesc) && rowType.IsAssignableTo(typeof(TooltipRefInfo)))
                    {
                        AddMarks(cell, read.Json);
                    }
                }
            }
            yield return read;
        }
    }

    /// <summary>A cell "1..40" stands for one row with each of these numbers.</summary>
    private static IEnumerable<List<Cell>> Repeat(List<Cell> row)
    {
        // Only the first such cell is spread; a second one would stay as text.
        var place = row.FindIndex(cell => Regex.IsMatch(cell.Text, @"^\d+\.\.\d+$"));
        if (place < 0)
        {
            return [row];
        }
        var ends = row[place].Text.Split("..").Select(int.Parse).ToArray();
        // "3..5" counts 5 - 3 + 1 = 3 rows, with 3, 4 and 5. The other cells are the same in each,
        // and the changed cell keeps its place for faults.
        return Enumerable.Range(ends[0], ends[1] - ends[0] + 1)
            .Select(number => row.Select((cell, i) => i == place ? cell with { Text = $"{number}" } : cell).ToList());
    }

    private void Follow(Cell cell, string table)
    {
        if (References.TableOf(table, cell.Column) is { } target)
        {
            // "12|15,-1" gives references to 12 and 15; -1 stands for none.
            references.AddRange(cell.Text.Split('|', ',').Where(id => !References.IsNone(id)).Select(id => (cell, id, target)));
        }
        // A picture is looked up by the whole cell, which isn't split.
        if (DrawnPictures.AreIn(table, cell.Column) && !pictures.Value.Contain(cell.Text))
        {
            faults.Add(cell.Place, $"There is no picture \"{cell.Text}\", which belongs in {DrawnPictures.FileOf(cell.Text)}");
        }
    }

    /// <summary>What a description speaks of is explained in the row's tooltip.</summary>
    private void AddMarks(Cell cell, JObject row)
    {
        foreach (var mark in texts.MarksOf(cell.Text))
        {
            // Each mark has to name an existing row and is also listed in the row itself, under
            // the key that the mark brings.
            references.Add((cell, mark.Id, mark.Table));
            AddTo(row, mark.ListKey, mark.Id);
        }
    }

    private static void AddTo(JObject row, string key, string id)
    {
        // A list that is already there is extended, so several marks can share one key.
        if (row[key] is not JArray list)
        {
            row[key] = list = [];
        }
        list.Add(id);
    }

    /// <summary>They are words that the battle's rules know.</summary>
    private void CheckAttributes(Cell cell)
    {
        try
        {
            // The result is dropped: only the exception for an unknown word matters.
            Ability.Read(new([new(cell.Column, cell.Text)]));
        }
        catch (ArgumentException fault)
        {
            faults.Add(cell.Place, fault.Message);
        }
    }

    private void ReadEffects(Cell cell, JObject row)
    {
        try
        {
            // Text that can't be parsed throws here, before any reference is added.
            var effects = Effect.ParseAll(cell.Text);
            // An effect can name two statuses, one that it gives and one that its condition asks
            // for: "if has Burn: give target Bleed 2" needs both Bleed and Burn.
            var statuses = effects.Where(effect => effect.Verb == Verb.Give).Select(effect => effect.Status)
                .Concat(effects.Where(effect => effect.Condition is Condition.Has or Condition.Me).Select(effect => effect.Asked));
            references.AddRange(statuses.Select(status => (cell, $"{status}", nameof(StatusInfos))));
            if (effects.Any(effect => effect.Condition == Condition.First))
            {
                // By this the client knows which cards glow until one has been played.
                AddTo(row, nameof(TooltipRefInfo.refTooltips), "Initial");
            }
        }
        catch (FormatException fault)
        {
            faults.Add(cell.Place, fault.Message);
        }
    }

    /// <summary>
    /// Columns are found by snake case, but the JSON needs the name that the serializer reads: that
    /// of the attribute if there is one, else the field's.
    /// </summary>
    private static string KeyOf(FieldInfo field) => field.GetCustomAttribute<JsonPropertyAttribute>()?.PropertyName ?? field.Name;
}
