/*
 * Reads one tag at a time out of a text, and lengths out of tag values. Read moves its position
 * only behind a whole tag or, when the text stops inside one, to the end. So a caller that gets
 * null tells by the position whether to show the bracket as a letter or to drop the rest. A
 * TextLength stays relative until Of is given the sizes it refers to.
 */
using System;
using System.Collections.Generic;
using System.Globalization;

namespace Engine;

/// <summary>Something like &lt;size=85%&gt; or &lt;/b&gt;. Most have one value; some have named ones too.</summary>
internal sealed record Tag(string Name, bool Closes, string? Value, IReadOnlyDictionary<string, string> Named)
{
    private static readonly string[] Plain = ["b", "i", "u", "s", "sub", "sup", "lowercase", "uppercase"];
    /// <summary>
    /// A name added here needs its case in TagReader too, whose Apply passes unknown ones without
    /// effect.
    /// </summary>
    private static readonly string[] Valued = ["size", "color", "align", "indent", "space", "font", "mark", "link", "sprite"];
    private static readonly Dictionary<string, string> None = [];

    /// <summary>The named value, or the first one.</summary>
    public string? this[string name] => Named.GetValueOrDefault(name) ?? Value;

    /// <summary>Reads the tag that begins at a "&lt;". Null when it is none: then it is text.</summary>
    /// <param name="at">Moves behind the tag; to the end when a text that is still being typed ends inside of one.</param>
    public static Tag? Read(string text, ref int at)
    {
        int i = at + 1;
        bool closes = i < text.Length && text[i] == '/';
        if (closes)
        {
            i++;
        }
        int from = i;
        while (i < text.Length && char.IsAsciiLetterLower(text[i]))
        {
            i++;
        }
        string name = text[from..i];
        bool unfinished = i == text.Length;
        // At the end of the text "si" may still become "size", so it is hidden, while "x" begins
        // no known name and is shown. An empty name begins them all.
        if (unfinished && Array.Exists(Plain, Begins) || unfinished && Array.Exists(Valued, Begins))
        {
            return End(ref at);
        }
        bool plain = Array.IndexOf(Plain, name) >= 0;
        if (unfinished || !plain && Array.IndexOf(Valued, name) < 0)
        {
            return null;
        }

        string? value = null;
        var named = None;
        if (!plain && !closes)
        {
            if (text[i] == '=')
            {
                value = ReadValue(text, ref i);
            }
            while (i < text.Length && text[i] == ' ')
            {
                from = ++i;
                while (i < text.Length && char.IsAsciiLetterLower(text[i]))
                {
                    i++;
                }
                if (i == text.Length)
                {
                    return End(ref at);
                }
                // A space before the closing bracket ends up here with an empty key, and the tag
                // still counts; a bare word there is passed over.
                if (text[i] != '=')
                {
                    break;
                }
                string key = text[from..i];
                // Copied, because the first one is the shared None, which has to stay empty. A
                // name given twice keeps its last value.
                named = new(named) { [key] = ReadValue(text, ref i) };
            }
            if (i >= text.Length)
            {
                return End(ref at);
            }
            if (value is null && named.Count == 0)
            {
                return null;
            }
        }
        if (text[i] != '>')
        {
            return null;
        }
        at = i + 1;
        return new(name, closes, value, named);

        bool Begins(string known) => known.StartsWith(name, StringComparison.Ordinal);

        Tag? End(ref int at)
        {
            at = text.Length;
            return null;
        }
    }

    /// <summary>From a "=" on: bare, or in quotes.</summary>
    private static string ReadValue(string text, ref int i)
    {
        int from = ++i;
        if (i < text.Length && text[i] == '"')
        {
            int end = text.IndexOf('"', ++from);
            i = end + 1;
            // Without a second quote the value ends at the next closing bracket, and the tag with
            // it. Without that either, i reaches the end and Read takes the tag for unfinished.
            if (end < 0)
            {
                i = end = text.IndexOf('>', from) is >= 0 and var close ? close : text.Length;
            }
            return text[from..end];
        }
        while (i < text.Length && text[i] is not (' ' or '>' or '<' or '\n'))
        {
            i++;
        }
        return text[from..i];
    }
}

/// <summary>A length as texts state it: "12", "1em" or "15%".</summary>
internal readonly record struct TextLength(float Value, char Unit)
{
    public static bool TryParse(string? text, out TextLength length)
    {
        text = text?.Trim() ?? "";
        char unit = text.EndsWith("em", StringComparison.Ordinal) ? 'm' : text.EndsWith('%') ? '%' : ' ';
        string number = unit switch { 'm' => text[..^2], '%' => text[..^1], _ => text };
        // Parsing alone would let NaN and infinity through.
        bool read = float.TryParse(number, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) && float.IsFinite(value);
        length = new(value, unit);
        return read;
    }

    /// <summary>
    /// With a size of 20 and a whole of 40, "1.5em" gives 30, "85%" gives 34 and "12" stays 12.
    /// </summary>
    public float Of(float size, float whole) => Unit switch { 'm' => Value * size, '%' => Value / 100 * whole, _ => Value };
}
