using System.Globalization;
using System.Linq;
using Core;

namespace Mobu;

/// <summary>Lets the numbers that the player reads follow his language: 1,234.5 or 1.234,5.</summary>
public static class DecimalSeparator
{
    /// <summary>Called before anybody reads his texts again, so that numbers in them are right at once.</summary>
    public static void OnBeforeLanguageChanged(LanguageCode code)
    {
        var usesComma = HttpConstants.Current.common.commaLanguageCodes.Contains(code.ToString());
        var culture = (CultureInfo)CultureInfo.CurrentCulture.Clone();
        (culture.NumberFormat.NumberDecimalSeparator, culture.NumberFormat.NumberGroupSeparator) = usesComma ? (",", ".") : (".", ",");
        // The culture of a single thread would end with the async method that sets it.
        CultureInfo.DefaultThreadCurrentCulture = culture;
    }
}
