/*
 * Turns the text of an attribute into a value of a given type. CanRead tells from the type alone
 * whether text can spell it; the template reader asks that first and takes other types as
 * references to objects. Read tries the table of readers, then enums, numbers and lists, and calls
 * itself for each item of a list. Text that doesn't fit ends in a FormatException, whose message
 * is meant for the template's author.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;

namespace Engine;

/// <summary>Reads the values of a template's attributes.</summary>
public static class TemplateValues
{
    /// <summary>
    /// Looked up by exact type and before enums and numbers, so an entry here overrides the general
    /// ways of reading. In the vector entries "is var n" always matches and only gives the array a
    /// name.
    /// </summary>
    private static readonly Dictionary<Type, Func<string, object?>> Readers = new()
    {
        [typeof(string)] = static text => text,
        [typeof(bool)] = static text => bool.TryParse(text, out bool value) ? value : throw new FormatException($"\"{text}\" should be \"true\" or \"false\"."),
        [typeof(Vector2)] = static text => Numbers(text, 2) is var n ? new Vector2(n[0], n[1]) : default,
        [typeof(Vector3)] = static text => Numbers(text, 3) is var n ? new Vector3(n[0], n[1], n[2]) : default,
        [typeof(Vector4)] = static text => Numbers(text, 4) is var n ? new Vector4(n[0], n[1], n[2], n[3]) : default,
        [typeof(Padding)] = static text => Numbers(text, 4) is var n ? new Padding(n[0], n[1], n[2], n[3]) : default,
        [typeof(Color)] = static text => Theme.Current.Color(text),
        [typeof(FaceStyle)] = static text => Theme.Current.Face(text),
        [typeof(Curve)] = ReadCurve,
        [typeof(Material)] = Material.Parse,
        [typeof(Type)] = static text => TemplateClasses.Find(text) ?? throw new FormatException($"There is no class \"{text}\"."),
        [typeof(Sprite)] = static text => Pictures.Find(text) ?? throw new FormatException($"There is no picture \"{text}\"."),
    };

    /// <summary>Teaches templates another kind of value.</summary>
    public static void Register<T>(Func<string, T?> read) => Readers[typeof(T)] = text => read(text);

    /// <summary>Whether it is one value and no list of them.</summary>
    internal static bool IsValue(Type type) => Readers.ContainsKey(type) || type.IsEnum || type.IsPrimitive;

    /// <summary>
    /// Nullables and lists are as readable as what they hold: int? and int[] pass, while a list
    /// whose items have no reader fails and is looked up as references.
    /// </summary>
    public static bool CanRead(Type type) =>
        IsValue(type) || Nullable.GetUnderlyingType(type) is { } inner && CanRead(inner) || ItemType(type) is { } item && CanRead(item);

    public static object? Read(string text, Type type)
    {
        // int? is read just as int, so empty text is a mistake there and doesn't mean null.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (Readers.TryGetValue(type, out var read))
        {
            return read(text);
        }
        if (type.IsEnum)
        {
            // "upper-left" matches UpperLeft, and "Left|Top" becomes "Left,Top", which
            // Enum.TryParse combines as flags.
            return Enum.TryParse(type, text.Replace("-", "").Replace('|', ','), ignoreCase: true, out object? value) ? value
                : throw new FormatException($"There is no {type.Name} \"{text}\".{TemplateNames.Suggest(text, Enum.GetNames(type))}");
        }
        if (type.IsPrimitive)
        {
            return ReadNumber(text, type);
        }
        if (ItemType(type) is { } item)
        {
            // Splitting empty text would give one empty item, so it is caught first and gives an
            // empty list. "1|2|3" for int[] gives three items.
            return MakeList(type, text.Length == 0 ? [] : text.Split('|').Select(part => Read(part, item)).ToList());
        }
        throw new FormatException($"{type.Name} can't be written as text.");
    }

    /// <summary>
    /// The invariant culture reads "0.5" alike on every machine. An int refuses "1.5", and "300"
    /// overflows a byte; both end in the same kind of exception.
    /// </summary>
    private static object ReadNumber(string text, Type type)
    {
        try
        {
            return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            throw new FormatException($"\"{text}\" is no number that fits here.", e);
        }
    }

    /// <summary>What a list or an array holds; null for anything else.</summary>
    internal static Type? ItemType(Type type) =>
        type.IsArray ? type.GetElementType()
        : type.IsGenericType && typeof(IList).IsAssignableFrom(type) ? type.GenericTypeArguments[0]
        : type.BaseType is { IsGenericType: true } parent && typeof(IList).IsAssignableFrom(type) ? parent.GenericTypeArguments[0] : null;

    /// <summary>
    /// Expects a type that ItemType accepts. An array gets its size up front; any other type is
    /// made empty and filled through IList.
    /// </summary>
    internal static object MakeList(Type type, List<object?> items)
    {
        if (type.IsArray)
        {
            var array = Array.CreateInstance(type.GetElementType()!, items.Count);
            for (int i = 0; i < items.Count; i++)
            {
                array.SetValue(items[i], i);
            }
            return array;
        }
        var list = (IList)Copier.Make(type);
        foreach (var item in items)
        {
            list.Add(item);
        }
        return list;
    }

    /// <summary>One number stands for all, two for both axes.</summary>
    internal static float[] Numbers(string text, int count)
    {
        float[] given = [.. text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(n => (float)ReadNumber(n, typeof(float)))];
        // An exact count comes first, so two numbers for a Vector2 stay as they are. Otherwise "5"
        // for three gives 5, 5, 5, and "10 20" for four gives 10, 10, 20, 20. Three numbers for
        // four are a mistake.
        if (given.Length == count)
        {
            return given;
        }
        if (given.Length == 1)
        {
            return [.. Enumerable.Repeat(given[0], count)];
        }
        if (given.Length == 2 && count == 4)
        {
            return [given[0], given[0], given[1], given[1]];
        }
        throw new FormatException($"\"{text}\" should hold {count} numbers.");
    }

    /// <summary>Keys as "time:value", with the slope behind another colon.</summary>
    private static Curve ReadCurve(string text)
    {
        var curve = new Curve();
        foreach (string key in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            float[] n = [.. key.Split(':').Select(part => (float)ReadNumber(part, typeof(float)))];
            // "0:1" has 0 for both slopes, "0:1:2" uses 2 for both, and "0:1:2:3" uses 2 and then
            // 3, as n[^1] is the last number.
            curve.Add(new(n[0], n[1], n.Length > 2 ? n[2] : 0, n.Length > 2 ? n[^1] : 0));
        }
        return curve;
    }
}
