/*
 * Sets up the services that views look up: settings, assets and figures first, then the game data
 * and the texts. The tables and texts are packed in memory and read straight back, without a
 * server or packed files of their own. The Locator entries are global, so Load replaces what was
 * set before.
 */
using System.Collections.Generic;
using System.IO;
using Core;
using Engine;
using Mobu.Pack;
using Newtonsoft.Json.Linq;

namespace Mobu.Preview;

/// <summary>The tables, texts and pictures of the game, so that views find what they show. They come from the content folder as it is now.</summary>
internal static class GameContent
{
    public static void Load(LanguageCode code)
    {
        ServiceSettings.Current = new(JObject.Parse(Content.ReadText("settings.json") ?? "{}"));
        var assets = new AssetDB();
        assets.Add(ContentAssets.MakeMap(), remote: false);
        Locator<AssetDB>.Set(assets);
        HttpConstants.Current = HttpConstants.CloneBuiltin();
        Locator<Mobu2dPexilGenerator>.Set(new());

        var faults = new Faults();
        var texts = new TextPass(Path.Combine(Content.Root, "texts"), faults);
        var tables = new TablePass(Path.Combine(Content.Root, "tables"), texts, faults);
        // With faults in the sheets, no game data and no language system are set here; the
        // services above stay in place.
        if (faults.Report())
        {
            return;
        }
        var data = new DataSystem();
        Locator<DataSystem>.Set(data);
        GameDataReader.Apply(GameDataReader.Read(tables.Write()), data);
        var language = new L10NSystem();
        // The texts are written last because tables.NameOf has to tell which name each mark in a
        // description stands for.
        language.Init(L10NUtility.Parse(new Dictionary<string, byte[]> { [L10NUtility.Entry] = texts.Write(tables.NameOf) }));
        language.ChangeLanguage(code);
        Locator<L10NSystem>.Set(language);
    }
}
