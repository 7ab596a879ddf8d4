/*
 * Reads the English sheet into an L10NSystem and registers it with the Locator; without the sheet
 * nothing is registered.
 */
using System.Linq;
using Core;
using Engine;

namespace Mobu.Preview;

/// <summary>The English texts, for labels that name theirs.</summary>
internal static class Texts
{
    public static void Load()
    {
        if (Content.ReadBytes("texts/en.csv") is not { } sheet)
            return;
        // Skips the heading and rows without exactly two fields. Keys and texts come from the same
        // list, so their indexes match.
        var rows = CSVSerializer.ParseCSV(sheet).Skip(1).Where(row => row.Length == 2).ToList();
        var system = new L10NSystem();
        system.Init(new()
        {
            keys = [.. rows.Select(row => row[0])],
            languageInfos = [new() { code = LanguageCode.en, texts = [.. rows.Select(row => row[1])] }],
        });
        Locator<L10NSystem>.Set(system);
    }
}
