/*
 * Run loads texts and tables, lets all checks gather their findings in one Faults object, and
 * stops before writing if there are any. Otherwise it marks tools that are not in play and saves
 * tables and texts as one archive.
 */
using System;
using System.IO;
using System.Linq;
using Engine;
using Mobu.Rules;
using Newtonsoft.Json.Linq;

namespace Mobu.Pack;

/// <summary>Turns the tables and texts of the content into the archive that the client downloads.</summary>
public static class GameDataPass
{
    public static string ArchiveIn(string output) => Path.Combine(output, "remote", "game1.data");

    /// <returns>Whether the content has no faults.</returns>
    public static bool Run(string content, string output)
    {
        // The pictures that tables name are looked for there.
        Content.Root = content;
        // Shared by the passes and checks below, so that one run reports the faults of them all
        // together.
        var faults = new Faults();
        var texts = new TextPass(Path.Combine(content, "texts"), faults);
        var tables = new TablePass(Path.Combine(content, "tables"), texts, faults);
        tables.AddDocuments(Path.Combine(content, "tutorials"));
        tables.CheckMoves(new Sheet(Path.Combine(content, "server", "ChimeraMoves.csv"), faults));
        tables.CheckReferences();
        TemplateTerms.Check(content, texts, faults);
        if (faults.Report())
        {
            return false;
        }
        // Read only after the checks have passed, so it works on content without reported faults.
        var battles = BattleTables.FromFolders(Path.Combine(content, "tables"), Path.Combine(content, "server"));
        // Must come before tables.Write, which puts the tables into the archive.
        tables.LeaveOutOfCollection(battles.Tools.Except(battles.ToolsInPlay).Select(tool => tool.Tool));
        // Without a "content" section or an "archivePassword" in it this is null, and the archive
        // gets no password.
        var password = (string?)JObject.Parse(File.ReadAllText(Path.Combine(content, "settings.json")))["content"]?["archivePassword"];
        new GameDataArchive
        {
            ["game_data.json"] = tables.Write(),
            ["localizations/localized_data.json"] = texts.Write(tables.NameOf),
        }.Save(ArchiveIn(output), password);
        Console.WriteLine($"Packed {tables.Tables.Count} tables, {tables.Tables.Sum(table => table.Rows.Count)} rows, {texts.Count} texts");
        return true;
    }
}
