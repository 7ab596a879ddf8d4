/*
 * Moves a scripted pointer over elements that carry a TooltipSource and reads what the TooltipView
 * shows. Put makes such an element with its hit area, and ShownLines gives the texts of the panel,
 * or none while it is transparent. The tests cover nested elements, the place of the panel on
 * screens of several sizes, and the text helpers of ITooltipExtension, which need neither host nor
 * view. The pointer has an effect after a step, so each move is followed by at least one.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Xunit;

namespace Mobu.Tests.UI;

/// <summary>The panel that explains what the pointer is on.</summary>
public sealed class TooltipTest
{
    private static TooltipSource Put(SceneObject parent, string text, float x, float y, float width, float height)
    {
        var it = Playground.Put(parent, text, x, y, width, height);
        it.Add<HitArea>();
        var source = it.Add<TooltipSource>();
        source.staticText = text;
        return source;
    }

    /// <summary>
    /// The labels can stay in place when the panel is hidden, so the opacity of the group decides
    /// whether lines count as shown.
    /// </summary>
    private static string[] ShownLines(TooltipView view) =>
        view.group.Alpha > 0 ? view.tipContent.Owner.GetAllBelow<Label>().Select(line => line.Text).ToArray() : [];

    [Fact]
    public void The_outer_tooltip_comes_back_when_the_inner_element_is_left()
    {
        using var host = new Host();
        var ground = new Playground(host);
        var view = Templates.Create("Tooltips/TooltipView")!.Get<TooltipView>()!;
        // The outer element covers 100 to 500 across and 100 to 400 down. The inner one is placed
        // relative to it and covers 150 to 250 and 150 to 200. So (200, 170) lies in both, (450,
        // 350) in the outer one and (900, 600) in neither.
        var outer = Put(ground.Canvas, "Panel", 100, 100, 400, 300);
        var inner = Put(outer.Owner, "Button", 50, 50, 100, 50);
        ground.MoveTo(200, 170);
        host.Step();
        Assert.Equal(["Button"], ShownLines(view));
        ground.MoveTo(450, 350);
        host.Step();
        Assert.Equal(["Panel"], ShownLines(view));

        // An element that goes away under the pointer takes its tooltip along.
        ground.MoveTo(200, 170);
        inner.Owner.Active = false;
        host.Step();
        Assert.Equal(["Panel"], ShownLines(view));
        ground.MoveTo(900, 600);
        host.Step();
        Assert.Empty(ShownLines(view));
        Assert.Null(view.CurrentSource);
    }

    [Theory]
    [InlineData(1280, 720, 350, 1)]
    [InlineData(2560, 1080, 350, 3)]
    [InlineData(1024, 768, 190, 12)]
    public void The_panel_stays_on_the_screen(int width, int height, float panelWidth, int sentences)
    {
        using var host = new Host(width, height);
        var canvas = new SceneObject("Canvas").Add<Canvas>().Owner;
        var view = Templates.Create("Tooltips/TooltipView")!.Get<TooltipView>()!;
        // An element of 5000 by 5000 lies under the pointer wherever it goes, so the tooltip stays
        // open during the whole walk.
        var source = Put(canvas, string.Concat(Enumerable.Repeat("A sentence that needs some room. ", sentences)), 0, 0, 5000, 5000);
        source.width = panelWidth;
        for (var x = 0; x <= 10; x++)
        {
            for (var y = 0; y <= 10; y++)
            {
                // The walk visits 11 by 11 places from edge to edge. At the far edges the pointer
                // is held one pixel inside: on a width of 1280 the last place is 1279.
                Input.Script(new MouseMoved(new(Math.Min(width - 1, x * width / 10f), Math.Min(height - 1, y * height / 10f))));
                host.Step(.2);
                host.Step(.2);
                var corners = new Vector2[4];
                view.tipRoot.GetWorldCorners(corners);
                var sheet = view.Get<Canvas>()!;
                // Corners 0 and 2 lie opposite each other and are taken as the least and the
                // greatest point on the screen.
                var (min, max) = (sheet.WorldToScreen(corners[0]), sheet.WorldToScreen(corners[2]));
                Assert.True(min is { X: >= 0, Y: >= 0 } && max.X <= width && max.Y <= height, $"{min} to {max} with the pointer at {Input.MousePosition}");
                Assert.Equal(panelWidth, view.tipRoot.Size.X, .01f);
            }
        }
    }

    [Fact]
    public void Descriptions_tell_what_they_refer_to()
    {
        // Square brackets name cards, angle brackets tooltips and braces statuses. Markup such as
        // size=20, b and /b must not be taken for a tooltip, and a card named twice is listed
        // twice.
        const string text = "Deal 3, apply {Stun} to [beast-02-01], see <Combo>, <size=20><b>bold</b>, [x][x]";
        Assert.Equal(["beast-02-01", "x", "x"], ITooltipExtension.GetRefCards(text));
        Assert.Equal(["Combo"], ITooltipExtension.GetRefTooltips(text));
        Assert.Equal(["Stun"], ITooltipExtension.GetRefStatuses(text));
        // Both mentions of Combo are coloured, while the existing bold tag, the status in braces
        // and [a=b] stay as they are.
        Assert.Equal("Use <color=#ffdd00><b>Combo</b></color> twice: <color=#ffdd00><b>Combo</b></color>! <b>{Stun}</b> [a=b]",
            ITooltipExtension.GetFormatted2L("", "Use <Combo> twice: <Combo>! <b>{Stun}</b> [a=b]"));
        // Each tag takes the prefix at its own position in the list and gets the new brackets: the
        // first becomes 1:(x), the second 2:(y).
        Assert.Equal("1:(x) 2:(y) z", ITooltipExtension.FormatSpecialTag("[x] [y] z", '[', ']', "(", ")", new List<string> { "1:", "2:" }));
    }
}
