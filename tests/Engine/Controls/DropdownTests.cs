/*
 * Clicks through one dropdown from opening to closing and checks that its list lies above a canvas
 * of order 900 and keeps clicks from the button beneath it.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class DropdownTests
{
    private readonly List<int> log = [];

    [Fact]
    public void ItsListLiesAboveAllFromTheClickOnAndClosesByAChoiceOrAClickElsewhere()
    {
        using var host = new Host();
        var stage = new Playground(host);
        var template = Templates.Read("""<Dropdown at="top-left" w="200" options="A|B|C|D|E|F|G|H|I|J|K|L" value="11"/>""", "Season");
        var dropdown = template.Copy(stage.Canvas).Get<Dropdown>()!;
        dropdown.Changed.Add(log.Add);
        var above = new SceneObject("view above").Add<Canvas>();
        above.Order = 900;
        int clicksBelow = 0;
        var button = Playground.Put(above.Owner, "button", 0, 50, 400, 600);
        button.Add<HitArea>();
        button.Add<Button>().Click.Add(() => clicksBelow++);
        host.Step();

        stage.Click(50, 20);
        var list = dropdown.Owner.Find(Dropdown.ListName)!;
        var rows = list.GetBelow<ScrollRect>()!.Content!.Owner.GetAllBelow<Toggle>();
        Assert.Equal(12, rows.Count);
        Assert.Equal(rows[11], rows.Single(r => r.IsOn));
        // The last of twelve options is chosen, so the list opens scrolled to its end: five rows
        // of 44 are in sight, rows 7 to 11, and the fourth of them is row 10, K.
        Assert.Equal((5 * 44, 0f), (list.Transform.Size.Y, list.GetBelow<ScrollRect>()!.VerticalPosition));

        // The last but one of the five rows in sight.
        stage.Click(50, 48 + 14 + 3.5f * 44);
        Assert.Equal([10], log);
        Assert.Equal(("K", true, false), (dropdown.Caption!.Text, list.IsMissing(), dropdown.IsOpen));

        stage.Click(50, 20);
        Assert.True(dropdown.IsOpen);
        // The first click elsewhere closes the list and the second follows too soon, so neither
        // reaches the button; after .4 seconds one does.
        stage.Click(300, 400);
        stage.Click(300, 400);
        Assert.Equal((false, 0), (dropdown.IsOpen, clicksBelow));
        host.Step(.4);
        stage.Click(300, 400);
        Assert.Equal(1, clicksBelow);
    }
}
