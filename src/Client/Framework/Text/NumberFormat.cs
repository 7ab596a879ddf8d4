using System.Globalization;

/// <summary>Numbers as the player reads them, with the separators of the chosen language.</summary>
public static partial class GeneralExtensions
{
    public static string Format(this int value) => value.ToString("N0", CultureInfo.CurrentCulture);
}
