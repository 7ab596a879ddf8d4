/*
 * Sets the separators of the current culture whenever the language changes, by a configured list
 * of language codes that write a decimal comma.
 */
using System.Globalization;
using System.Linq;
using Core;
using Engine;

namespace Mobu;

/// <summary>Numbers are written as the player's language writes them.</summary>
public class DecimalSeparator : Component
{
    public static void OnBeforeLanguageChanged(LocalizationUpdateSignal signal)
    {
        var usesComma = HttpConstants.Current.common.commaLanguageCodes.Contains(Locator<L10NSystem>.Instance.CurrentLanguageCode.ToString());
        // The current culture can be read-only, so a clone is changed and put in its place.
        var culture = (CultureInfo)CultureInfo.CurrentCulture.Clone();
        culture.NumberFormat.NumberDecimalSeparator = usesComma ? "," : ".";
        // Swapped along with the decimal sign: 1,234.5 becomes 1.234,5.
        culture.NumberFormat.NumberGroupSeparator = usesComma ? "." : ",";
        CultureInfo.CurrentCulture = culture;
    }

    protected override void Start()
    {
        // Unbinding first leaves one binding, however many of these components start.
        SignalHub.UnBind<LocalizationUpdateSignal>(OnBeforeLanguageChanged);
        SignalHub.Bind<LocalizationUpdateSignal>(OnBeforeLanguageChanged);
    }
}
