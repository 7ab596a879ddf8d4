/*
 * Formats numbers with the separators of the current culture, whole types without decimals and
 * fractional ones rounded to two. TryFormatNumber picks the overload for a boxed value by its
 * type, and ToShownText falls back to ToString for the rest.
 */
using System.Globalization;

/// <summary>Numbers as the player reads them, with the separators of the chosen language.</summary>
public static partial class GeneralExtensions
{
    private const string Whole = "N0";
    private const string Fraction = "N2";

    public static string Format(this int value) => Format((long)value);

    public static string Format(this long value) => value.ToString(Whole, CultureInfo.CurrentCulture);

    public static string Format(this ulong value) => value.ToString(Whole, CultureInfo.CurrentCulture);

    public static string Format(this float value) => value.ToString(Fraction, CultureInfo.CurrentCulture);

    public static string Format(this double value) => value.ToString(Fraction, CultureInfo.CurrentCulture);

    public static string Format(this decimal value) => value.ToString(Fraction, CultureInfo.CurrentCulture);

    /// <summary>False for everything that is no number, enumerations and characters included.</summary>
    public static bool TryFormatNumber(object value, out string text)
    {
        // A boxed value matches only its exact type, so each number type needs an arm; the small
        // ones are widened to long.
        text = value switch
        {
            int number => number.Format(),
            long number => number.Format(),
            float number => number.Format(),
            double number => number.Format(),
            decimal number => number.Format(),
            ulong number => number.Format(),
            uint number => Format((long)number),
            short number => Format((long)number),
            ushort number => Format((long)number),
            sbyte number => Format((long)number),
            byte number => Format((long)number),
            _ => "",
        };
        // Only the last arm gives an empty text, and null ends there too.
        return text.Length > 0;
    }

    /// <summary>
    /// In en-US 1234567 becomes "1,234,567"; null becomes an empty text.
    /// </summary>
    private static string ToShownText(object value) => TryFormatNumber(value, out var text) ? text : value?.ToString() ?? "";
}
