/*
 * Fills a dropdown with the languages' native names whenever the component is enabled, and selects
 * the current one. A chosen index is looked up in LanguageInfos again, so the options have to keep
 * the order of that list.
 */
using System.Linq;
using Core;
using Engine;

namespace Mobu;

/// <summary>Chooses the language of all texts at once.</summary>
public class LanguageSelector : Component
{
    public StripeDropdown dropdownLanguage;

    private static L10NSystem System => Locator<L10NSystem>.Instance;

    public void SetupLanguageDropdown()
    {
        // Without a localization system the dropdown stays as it is.
        if (System == null)
        {
            return;
        }
        dropdownLanguage.SetOptions(System.LanguageInfos.Select(language => language.nativeText).ToList());
        dropdownLanguage.dropdown.SetQuietly(System.LanguageInfos.ToList().FindIndex(language => language.code == System.CurrentLanguageCode));
    }

    public void OnLanguageChanged(int index) => System.ChangeLanguage(System.LanguageInfos[index].code);

    protected override void Enabled() => SetupLanguageDropdown();
}
