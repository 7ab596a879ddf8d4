/*
 * Fills records by reflection from sheets of text cells. A sheet is read in one of two ways:
 * CreateArray makes one record of each row after the header, and CreateIdValue makes a single
 * record whose members each have a row. Both match members to cells by name, then pass the cell
 * through SetValue, which skips empty ones, and Convert, which turns text into the member's type.
 * The member lists of each type are cached, so reflection looks them up once and not for every
 * row.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Text;
using Core;

/// <summary>Sheets to records: the first row names the columns, every further row fills one record.</summary>
public static class CSVSerializer
{
    /// <summary>Whether a member's column has the member's own name or its snake-case form.</summary>
    public enum Convension
    {
        /// <summary>
        /// Looks for the member's own name only; a CSVHeader attribute has no effect.
        /// </summary>
        None,
        /// <summary>
        /// Looks for the name from ColumnName first, then for the member's own.
        /// </summary>
        SnakeCase,
    }

    /// <summary>
    /// The second value is the CSVHeader text when the member has that attribute, and the
    /// snake-case name otherwise.
    /// </summary>
    public sealed record FieldInfoEx(FieldInfo fieldInfo, string nameSnakeCase);

    public sealed record PropertyInfoEx(PropertyInfo propertyInfo, string nameSnakeCase);

    /// <summary>
    /// Private members are filled too, except those that a base class declares private.
    /// </summary>
    private const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>
    /// Shared by all callers for the life of the process, and concurrent so that several threads
    /// may deserialize.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, List<FieldInfoEx>> cacheFieldInfos = [];
    private static readonly ConcurrentDictionary<Type, List<PropertyInfoEx>> cachePropertyInfos = [];

    public static Array Deserialize(Type type, string text, Convension convension = Convension.None) =>
        CreateArray(type, ParseCSV(text), convension);

    public static T[] Deserialize<T>(string text, Convension convension = Convension.None) =>
        Deserialize<T>(ParseCSV(text), convension);

    public static T[] Deserialize<T>(byte[] bytes, Convension convension = Convension.None) =>
        Deserialize<T>(ParseCSV(bytes), convension);

    public static T[] Deserialize<T>(List<string[]> sheet, Convension convension = Convension.None) =>
        (T[])CreateArray(typeof(T), sheet, convension);

    public static T DeserializeIdValue<T>(string text, int idColumn = 0, int valueColumn = 1) =>
        DeserializeIdValue<T>(ParseCSV(text), idColumn, valueColumn);

    public static T DeserializeIdValue<T>(List<string[]> sheet, int idColumn = 0, int valueColumn = 1) =>
        (T)CreateIdValue(typeof(T), sheet, idColumn, valueColumn, Convension.None);

    public static List<string[]> ParseCSV(string text, char separator = ',') => CsvText.Parse(text, separator);

    public static List<string[]> ParseCSV(byte[] bytes, char separator = ',')
    {
        // The reader drops a byte order mark, which would otherwise become part of the first
        // column's name.
        using var reader = new StreamReader(new MemoryStream(bytes), Encoding.UTF8);
        return ParseCSV(reader.ReadToEnd(), separator);
    }

    /// <summary>
    /// The sheet needs its header row: with that row alone the result is an empty array, and
    /// without it sheet[0] throws.
    /// </summary>
    public static Array CreateArray(Type type, List<string[]> sheet, Convension convension)
    {
        var columns = Columns(sheet[0]);
        var records = Array.CreateInstance(type, sheet.Count - 1);
        for (var i = 1; i < sheet.Count; i++)
        {
            records.SetValue(Create(sheet[i], columns, type, convension), i - 1);
        }
        return records;
    }

    public static object Create(string[] cells, Dictionary<string, int> columns, Type type, Convension convension)
    {
        // Held as an object, so that a struct is filled in its box and not in a copy. The
        // parameterless constructor may be private.
        var record = Activator.CreateInstance(type, nonPublic: true)!;

        string Cell(string columnName, string name)
        {
            var key = convension == Convension.SnakeCase ? columnName : name;
            // A missing column and a row too short to reach it both give an empty text, which
            // SetValue skips, so the member keeps the value its constructor gave.
            return (columns.TryGetValue(key, out var column) || columns.TryGetValue(name, out column)) && column < cells.Length
                ? cells[column]
                : "";
        }

        foreach (var (field, columnName) in GetFieldInfos(type))
        {
            SetValue(record, field, Cell(columnName, field.Name));
        }
        foreach (var (property, columnName) in GetPropertyInfos(type))
        {
            if (property.CanWrite)
            {
                SetValue(record, property, Cell(columnName, property.Name));
            }
        }
        return record;
    }

    /// <summary>Fills one record from a sheet that has one row for each member.</summary>
    public static object CreateIdValue(Type type, List<string[]> sheet, int idColumn, int valueColumn, Convension convension)
    {
        var record = Activator.CreateInstance(type, nonPublic: true)!;
        // Leaves out the header and rows without an id. Only spaces at the end of an id are cut,
        // and two rows with the same id make ToDictionary throw.
        var rows = sheet.Skip(1)
            .Where(row => row[idColumn].Length > 0)
            .ToDictionary(row => row[idColumn].TrimEnd(' '));

        // Hands back the whole row, so the caller must check that it reaches the value column.
        bool TryFind(string columnName, string name, [NotNullWhen(true)] out string[]? row) =>
            rows.TryGetValue(convension == Convension.SnakeCase ? columnName : name, out row) || rows.TryGetValue(name, out row);

        foreach (var (field, columnName) in GetFieldInfos(type))
        {
            // A field without a row is logged and keeps its value; a property without one is
            // passed over silently.
            if (!TryFind(columnName, field.Name, out var row))
            {
                Log.Debug("Miss " + field.Name);
            }
            else if (valueColumn < row.Length)
            {
                SetValue(record, field, row[valueColumn]);
            }
        }
        foreach (var (property, columnName) in GetPropertyInfos(type))
        {
            if (TryFind(columnName, property.Name, out var row) && valueColumn < row.Length)
            {
                SetValue(record, property, row[valueColumn]);
            }
        }
        return record;
    }

    public static void SetValue(object record, FieldInfo field, string cell)
    {
        // A field keeps its value when the text names none of the enumeration's values; a property doesn't.
        if (cell.Length > 0 && (!field.FieldType.IsEnum || Enum.GetNames(field.FieldType).Contains(cell)))
        {
            field.SetValue(record, Convert(cell, field.FieldType));
        }
    }

    public static void SetValue(object record, PropertyInfo property, string cell)
    {
        // An empty cell leaves the property's value alone and doesn't clear it.
        if (cell.Length > 0)
        {
            property.SetValue(record, Convert(cell, property.PropertyType));
        }
    }

    public static List<FieldInfoEx> GetFieldInfos(Type type) => cacheFieldInfos.GetOrAdd(type, _ =>
        type.GetFields(Members).Select(field => new FieldInfoEx(field, ColumnName(field))).ToList());

    public static List<PropertyInfoEx> GetPropertyInfos(Type type) => cachePropertyInfos.GetOrAdd(type, _ =>
        type.GetProperties(Members).Select(property => new PropertyInfoEx(property, ColumnName(property))).ToList());

    private static string ColumnName(MemberInfo member) =>
        member.GetCustomAttribute<CSVHeaderAttribute>()?.header ?? member.Name.SnakeCase();

    private static Dictionary<string, int> Columns(string[] header)
    {
        var columns = new Dictionary<string, int>();
        for (var i = 0; i < header.Length; i++)
        {
            // Two columns with exactly the same header make this throw.
            columns.Add(header[i], i);
        }
        // A second pass, so that exact names win: with "Item ID" in column 0 and "itemid" in
        // column 3, "itemid" stays 3.
        for (var i = 0; i < header.Length; i++)
        {
            // "Item ID" is found as itemid, too.
            columns.TryAdd(string.Concat(header[i].Where(char.IsAsciiLetterOrDigit)).ToLowerInvariant(), i);
        }
        return columns;
    }

    private static object Convert(string cell, Type type)
    {
        // Keeps the decimal point a point, whatever the machine's language.
        var culture = CultureInfo.InvariantCulture;
        if (type.IsArray)
        {
            // "1,2,3" becomes three elements. Each goes straight to ChangeType, without the steps
            // for enumerations and decimals below.
            var pieces = cell.Split(',');
            var element = type.GetElementType()!;
            var values = Array.CreateInstance(element, pieces.Length);
            for (var i = 0; i < pieces.Length; i++)
            {
                values.SetValue(System.Convert.ChangeType(pieces[i], element, culture), i);
            }
            return values;
        }
        if (type.IsEnum)
        {
            // Takes a number as well as a name, but SetValue lets only names through for a field.
            return Enum.Parse(type, cell);
        }
        if (cell.Contains('.') && (type == typeof(short) || type == typeof(int) || type == typeof(long)))
        {
            // ChangeType refuses a text like "2.0" for a whole number, so it goes through float.
            // Halves round to the even neighbour: "2.5" gives 2 and "3.5" gives 4.
            return System.Convert.ChangeType(float.Parse(cell, culture), type, culture);
        }
        // Text that doesn't fit the type throws, and nothing here catches it, so one bad cell ends
        // the whole call.
        return System.Convert.ChangeType(cell, type, culture);
    }
}
