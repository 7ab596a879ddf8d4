/*
 * Gathers the text keys that the program asks for and compares them with the keys in the English
 * table. Keys written out in the source are found by pattern; keys put together at run time are
 * rebuilt here from enums, gene shapes and table rows. Whoever adds a new kind of composed key
 * must add it here too, because the patterns can't see it.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Xunit;

namespace Mobu.Tests.Pack;

public sealed class TermsInUseTests
{
    private static readonly string sources = Path.Combine(TestRun.ContentFolder, "..", "src");

    [Fact]
    public void No_text_that_the_code_asks_for_is_missing()
    {
        var wanted = new List<string>();
        // The key must be a plain literal followed by a comma or bracket: SetKey("ok") gives ok,
        // while SetKey("ok" + x) is passed over.
        wanted.AddRange(Found("Client", """(?:I2L\.SafeGet|SetKey|[gG]etText)\("([^"]+)"[,)]"""));
        // Without a match the comparison below would prove nothing about the client's literals.
        Assert.NotEmpty(wanted);
        wanted.AddRange(Found("Server", @"""(ERR_\w+)"", \$?""").Select(status => "Errors/error.status." + status));
        wanted.AddRange(Enum.GetNames<SeasonRank>().Select(rank => "Ranking/rank.name." + rank));
        wanted.AddRange(Enum.GetNames<MobuClass>().Where(name => name != nameof(MobuClass.None)).Select(name => "class_" + name.ToLowerInvariant()));
        wanted.AddRange(Enum.GetNames<Rarity>().Select(rarity => "rarity_" + rarity.ToLowerInvariant()));
        wanted.AddRange(new MobuGeneMap().bodyShapes.Keys.Append(0).Select(shape => "body." + new MobuGeneMap().GetBodyShape(shape)));
        wanted.AddRange(Rows("FeatureInfos").Select(id => "FeatureInfo/featureinfo.unlockguide." + id));

        var texts = CSVSerializer.ParseCSV(File.ReadAllBytes(Path.Combine(TestRun.ContentFolder, "texts", "en.csv"))).Select(row => row[0]).ToHashSet();
        // Comparing joined lines makes a failure print the missing keys, each once.
        Assert.Equal("", string.Join("\n", wanted.Except(texts)));
    }

    private static IEnumerable<string> Found(string project, string pattern) =>
        from file in Directory.EnumerateFiles(Path.Combine(sources, project), "*.cs", SearchOption.AllDirectories)
        where !file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}")
        from match in Regex.Matches(File.ReadAllText(file), pattern)
        select match.Groups[1].Value;

    /// <summary>
    /// Skips the header and takes the first column as the id.
    /// </summary>
    private static IEnumerable<string> Rows(string table) =>
        CSVSerializer.ParseCSV(File.ReadAllBytes(Path.Combine(TestRun.ContentFolder, "tables", table + ".csv"))).Skip(1).Select(row => row[0]);
}
