/*
 * Small changes of form for shown texts: Roman numerals, title case and the removal of tags.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Mobu;

public static partial class StringExtensions
{
    private static readonly string[] Romans = ["0", "I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX", "X"];
    private static readonly TextInfo English = CultureInfo.GetCultureInfo("en-US").TextInfo;

    public static string ToRoman(this int number) => number >= 0 && number < Romans.Length ? Romans[number] : "";

    /// <summary>
    /// Lowered first, because ToTitleCase leaves words in all capitals alone.
    /// </summary>
    public static string ToTitleCase(this string text) => English.ToTitleCase(English.ToLower(text));
}

public static partial class StringExtension
{
    /// <summary>
    /// The lazy match ends at the nearest bracket, so &lt;b&gt;Leaf&lt;/b&gt; keeps Leaf.
    /// </summary>
    public static string WithoutRichText(this string text) => string.IsNullOrEmpty(text) ? text : Regex.Replace(text, "<.*?>", "");
}
