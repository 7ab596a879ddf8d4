/*
 * Fills a new L10NSystem from the L10NData table, which must be in the data system by then.
 */
using System.Linq;
using Core;
using Engine;

namespace Mobu;

/// <summary>From here on all texts are there, in the player's language.</summary>
public class InitL10NSystem : Job
{
    private const string LegacyLanguageKey = "I2 Language";

    public override float Weight => 0;

    protected override void Execute()
    {
        var system = new L10NSystem();
        Locator<L10NSystem>.Set(system);
        system.Init(Locators.DataSystem.Get<L10NData>());
        var legacy = Preferences.GetText(LegacyLanguageKey);
        // The saved value is compared with native names, not codes. After a match the key is
        // removed, so it can't override a later choice.
        if (legacy.Length > 0 && system.LanguageInfos.FirstOrDefault(language => language.nativeText == legacy) is { } language)
        {
            Preferences.Remove(LegacyLanguageKey);
            system.ChangeLanguage(language.code);
        }
    }
}
