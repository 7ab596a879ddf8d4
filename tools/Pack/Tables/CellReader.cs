/*
 * Turns the text of one cell into JSON by the type of the field it fills. Read picks one of three
 * ways: a text key goes to the TextPass, a list is split and read piece by piece, and anything
 * else is a single value. What can't be read is added to the shared faults with its place instead
 * of being thrown, so that reading goes on.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Reflection;
using Newtonsoft.Json.Linq;

namespace Mobu.Pack;

/// <summary>
/// Turns a cell into the JSON value of its member. Lists are parted by "|", moments are written as "2026-01-31" or
/// "2026-01-31 18:00" in UTC, and a column whose member begins with "li" names a text by its key.
/// </summary>
public sealed class CellReader(TextPass texts, Faults faults)
{
    private static readonly string[] MomentForms = ["yyyy-MM-dd", "yyyy-MM-dd HH:mm", "yyyy-MM-dd HH:mm:ss"];

    public JToken? Read(Cell cell, FieldInfo field)
    {
        // This has to come first: such a field is an int, and its key would otherwise be refused
        // as no number.
        if (IsText(field))
        {
            return texts.IndexOf(cell.Text, cell.Place);
        }
        if (ElementOfList(field.FieldType) is { } element)
        {
            // A bad piece is reported and leaves a null in the array: "1|x" for a list of int
            // gives 1 and null.
            return new JArray(cell.Text.Split('|').Select(piece => One(piece, element, cell.Place)));
        }
        return One(cell.Text, field.FieldType, cell.Place);
    }

    /// <summary>
    /// The capital after "li" tells "liName" from an int such as "limit".
    /// </summary>
    public static bool IsText(FieldInfo field) =>
        field.FieldType == typeof(int) && field.Name.Length > 2 && field.Name.StartsWith("li", StringComparison.Ordinal) && char.IsUpper(field.Name[2]);

    /// <summary>The type of a list's elements; null for anything else.</summary>
    public static Type? ElementOfList(Type type) =>
        type != typeof(string) && type.GetInterfaces().Append(type).FirstOrDefault(i => i.IsGenericType && i.GetGenericTypeDefinition() == typeof(IList<>)) is { } list
            ? list.GetGenericArguments()[0]
            : null;

    private JToken? One(string text, Type type, Place place)
    {
        // Names of an enum must match in case, and its numbers are refused. A long is tried as a
        // number first and as a moment only after that. Types without a case of their own are read
        // as double.
        JToken? value = type switch
        {
            { IsEnum: true } => Enum.GetNames(type).Contains(text) ? new JValue(text) : null,
            _ when type == typeof(string) => text,
            _ when type == typeof(bool) => bool.TryParse(text, out var flag) ? flag : null,
            _ when type == typeof(int) => int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : null,
            _ when type == typeof(long) => long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : Moment(text),
            _ when type == typeof(DateTime) => Moment(text),
            _ => double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null,
        };
        if (value == null)
        {
            var expected = type.IsEnum ? $"one of {string.Join(", ", Enum.GetNames(type))}"
                : type == typeof(DateTime) ? "a moment such as 2026-01-31 18:00"
                : type == typeof(bool) ? "true or false"
                : "a number";
            faults.Add(place, $"Expected {expected}, found \"{text}\"");
        }
        return value;
    }

    /// <summary>
    /// Text without a zone is taken as UTC, so the result doesn't depend on the machine's time
    /// zone.
    /// </summary>
    private static JToken? Moment(string text) =>
        DateTime.TryParseExact(text, MomentForms, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var time)
            ? time.ToUnixTimeS()
            : null;
}
