/*
 * Packs the real content, loads it back over a local server and checks what the game would see;
 * the other tests feed small faulty inputs to the passes that do the packing. Those passes don't
 * throw on a content fault but add it to a shared Faults list, with file, line and column. Each
 * test writes into its own temporary folder. The loaded tables and texts sit in static locators,
 * which are cleared afterwards.
 */
using System;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Mobu.Pack;
using Mobu.Tests.Framework;
using Mobu.Tests.Tables;
using Xunit;

namespace Mobu.Tests.Pack;

public sealed class GameDataTests : IDisposable
{
    /// <summary>
    /// Counted in characters, after the rich text tags are taken out.
    /// </summary>
    private const int LongestCardText = 90;

    private readonly string folder = Directory.CreateTempSubdirectory("mobu-pack").FullName;
    private readonly LogTap log = LogTap.Open();

    /// <summary>
    /// xUnit makes a new instance for each test case, so this runs after each one. The locators are
    /// static and would otherwise hand these tables to later tests.
    /// </summary>
    public void Dispose()
    {
        Directory.Delete(folder, recursive: true);
        log.Dispose();
        Locator<DataSystem>.Set(null!);
        Locator<L10NSystem>.Set(null!);
    }

    [Fact]
    public async Task The_packed_content_loads_back_without_a_warning()
    {
        Assert.True(GameDataPass.Run(TestRun.ContentFolder, folder));
        using var server = new ArchiveServer { File = File.ReadAllBytes(Path.Combine(folder, "remote", "game1.data")) };
        var archive = new LocalHostRemoteDataSystem(server.Address);
        await archive.InitAsync();
        var system = new DataSystem();
        var texts = new L10NSystem();
        // The locators are set before loading, so whatever looks up a table or text through them
        // meets the new instances.
        Locator<DataSystem>.Set(system);
        Locator<L10NSystem>.Set(texts);
        await GameDataReader.LoadAsync(archive.Content[GameDataReader.Entry], system);
        texts.Init(L10NUtility.Parse(archive.Content));
        // Must stay after both the tables and the texts are loaded, or warnings from the later
        // part would go unnoticed.
        Assert.Empty(log.Lines);

        var cards = system.Get<CardInfos>();
        var starters = system.Get<StarterMobuInfos>();
        Assert.True(starters.Count >= 6);
        Assert.All(starters, starter => Assert.NotNull(cards.Get(starter.hornId)));
        Assert.Equal(305 * 4, cards.Count);
        Assert.All(cards, card => Assert.InRange(card.LDesc().WithoutRichText().Length, 1, LongestCardText));
        // Foes bring the one; the others are what the cards of the fallen become.
        Assert.Equal("Goo", Assert.Single(system.Get<ToolCardInfos>(), tool => tool.collectionDisplay && !tool.code.StartsWith("Dead")).code);
        // Compares with the clock, so the season table has to cover the day on which the test
        // runs.
        Assert.Contains(system.Get<SeasonInfos>(), season => season.startDate <= DateTime.UtcNow && DateTime.UtcNow <= season.endDate);

        var bite = cards.Get("beast-mouth-04-00");
        Assert.Equal("Apply 3 <b>Bleed</b>.", bite.LDesc());
        Assert.Equal("Bleed", Assert.Single(bite.refStatuses));
        // From here on texts are read in Vietnamese. The item has a translated name, while the
        // card's name stays equal to the English one. The length and wording checks above need the
        // language as it was before.
        texts.CurrentLanguageCode = LanguageCode.vi;
        Assert.Equal("Vàng", system.Get<ItemInfos>().Get("gold").LName());
        Assert.Equal(bite.EngName(), bite.LName());
    }

