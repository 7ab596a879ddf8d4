/*
 * Pins down how CSV text becomes cells, records and sheets. CSVSerializer.ParseCSV splits the
 * text, Utils.TryLoadCSV and DeserializeIdValue fill a Row by matching headings with its fields,
 * and CSVSheet keeps plain texts and writes them back. Several defaults in Row differ from those
 * of .NET, which shows whether an empty or missing cell leaves a field alone.
 */
using System;
using System.Linq;
using Xunit;

namespace Mobu.Tests.Framework;

public class CsvTests
{
    // Q stands for a quote, B for a backslash, L for a line end.
    [Theory]
    [InlineData("a,b,L", "a|b")]
    [InlineData("a,,b", "a||b")]
    [InlineData("a,QQ", "a|")]
    [InlineData("LaLL", "a")]
    [InlineData("Qx,yQ,z", "x,y|z")]
    [InlineData("QheQQsQ", "heQs")]
    [InlineData("QaBnbQ", "aLb")]
    [InlineData("QaBQbQ", "aQb")]
    [InlineData("aBb", "aBb")]
    [InlineData("QabQcd,e", "ab|cd|e")]
    [InlineData("QaLbQ,c", "aLb|c")]
    public void Cells_of_one_row(string text, string cells)
    {
        string Real(string code) => code.Replace('Q', '"').Replace('B', '\\').Replace('L', '\n');
        // Single demands one row, so blank lines around the text make none. A comma at the end
        // adds no cell, but a quoted empty text does.
        Assert.Equal(Real(cells).Split('|'), Assert.Single(CSVSerializer.ParseCSV(Real(text))));
    }

    public enum Shape { Round, Square }

    public class Row
    {
        public int itemId = -1;
        public int level2Reward;
        public string name = "none";
        public float size;
        public bool isOpen;
        public int[] steps = [];
        public Shape shape = Shape.Square;
        [CSVHeader("free_reward")]
        public string reward = "";
    }

    [Fact]
    public void A_sheet_fills_records_by_column_name()
    {
        var rows = Utils.TryLoadCSV<Row>(
            """
            item_id,level_2_reward,name,size,is_open,steps,shape,free_reward,extra
            2.5,3.5,,"1,000.5",TRUE,"1,2",Round,pack,x
            7,,Ann,,,,Triangle
            """);
        // 2.5 gives 2 and 3.5 gives 4, so halves go to the even number. The comma in 1,000.5 parts
        // thousands, and the unknown column extra is passed over.
        Assert.Equal((2, 4, "none", 1000.5f, true, Shape.Round, "pack"),
            (rows[0].itemId, rows[0].level2Reward, rows[0].name, rows[0].size, rows[0].isOpen, rows[0].shape, rows[0].reward));
        Assert.Equal([1, 2], rows[0].steps);
        // Triangle is no Shape and leaves the default, as do the empty cells and the one missing
        // at the end.
        Assert.Equal((7, "Ann", Shape.Square, ""), (rows[1].itemId, rows[1].name, rows[1].shape, rows[1].reward));
        // An empty text gives null and not an empty list, while a word in a number column throws.
        Assert.Null(Utils.TryLoadCSV<Row>(""));
        Assert.Throws<FormatException>(() => Utils.TryLoadCSV<Row>("item_id\nseven"));
    }

    [Fact]
    public void One_record_from_a_sheet_of_names_and_values()
    {
        var row = CSVSerializer.DeserializeIdValue<Row>("key,value\nname ,Ann\nsize,2");
        Assert.Equal(("Ann", 2f, -1), (row.name, row.size, row.itemId));
    }

    /// <summary>
    /// A run of digits is a word of its own, and a run of capitals stays together up to the capital
    /// that begins the next word.
    /// </summary>
    [Theory]
    [InlineData("animName", "anim_name")]
    [InlineData("level2Reward", "level_2_reward")]
    [InlineData("tier12", "tier_12")]
    [InlineData("ABCValue", "abc_value")]
    [InlineData("ID", "id")]
    [InlineData("Item Id", "item_id")]
    public void Snake_case(string name, string expected) => Assert.Equal(expected, name.SnakeCase());

    [Fact]
    public void A_sheet_of_texts_keeps_its_quotes_when_it_is_read_and_written()
    {
        var sheet = new CSVSheet();
        sheet.LoadContent(["a,\"b,c\",\"d\"\"e\"", " ", "1,,"]);
        Assert.Equal(["a", "b,c", "d\"e"], sheet.data[0]);
        // The blank line made no row, so row 1 is the one after the heading. The 5 is the fallback
        // for an empty cell.
        Assert.Equal((1, "", 5), (sheet.GetValueInt(1, "a"), sheet.GetValue(1, "b,c"), sheet.GetValueInt(1, "b,c", 5)));
        var path = System.IO.Path.GetTempFileName();
        sheet.Save(path);
        // Filled cells are quoted on writing, and empty ones stay bare.
        Assert.Equal("\"1\",,", System.IO.File.ReadLines(path).Last());
        System.IO.File.Delete(path);
        sheet.LoadResource("AssetMap/AssetMap");
        Assert.Equal("class-beast", sheet.GetValue(1, "icon"));
    }
}
