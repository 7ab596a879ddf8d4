/*
 * Feeds a small set of texts and table rows into the global Locator systems and checks the lines
 * TooltipProvider makes from a TooltipSource. xUnit creates the class anew for each case, so the
 * constructor fills the systems every time and Dispose empties them again. Rows find their texts
 * by index: Named looks up the place of a key in Texts and takes the entry after it as the
 * description. The item test also follows the expiry text, first as a countdown, then as a date,
 * and at last inside an open TooltipView.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Xunit;

namespace Mobu.Tests.UI;

/// <summary>What a tooltip says, by its kind.</summary>
public sealed class TooltipContentTest : IDisposable
{
    private const string Head = "<color=#ffdd00><b>";
    private const string Middle = "</b></color>: ";

    /// <summary>
    /// The order matters. For keys used with Named, the description has to come right after the
    /// name, or a row would show a wrong text.
    /// </summary>
    private static readonly Dictionary<string, string> Texts = new()
    {
        ["Stun"] = "Stun", ["Stun.desc"] = "Cannot act", ["Combo"] = "Combo", ["Combo.desc"] = "After another card",
        ["Lamp"] = "Lamp", ["Lamp.desc"] = "Shines", ["greeting"] = "Hello", ["Tooltip/tooltip_epic_moment"] = "Epic soon",
        ["Blessing/sun.name"] = "Sun", ["Blessing/sun.desc"] = "Warm", ["Blessing/moon.name"] = "Moon", ["Blessing/moon_2.desc"] = "Twice as cool",
        ["event_date"] = "yyyy年M月d日", ["day_in_words"] = "{year}年{month}{day}日", ["December"] = "12月",
        ["Tooltip/tooltip.name.mission_daily_point"] = "Points", ["Tooltip/tooltip.description.mission_daily_point"] = "Of the day",
    };

    private readonly DataSystem system = new();

    public TooltipContentTest()
    {
        Locator<DataSystem>.Set(system);
        Locator<L10NSystem>.Set(new());
        // Keys and texts are two lists matched by position. Both are taken from the same unchanged
        // dictionary, so they run in the same order.
        Locator<L10NSystem>.Instance.Init(new() { keys = [.. Texts.Keys], languageInfos = [new() { code = LanguageCode.en, texts = [.. Texts.Values] }] });
        system.Get<StatusInfos>().SetItems([Named(new StatusInfo { id = "Stun", image = "status/stun.png", refTooltips = ["Combo", "nothing"] }, "Stun")]);
        system.Get<TooltipInfos>().SetItems([Named(new TooltipInfo { keyword = "Combo" }, "Combo")]);
        system.Get<ItemInfos>().SetItems([Named(new ItemInfo { id = "lamp", seasonal = true, refStatuses = ["Stun"], expiresAt = DateTime.UtcNow + new TimeSpan(2, 5, 9) }, "Lamp")]);
        // There are three blessings, but "star" has neither texts nor a stack and must yield no
        // line. The player's list names moon before sun, while the tooltip has to show sun first.
        system.Get<BlessingInfos>().SetItems([new() { blessingId = "sun" }, new() { blessingId = "moon" }, new() { blessingId = "star" }]);
        system.Get<UserBlessingData>().SetItems([new() { blessingID = "moon", stack = 2 }, new() { blessingID = "sun", stack = 1 }, new() { blessingID = "star" }]);
    }

    /// <summary>
    /// The locators are static, so what was set here would otherwise be seen by tests that run
    /// later.
    /// </summary>
    public void Dispose()
    {
        Locator<DataSystem>.Set(null!);
        Locator<L10NSystem>.Set(null!);
    }

    /// <summary>
    /// Stun is the first key, so its name is 0 and its description 1; for Combo they are 2 and 3. A
    /// key missing from Texts would give -1 for the name and 0 for the description, which is the
    /// text of Stun.
    /// </summary>
    private static T Named<T>(T row, string key)
        where T : TooltipRefInfo
    {
        row.liName = Texts.Keys.ToList().IndexOf(key);
        row.liDesc = row.liName + 1;
        return row;
    }

    /// <summary>
    /// A status adds a line for each tooltip it refers to, and the unknown reference "nothing" is
    /// dropped. Status puts a sprite before the name, Intent doesn't. Keys are told apart by case:
    /// "Epic" finds its text and "epic" falls back to the general one. Moon has a stack of 2 and so
    /// reads its description from the key with _2.
    /// </summary>
    [Theory]
    [InlineData(TooltipType.None, "greeting", "Hello")]
    [InlineData(TooltipType.None, "no such term", "")]
    [InlineData(TooltipType.Status, "Stun", "<sprite name=\"status#stun\"> " + Head + "Stun" + Middle + "Cannot act|" + Head + "Combo" + Middle + "After another card")]
    [InlineData(TooltipType.Intent, "Stun", Head + "Stun" + Middle + "Cannot act|" + Head + "Combo" + Middle + "After another card")]
    [InlineData(TooltipType.Status, "nobody", "")]
    [InlineData(TooltipType.CraftingPity, "Epic", "Epic soon")]
    [InlineData(TooltipType.CraftingPity, "epic", "Pity system: Craft more to increase your chances of obtaining Mystic Runes/Charms.\n")]
    [InlineData(TooltipType.MissionPoint, "", Head + "Points" + Middle + "Of the day")]
    [InlineData(TooltipType.Blessings, "", "<color=#FFE500>Sun</color>\nWarm|<color=#FFE500>Moon</color>\nTwice as cool")]
    [InlineData(TooltipType.Rune, "lamp", "")]
    public void Every_kind_has_its_lines(TooltipType type, string text, string expected)
    {
        using var host = new Host();
        var source = new SceneObject("Source").Add<TooltipSource>();
        (source.type, source.staticText, source.additionType) = (type, text, "daily");
        // The type "daily" is part of the key for mission points, which is how the case with an
        // empty text still finds "Points".
        Assert.Equal(expected, string.Join('|', source.Add<TooltipProvider>().RequestTooltipFunction(source)));
    }

    [Fact]
    public void An_item_tells_how_long_it_lasts()
    {
        using var host = new Host();
        var cell = new SceneObject("Cell").Add<ItemView>();
        cell.item = system.Get<ItemInfos>().Get("lamp");
        var source = cell.Add<TooltipSource>();
        source.type = TooltipType.Item;
        // The text names no item, so the lines can only come from the item of the ItemView on the
        // same object.
        source.staticText = "no such item";
        var lines = cell.Add<TooltipProvider>().RequestTooltipFunction(source);
        Assert.Equal(Head + "Lamp" + Middle + "Shines", lines[0]);
        Assert.EndsWith("Cannot act", lines[1]);
        // The item was set to expire in 2:05:09 when the test was built. Seconds from 06 to 09
        // leave room for the time the test itself has taken.
        Assert.Matches("Expires after <color=#ff0000>02:05:0[6-9]</color>", lines[2]);
        Assert.Equal("Resets when next Season starts", lines[3]);

        var item = system.Get<ItemInfos>().Get("lamp");
        var soon = item.expiresAt;
        // A time this far off is written as a date instead of a countdown.
        item.expiresAt = new(2099, 12, 31, 23, 59, 0);
        Assert.Equal("Expires at <color=#ff0000>2099年12月31日 23:59 UTC</color>", item.ExpiredString());
        Assert.Equal("2099年12月31日", LockNotices.DayOf(item.expiresAt));

        // The clock runs on while the pointer rests there.
        var view = Templates.Create("Tooltips/TooltipView")!.Get<TooltipView>()!;
        item.expiresAt = soon;
        view.ShowTooltip(source);
        // The item loses an hour after the tooltip is open, and ShowTooltip isn't called again. A
        // step of more than a second has to bring the third line up to date by itself.
        item.expiresAt -= TimeSpan.FromHours(1);
        host.Step(1.1);
        Assert.Contains("<color=#ff0000>01:05:0", view.tipContent.Owner.GetAllBelow<Label>()[2].Text);
    }
}