    [Theory]
    [InlineData("id,li_name\ngold,Gold", null)]
    [InlineData("id,li_name\ngold,Gold\ngold,Gold", "ItemInfos.csv(3): error CONTENT: Column \"id\": The id \"gold\" stands here a second time")]
    [InlineData("id,li_name\ngold,Silver", "ItemInfos.csv(2): error CONTENT: Column \"li_name\": No English text has the key \"Silver\"")]
    [InlineData("id,li_name,pack_id\ngold,Gold,none", "ItemInfos.csv(2): error CONTENT: Column \"pack_id\": ItemPackInfos has no row \"none\"")]
    [InlineData("id,li_name,rarity\ngold,Gold,Odd", "ItemInfos.csv(2): error CONTENT: Column \"rarity\": Expected one of Common, Rare, Epic, Mystic, found \"Odd\"")]
    [InlineData("id,li_name,weight\ngold,Gold,1", "ItemInfos.csv(1): error CONTENT: Column \"weight\": ItemInfo has no such member")]
    [InlineData("id,li_name,li_desc\ngold,Gold,Speaks of a status", "ItemInfos.csv(2): error CONTENT: Column \"li_desc\": StatusInfos has no row \"Hiccup\"")]
    [InlineData("id,display_order\ngold,1", "ItemInfos.csv(2): error CONTENT: Column \"id\": The row has no name")]
    [InlineData("id,li_name,image\ngold,Gold,status/hiccup", "ItemInfos.csv(2): error CONTENT: Column \"image\": There is no picture \"status/hiccup\", which belongs in art/icons/status-hiccup.svg")]
    [InlineData("id,li_name,effects\ngold,Gold,draw 1; sing", "ItemInfos.csv(2): error CONTENT: Column \"effects\": \"sing\" is no effect")]
    public void A_fault_is_told_with_its_place(string items, string? fault)
    {
        var texts = Directory.CreateDirectory(Path.Combine(folder, "texts")).FullName;
        File.WriteAllText(Path.Combine(folder, "ItemInfos.csv"), items);
        // The second text names a status in braces. No status table is in the folder, so an item
        // that uses this text as its description must be reported, although the text itself
        // exists.
        File.WriteAllText(Path.Combine(texts, "en.csv"), "key,text\nGold,Gold\nSpeaks of a status,Gives you 1 {Hiccup}.");
        var faults = new Faults();
        // The texts are read first because the tables look up their keys in them. References
        // between tables are checked last, once the rows are known.
        new TablePass(folder, new TextPass(texts, faults), faults).CheckReferences();
        // A fault that is found twice counts once here; the order must still match.
        Assert.Equal(fault == null ? [] : [Path.Combine(folder, fault)], faults.Found.Distinct());
    }

    [Fact]
    public void A_translation_keeps_what_the_game_fills_in()
    {
        File.WriteAllText(Path.Combine(folder, "en.csv"), "key,text\nhello,Hello {name}!\nbye,Bye {name}!");
        File.WriteAllText(Path.Combine(folder, "pt.csv"), "key,text\nhello,{name} olá!\nbye,Tchau {nome}!");
        var faults = new Faults();
        _ = new TextPass(folder, faults);
        Assert.Equal([Path.Combine(folder, "pt.csv(3): error CONTENT: Column \"text\": The English text has {name} in it, no more and no less")], faults.Found);
    }

    [Fact]
    public void A_template_names_no_text_that_is_missing()
    {
        File.WriteAllText(Path.Combine(folder, "en.csv"), "key,text\nok,OK");
        // The first term exists and the second doesn't, which shows that placeholder-term is
        // checked as well as term, and that the line is the one in the XML.
        File.WriteAllText(Path.Combine(folder, "Popup.xml"), "<Object>\n<Button term=\"ok\"/>\n<Field placeholder-term=\"name\"/></Object>");
        var faults = new Faults();
        TemplateTerms.Check(folder, new TextPass(folder, faults), faults);
        Assert.Equal([Path.Combine(folder, "Popup.xml(3): error CONTENT: Column \"placeholder-term\": No English text has the key \"name\"")], faults.Found);
    }
}
