/*
 * Writes numbers as Roman numerals or grouped digits, puts words in title case and compares the
 * ends of texts ordinally.
 */
using System;
using System.Globalization;

namespace Mobu;

/// <summary>Words and numbers in the forms that the player reads.</summary>
public static partial class StringExtensions
{
    /// <summary>
    /// The index is the number itself, so 4 gives "IV"; outside 0 to 10 ToRoman gives an empty
    /// text.
    /// </summary>
    private static readonly string[] Romans = ["0", "I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX", "X"];
    private static readonly TextInfo English = CultureInfo.GetCultureInfo("en-US").TextInfo;

    public static string ToRoman(this int number) => number >= 0 && number < Romans.Length ? Romans[number] : "";

    /// <summary>
    /// Lowered first, because ToTitleCase leaves words in capitals as they are.
    /// </summary>
    public static string ToTitleCase(this string text) => English.ToTitleCase(English.ToLower(text));

    public static string ToSeprateNumber(this long number, string separator) =>
        number.ToString("N0", new NumberFormatInfo { NumberGroupSeparator = separator });

    public static bool CustomStartsWith(this string a, string b) => a.StartsWith(b, StringComparison.Ordinal);

    public static bool CustomEndsWith(this string a, string b) => a.EndsWith(b, StringComparison.Ordinal);
}
