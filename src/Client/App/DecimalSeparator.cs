using System.Globalization;
using System.Linq;
using Core;

namespace Mobu;

/// <summary>Lets the numbers and dates that the player reads go with his language: 1,234.5 or 1.234,5.</summary>
public static class DecimalSeparator
{
    /// <summary>Called before anybody reads his texts again, so that numbers in them are right at once.</summary>
    public static void OnBeforeLanguageChanged(LanguageCode code)
    {
        var usesComma = HttpConstants.Current.common.commaLanguageCodes.Contains(code.ToString());
        var culture = (CultureInfo)CultureInfo.CurrentCulture.Clone();
        (culture.NumberFormat.NumberDecimalSeparator, culture.NumberFormat.NumberGroupSeparator) = usesComma ? (",", ".") : (".", ",");
        // All languages of the game count years and months alike, whatever the machine does. How it orders them stays.
        var (machine, dates) = (culture.DateTimeFormat, (DateTimeFormatInfo)CultureInfo.GetCultureInfo(code.ToString()).DateTimeFormat.Clone());
        if (machine.Calendar is GregorianCalendar)
        {
            (dates.ShortDatePattern, dates.ShortTimePattern, dates.LongTimePattern) = (machine.ShortDatePattern, machine.ShortTimePattern, machine.LongTimePattern);
            (dates.AMDesignator, dates.PMDesignator) = (machine.AMDesignator, machine.PMDesignator);
        }
        culture.DateTimeFormat = dates;
        // The culture of a single thread would end with the async method that sets it.
        CultureInfo.DefaultThreadCurrentCulture = culture;
    }
}
