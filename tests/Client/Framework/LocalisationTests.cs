/*
 * Checks how texts, numbers and dates follow the chosen language. That choice lives in
 * process-wide state: a stored preference, the located L10NSystem, Platform.Language and the
 * culture set through DecimalSeparator. The constructor therefore clears the preference before
 * each test, and Dispose puts the rest back. Start registers a system and fills it with the small
 * table in Texts; some checks run before it on purpose, to see what is shown without a system.
 */
using System;
using System.Globalization;
using Core;
using Engine;
using Mobu.Tests.Framework;
using Xunit;

namespace Mobu.Tests;

public sealed class LocalisationTests : IDisposable
{
    /// <summary>
    /// Texts are matched to keys by position, so each language needs as many texts as there are
    /// keys. The empty English entry belongs to teams_mobile.
    /// </summary>
    private static readonly L10NData Texts = new()
    {
        keys = ["ok", "teams_mobile", "teams"],
        languageInfos =
        [
            new() { code = LanguageCode.en, language = SystemLanguage.English, texts = ["Fine", "", "Teams"] },
            new() { code = LanguageCode.vi, language = SystemLanguage.Vietnamese, texts = ["Được", "Đội nhỏ", "Đội"] },
        ],
    };

    private readonly string languageBefore = Platform.Language;

    /// <summary>
    /// A language remembered from an earlier test would win over Platform.Language at the next
    /// start.
    /// </summary>
    public LocalisationTests() => Preferences.Remove("L10N_LanguageCode");

    public void Dispose()
    {
        Locator<L10NSystem>.Instance = null!;
        Platform.Language = languageBefore;
        DecimalSeparator.OnBeforeLanguageChanged(LanguageCode.en);
    }

    private static L10NSystem Start()
    {
        var system = Locator<L10NSystem>.Instance = new L10NSystem();
        system.Init(Texts);
        return system;
    }

    [Theory]
    [InlineData("th-TH")]
    [InlineData("ar-SA")]
    [InlineData("de-DE")]
    public void Dates_are_those_of_the_calendar_that_the_game_counts_by_in_its_language(string machine)
    {
        var before = CultureInfo.CurrentCulture;
        try
        {
            CultureInfo.CurrentCulture = new(machine);
            DecimalSeparator.OnBeforeLanguageChanged(LanguageCode.en);
            // The default calendar of th-TH counts 2026 as 2569, and that of ar-SA is Islamic, so
            // a culture that kept the machine's calendar would fail here.
            Assert.Equal("Dec 24, 2026", new DateTime(2026, 12, 24).ToString("MMM dd, yyyy", CultureInfo.DefaultThreadCurrentCulture));
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
    }

    [Fact]
    public void ALanguageSwitchChangesEveryLabelAtOnceWithItsNumbers()
    {
        using var host = new Host();
        var view = Templates.Read("""<Object name="View"><Button name="Ok" term="ok"/><Text name="Count"/><Text name="Id"/></Object>""").Copy();
        var label = view.GetBelow<GPH_Localized>()!.Get<Label>()!;
        var count = view.Find("Count")!.Get<Label>()!;
        // No system is started yet, so the label shows its built-in text instead of one from the
        // table.
        Assert.Equal("OK", label.Text);

        Platform.Language = "vi";
        count.SafeText(12500);
        var id = view.Find("Id")!.Get<Label>()!;
        id.SafeText(12500);
        // Setting Text directly cuts the label's tie to the number given to SafeText, so this one
        // stays 12500 while count is formatted again at each switch.
        id.Text = "12500";
        var system = Start();
        Assert.Equal(("Được", "12.500"), (label.Text, count.Text));
        system.ChangeLanguage(LanguageCode.en);
        Assert.Equal(("Fine", "12,500", "12500"), (label.Text, count.Text, id.Text));

        // The next start remembers the choice, whatever the system speaks.
        Assert.Equal(LanguageCode.en, Start().CurrentLanguageCode);
    }

    [Fact]
    public void ATextIsFoundByVariantKeyAndDefault()
    {
        using var log = LogTap.Open();
        Assert.Equal("Error", I2L.error);
        var system = Start();
        // The variant mobile finds the key teams_mobile, and its empty text counts as an answer.
        // There is no teams_tablet, so the next line falls back to the plain key.
        Assert.Equal("", I2L.SafeGet("teams", "none", "mobile"));
        Assert.Equal("Teams", I2L.SafeGet("teams", "none", "tablet"));
        Assert.Equal("none", I2L.SafeGet("players", "none"));
        Assert.Null(I2L.SafeGet("players"));
        Assert.Equal("Error", I2L.error);
        Assert.Equal(I2L.event_hub_end_after, I2L.collectible_ends_after);

        // The table has no ja, so the switch is refused with a log line. Index 3 is one past the
        // last key and gives an empty text and a second line.
        system.ChangeLanguage(LanguageCode.ja);
        Assert.Equal("", system.GetText(3));
        Assert.Equal(["Error [] [L10N] Language code [ja] is not supported!", "Error [] [L10N] Index [3] is out of bound [3]"], log.Lines);
    }
}
