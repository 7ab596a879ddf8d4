/*
 * Checks the game tables and the rules that read them: loading from JSON, lookups, crafting odds,
 * packs, card pictures, filters and search. Every test starts with an empty DataSystem, placed in
 * the static Locator because many rules fetch their tables from there and not from a parameter.
 * Tables are filled through Load, which goes through the real reader, or directly with SetItems or
 * Upsert. Tests that need texts also set an L10NSystem and clear it at the end.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Reflection;
using System.Text;
using Core;
using Engine;
using Mobu.Tests.Framework;
using Newtonsoft.Json;
using Xunit;

namespace Mobu.Tests.Tables;

public sealed class TableTests : IDisposable
{
    private readonly LogTap log = LogTap.Open();
    private readonly DataSystem system = new();

    public TableTests() => Locator<DataSystem>.Set(system);

    public void Dispose()
    {
        // The locator outlives the test, so the system is taken out again.
        Locator<DataSystem>.Set(null!);
        log.Dispose();
    }

    /// <summary>
    /// Goes the two steps of the reader: the bytes are parsed first, then the result is applied to
    /// the system.
    /// </summary>
    private void Load(string tables) => GameDataReader.Apply(GameDataReader.Read(Encoding.UTF8.GetBytes(tables)), system);

    [Fact]
    public void Rows_are_found_by_id_and_a_broken_one_costs_only_itself()
    {
        // Mixes good rows with a wrong value, a row without id, a null, a bare number, a repeated
        // id and a type that is no table. Reading has to go on past all of them.
        Load(
            """
            [
              { "$type": "Mobu.CardInfos", "_items": [
                { "abilityId": "beast-mouth-04", "stage": 1, "attack": 10, "partClass": "Bird", "tags": ["a"] },
                { "abilityId": "beast-mouth-04", "stage": 12, "attack": "much", "energy": 2, "partClass": "Cat" },
                { "stage": 3 }, null, 7,
                { "abilityId": "beast-mouth-04", "stage": 1, "attack": 20 } ] },
              { "$type": "System.IO.FileInfo", "_items": [] },
              { "$type": "Mobu.StarterMobuInfos", "_items": [ { "mobuId": 7, "itemId": "mobu_a" }, { "mobuId": 8, "itemId": "mobu_a" }, { "mobuId": 9 } ] },
              { "$type": "Mobu.ItemInfos", "Key": "elsewhere", "_items": [ { "id": "gem", "c": 1, "order": 3, "expiresAt": 1700000000 }, { "id": "gold", "c": "Pack" } ] }
            ]
            """);
        var cards = system.Get<CardInfos>();
        Assert.Equal(3, cards.Count());
        // The later row of a repeated id answers, hence 20. The unreadable attack falls back to 0
        // while energy in the same row is kept. Ability and stage can be given apart or joined as
        // one id.
        Assert.Equal((20, 0, 2), (cards.Get("beast-mouth-04", 1).attack, cards.Get("beast-mouth-04-12").attack, cards.Get("beast-mouth-04-12").energy));
        Assert.Equal((MobuClass.Bird, "a"), (cards.Items[0].partClass, cards.Items[0].Tags.Single()));
        Assert.Null(cards.Get(null));

        var starters = system.Get<StarterMobuInfos>();
        // By item id it is the other way round: the first of the two rows answers. A null id finds
        // nothing and does not throw.
        Assert.Equal((3, 7, null), (starters.Count, starters.GetByItemId("mobu_a").mobuId, starters.GetByItemId(null)));
        // A number and its text lead to the same row object.
        Assert.Same(starters.Get(7), starters.Get("7"));

        var items = system.Get<ItemInfos>();
        // The short column names c and order fill category and displayOrder, and a category can be
        // given as a number or by name.
        Assert.Equal((ItemCategory.Resource, 3, true), (items.Get("gem").category, items.Get("gem").displayOrder, items.Get("gem").IsExpired()));
        Assert.Equal((ItemCategory.Pack, false, true), (items.Get("gold").category, items.Get("gold").CanExpire(), items.Get("gold").IsUsable()));
        // A table that was not loaded is empty, not null.
        Assert.Empty(system.Get<RuneInfos>());
    }

    /// <summary>A column that the server looks for by another name would count as 0, and cost nothing.</summary>
    [Fact]
    public void The_server_reads_only_columns_that_the_tables_have()
    {
        const BindingFlags members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        // The type is found by name and handled through reflection alone, so a renamed type or
        // field shows up only when the test runs.
        var type = typeof(Server.LocalServer).Assembly.GetType("Mobu.Server.GameTables", throwOnError: true)!;
        var tables = Activator.CreateInstance(type, "", "")!;
        // Reading a property is what enters its table in the field read below, so every getter has
        // to run first.
        foreach (var table in type.GetProperties())
        {
            table.GetValue(tables);
        }
        List<string> missing = [];
        foreach (var (name, rows) in ((IEnumerable<KeyValuePair<string, object>>)type.GetField("tables", members)!.GetValue(tables)!).Where(table => !table.Key.Contains(' ')))
        {
            var list = typeof(ItemInfos).Assembly.GetType("Mobu." + name, throwOnError: true)!;
            // Climbs the base types until DataList is reached, whose type argument is the row
            // class of the client.
            while (!list.IsGenericType || list.GetGenericTypeDefinition() != typeof(DataList<>))
            {
                list = list.BaseType!;
            }
            Compare(name, rows.GetType().GenericTypeArguments[0], list.GenericTypeArguments[0]);
        }
        Assert.Empty(missing);

        // Walks the properties the server can write to and looks for a client field of the same
        // JSON name, ignoring case. A miss is noted with its path, so the final assertion lists
        // all of them at once.
        void Compare(string path, Type read, Type written)
        {
            foreach (var member in read.GetProperties().Where(member => member.CanWrite))
            {
                var column = written.GetFields().FirstOrDefault(column => NameOf(column).Equals(NameOf(member), StringComparison.OrdinalIgnoreCase));
                if (column == null)
                {
                    missing.Add($"{path}.{NameOf(member)}");
                }
                else if (member.PropertyType.GenericTypeArguments is [{ IsClass: true } part] && part != typeof(string))
                {
                    // Lists of objects are compared one level deeper. Strings are left out because
                    // they are classes too but have no columns.
                    Compare($"{path}.{column.Name}", part, column.FieldType.GenericTypeArguments[0]);
                }
            }
        }

        // The name given for JSON goes before the name in the code, on both sides.
        static string NameOf(MemberInfo member) => member.GetCustomAttribute<JsonPropertyAttribute>()?.PropertyName ?? member.Name;
    }

    [Fact]
    public void A_configuration_rules_while_its_conditions_hold()
    {
        // Start and end are in seconds. The second entry has no start and counts as begun; it wins
        // over "plain", which has no conditions but comes after it.
        Load(
            """
            [
              { "$type": "Mobu.HomeBGMusicConfig", "bg": "later", "conditions": [ { "$type": "Mobu.DateTimeCondition", "startTime": 4000000000, "endTime": 5000000000 } ] },
              { "$type": "Mobu.HomeBGMusicConfig", "bg": "now", "conditions": [ { "$type": "Mobu.DateTimeCondition", "endTime": 5000000000 } ] },
              { "$type": "Mobu.HomeBGMusicConfig", "bg": "never", "conditions": [ { "$type": "Mobu.UnknownCondition" } ] },
              { "$type": "Mobu.HomeBGMusicConfig", "bg": "plain" }
            ]
            """);
        Assert.Equal("now", system.Get<HomeBGMusicConfig>().bg);
        // Only the entry whose time has not come is kept aside; the one with an unknown condition
        // is not among them.
        Assert.Equal("later", ((HomeBGMusicConfig)system.Get<InvalidConfigDataList>().configs.Single()).bg);
    }

    [Fact]
    public void The_progress_within_a_level()
    {
        var levels = new ExpLevelInfos();
        levels.SetItems([new() { level = 1 }, new() { level = 2, exp = 100 }, new() { level = 3, exp = 250 }]);
        // Exactly 100 already reaches level 2. Progress counts from there: 100 - 100 = 0 of 250 -
        // 100 = 150.
        var progress = levels.GetLevelProgress(100);
        Assert.Equal((2, 3, 0, 150, 0f), (progress.curLevelInfo.level, progress.nextLevelInfo.level, progress.CurrentExp, progress.LevelExp, progress.Progress));
        // Beyond the last threshold the level is marked as the highest, and LevelExp still has a
        // value above zero.
        Assert.Equal((true, 99749), (levels.GetLevelProgress(300).IsMaxlevel, levels.GetLevelProgress(300).LevelExp));
    }

    /// <summary>
    /// The year is added only when it differs from the current one. In the last minute of 2027 that
    /// season goes without; a minute later it needs its year too.
    /// </summary>
    [Theory]
    [InlineData("2027-12-31T23:59", "Embers", "Embers 2026")]
    [InlineData("2028-01-01T00:00", "Embers 2027", "Embers 2026")]
    public void A_list_tells_seasons_of_the_same_name_apart(string now, string latest, string earlier)
    {
        // The clock is static, so the old one is kept and put back at the end.
        var clock = Time.Provider;
        Time.Provider = new SteppedClock(DateTimeOffset.Parse(now + "Z", CultureInfo.InvariantCulture));
        string Name(int year) => new SeasonInfo { startDate = new(year, 10, 1) }.WithYear("Embers");
        Assert.Equal((latest, earlier), (Name(2027), Name(2026)));
        Time.Provider = clock;
    }

    [Fact]
    public void Utilities_shift_the_weights_of_a_craft_but_never_below_zero()
    {
        system.Get<CraftingItemClassInfos>().SetItems([new() { id = "lure", beast = -15, plant = 2 }]);
        var recipe = new RecipeClassInfo { beast = 10, bird = -1 };
        // Without utilities the weights come out as written, even below zero.
        Assert.Equal(-1, recipe.Apply(Array.Empty<string>())[MobuClass.Bird]);
        // The lure counts twice and the unknown id is passed over: beast 10 - 15 - 15 = -20
        // becomes 0, plant 0 + 2 + 2 = 4, and bird -1 is now raised to 0.
        var weights = recipe.Apply(["lure", "unknown", "lure"]);
        Assert.Equal((0, 4, 0), (weights[MobuClass.Beast], weights[MobuClass.Plant], weights[MobuClass.Bird]));
    }

    [Fact]
    public void A_pack_shows_what_is_sure_and_orders_it_like_every_list()
    {
        system.Get<ItemInfos>().SetItems([new() { id = "gem", displayOrder = 2 }, new() { id = "gold", displayOrder = 1 }]);
        Locator<L10NSystem>.Set(new());
        Locator<L10NSystem>.Instance.Init(new() { languageInfos = [new() { code = LanguageCode.en }] });
        var pack = new ItemPackInfo { entries = [new() { itemId = "gem" }, new() { itemId = "gold", minQuantity = 1000, maxQuantity = 2000 }, new() { itemId = "gold", rate = 99 }] };
        // The entry with rate 99 is not certain and is left out, so two remain.
        var shown = pack.GetDisplayableEntries();
        // Sorting follows displayOrder of the items: gold with 1 comes before gem with 2. A range
        // shows both ends, a single quantity one number.
        shown.Sort(ItemPackInfoExt.CompareEntries);
        Assert.Equal(["1,000 ~ 2,000", "1"], shown.Select(entry => entry.Quantity()));
        // In a selection pack the rate no longer matters and all three entries are shown.
        pack.packType = PackType.Selection;
        Assert.Equal(3, pack.GetDisplayableEntries().Count);
        Locator<L10NSystem>.Set(null!);
    }

    [Fact]
    public void A_status_row_is_replaced_by_a_new_one_of_its_id()
    {
        var statuses = system.Get<StatusInfos>();
        statuses.Upsert(new() { id = "Poison" });
        // The same id replaces the row, so the table still holds one, now with an image.
        statuses.Upsert(new() { id = "Poison", image = "status/poison.png" });
        // The sprite name comes from the image path: the slash turns into # and the extension is
        // dropped.
        Assert.Equal("<sprite name=\"status#poison\"> ", Assert.Single(statuses).GPHSpriteIcon());
        Assert.Equal("status/poison.png", statuses.Get("Poison").image);
    }

    /// <summary>
    /// With skin 0 the first rule fails and the wider second one gives gold; with skin 3 both fit
    /// and the earlier one wins. With no type or another type no rule fits, and the name is built
    /// from the ability and the two-digit stage.
    /// </summary>
    [Theory]
    [InlineData(null, 0, "card/dusk-back-01-00")]
    [InlineData("kavri", 0, "gold")]
    [InlineData("kavri", 3, "shiny")]
    [InlineData("starter", 3, "card/dusk-back-01-00")]
    public void A_card_shows_the_picture_of_the_first_rule_that_fits(string? mobuType, int skin, string expected)
    {
        system.Get<CardVisualReplacementInfos>().SetItems(
        [
            new() { abilityId = "dusk-back-01", mobuType = "kavri", skin = 3, overrideCardImage = "shiny" },
            new() { cardId = 7, mobuType = "kavri", overrideCardImage = "gold" },
            new() { stage = 2, overrideCardImage = "late" },
        ]);
        Locator<L10NSystem>.Set(new());
        Locator<L10NSystem>.Instance.Init(new() { languageInfos = [new() { code = LanguageCode.en }] });
        Assert.Equal(expected, new CardInfo { id = 7, abilityId = "dusk-back-01" }.GetVisualInfo(mobuType!, skin).spriteName);
        Locator<L10NSystem>.Set(null!);
    }

    [Fact]
    public void Bad_luck_and_utilities_shift_the_rarities()
    {
        // The pity row applies from 5 to 9 points, both ends included.
        system.Get<CraftingPityInfos>().SetItems([new() { pityId = 2, pityPointFrom = 5, pityPointTo = 9, common = -10, epic = 5, mystic = 5 }]);
        var recipe = new RecipeRarityInfo { pityId = 2, common = 50, rare = 30, epic = 15, mystic = 5 };
        var lucky = new CraftingItemRarityInfo { common = -45 };
        // Common is 50 - 45 - 10 = -5 and becomes 0; epic rises from 15 to 20 and mystic from 5 to
        // 10.
        Assert.Equal([0, 30, 20, 10], recipe.Apply([lucky], [new() { id = 2, points = 9 }]).Values);
        // With 10 points the row no longer applies: common is 50 - 45 = 5 and the others keep
        // their recipe values.
        Assert.Equal([5, 30, 15, 5], recipe.Apply([lucky], [new() { id = 2, points = 10 }]).Values);
    }

    /// <summary>
    /// Within one list a single hit is enough, as Bird does for "Bird,Bug", but each list that is
    /// filled must be met. A word also fits when it is only part of an attribute: Attack finds
    /// AttackMelee.
    /// </summary>
    [Theory]
    [InlineData(null, null, null, true)]
    [InlineData("", "", "", true)]
    [InlineData("Bird,Bug", null, null, true)]
    [InlineData("Bug", null, null, false)]
    [InlineData(null, "Tail", null, false)]
    [InlineData(null, null, "Attack", true)]
    [InlineData(null, null, "Retain,Secret", false)]
    public void The_filter_of_the_card_collection(string? classes, string? parts, string? words, bool expected)
    {
        // Null stays null and empty text becomes an empty list, so both ways of having no choice
        // are tried.
        static List<T>? Values<T>(string? text, Func<string, T> read) => text?.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(read).ToList();
        var filter = new AbilityCardFilterParams { classes = Values(classes, Enum.Parse<MobuClass>)!, parts = Values(parts, Enum.Parse<PartType>)!, attributes = Values(words, word => word)! };
        var card = new CardInfo { partClass = MobuClass.Bird, partType = PartType.Horn, attributes = ["Unplayable", "AttackMelee"] };
        Assert.Equal(expected, filter.IsMatched(card));
        // Counts the lists that hold something, not the values in them: "Bird,Bug" is one filter.
        Assert.Equal(new[] { classes, parts, words }.Count(list => list?.Length > 0), filter.GetTotalFiltersApply());
        card.attributes = ["Unplayable"];
        // With Unplayable as its only attribute the card passes only where the word list is null.
        // An empty word list lets it through above but not here.
        Assert.Equal(expected && words == null, filter.IsMatched(card));
    }

    [Fact]
    public void Cards_are_found_by_ability_and_by_words()
    {
        using var host = new Host();
        Locator<L10NSystem>.Set(new());
        // Keys and texts are matched by position, and liName and liDesc of a card are such
        // positions.
        Locator<L10NSystem>.Instance.Init(new() { keys = ["name", "desc"], languageInfos = [new() { code = LanguageCode.en, texts = ["Moth", "Gives <b>Leaf</b>"] }] });
        system.Get<CardInfos>().SetItems([new() { abilityId = "bug-ears-02" }, new() { abilityId = "bug-ears-02", stage = 1, liName = 0, liDesc = 1 }]);
        system.Get<ToolCardInfos>().SetItems([new() { abilityId = "tool-goo-02", code = "Goo" }]);
        // Without a stage the highest one is given.
        var last = CardInfoDictionary.Find("bug-ears-02");
        // Stage 7 does not exist and falls back to stage 1 without a log line. Tool cards are
        // found through the same call.
        Assert.Equal((1, 0, 1, "Goo"), (last.stage, CardInfoDictionary.Find("bug-ears-02", 0).stage, CardInfoDictionary.Find("bug-ears-02", 7).stage, ((ToolCardInfo)CardInfoDictionary.Find("tool-goo-02")).code));
        Assert.Empty(log.Lines);
        // An unknown ability gives null and leaves one line in the log.
        Assert.Null(CardInfoDictionary.Find("cat", 1));
        Assert.Single(log.Lines);
        // Case is ignored and the markup is taken out before searching, so "gives leaf" is found
        // across a tag and "b>" is not.
        Assert.Equal((true, true, false), (CardInfoDictionary.MatchSearch("MOTH", last), CardInfoDictionary.MatchSearch("gives leaf", last), CardInfoDictionary.MatchSearch("b>", last)));
        // The dictionary is shared between tests and must not carry these cards into the next one.
        CardInfoDictionary.DestroyInstance();
        Locator<L10NSystem>.Set(null!);
    }
}
