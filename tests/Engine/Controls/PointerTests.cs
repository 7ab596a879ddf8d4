/*
 * Moves, presses and clicks a scripted pointer over small scenes and checks who hears of it and in
 * what order. Handlers write short words into a shared log, which is compared with the expected
 * ones, so a missing, extra or misplaced event fails. Watch makes an object write + and its name
 * when the pointer enters, and - when it leaves. A scene is stepped once after it is built and
 * before the pointer acts on it. Longer steps let time pass where clicks are held back for a
 * while.
 */
using System;
using System.Collections.Generic;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class PointerTests
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so the log starts empty.
    /// </summary>
    private readonly List<string> log = [];

    [Fact]
    public void ItemsOfAListClickAndDrag()
    {
        using var host = new Host();
        var stage = new Playground(host);
        var scroll = stage.AddList();
        var item = Playground.Put(scroll.Content!.Owner, "item", 0, 0, 200, 50);
        item.Add<HitArea>();
        item.Add<Button>().Click.Add(() => log.Add("click"));
        host.Step();

        stage.Click(50, 20);
        Assert.Equal(["click"], log);
        // A few pixels are no drag yet; more are, and then the release is no click.
        stage.Down(50, 20);
        stage.MoveTo(50, 17);
        Assert.False(scroll.IsDragging);
        stage.MoveTo(50, 5);
        stage.MoveTo(50, -15);
        Assert.True(scroll.IsDragging);
        Assert.True(scroll.VerticalPosition < 1);
        // Back over the button before letting go: press and release both lie on the item, and the
        // drag alone keeps this from being a click.
        stage.MoveTo(50, 20);
        stage.Up();
        Assert.Equal(["click"], log);
    }

    [Fact]
    public void HoverGoesFromTheOutsideInAndEndsWithItsObject()
    {
        using var host = new Host();
        var stage = new Playground(host);
        var outer = Watch(Playground.Put(stage.Canvas, "outer", 0, 0, 200, 200));
        var inner = Watch(Playground.Put(outer, "inner", 50, 50, 50, 50));
        host.Step();
        stage.MoveTo(75, 75);
        stage.MoveTo(10, 10);
        stage.MoveTo(75, 75);
        // The inner object goes off under a resting pointer, so its leaving is told without a
        // move. The outer one, its parent, was not left at any time: (10, 10) lies in it too.
        inner.Active = false;
        host.Step();
        Assert.Equal(["+outer", "+inner", "-inner", "+inner", "-inner"], log);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void MasksAndGroupsHideFromThePointer(bool raised)
    {
        using var host = new Host();
        var stage = new Playground(host);
        var back = Watch(Playground.Put(stage.Canvas, "back", 0, 0, 400, 400));
        var mask = Playground.Put(stage.Canvas, "mask", 0, 0, 100, 100);
        mask.Add<RectMask>();
        var cut = Watch(Playground.Put(mask, "cut", 0, 0, 300, 300));
        // With its own sorting the object no longer takes its place from its parent's order, yet
        // the parent's mask must cut it all the same.
        if (raised)
        {
            (cut.Add<Canvas>().OverrideSorting, cut.Get<Canvas>()!.Order) = (true, 1);
        }
        var group = Playground.Put(stage.Canvas, "group", 0, 0, 100, 100).Add<OpacityGroup>();
        // What this group holds lies on top at (50, 50), but lets the pointer through and so is
        // absent from the log. At (200, 200) the mask has cut the 300 wide object to 100, and the
        // back one is found.
        group.BlocksHits = false;
        Watch(Playground.Put(group.Owner, "behind glass", 0, 0, 100, 100));
        host.Step();
        stage.MoveTo(50, 50);
        stage.MoveTo(200, 200);
        Assert.Equal(["+cut", "-cut", "+back"], log);
        Assert.True(Pointer.IsOver(back));
    }

    [Fact]
    public void WhatIsSwitchedOffWhileAllIsCreatedLooksSo()
    {
        using var host = new Host();
        var bar = Playground.Put(new Playground(host).Canvas, "bar", 0, 0, 200, 50);
        // Off while the parts are added, so that Created waits: SwitchesOff looks for a button
        // below it, and there is none yet when it is added.
        bar.Active = false;
        bar.Add<SwitchesOff>();
        var face = Playground.Put(bar, "button", 0, 0, 200, 50).Add<Face>();
        face.Add<Button>();
        bar.Active = true;
        Assert.Equal(FaceState.Off, face.State);
    }

    [Fact]
    public void WhatIsSwitchedOffLetsGoFirst()
    {
        using var host = new Host();
        var stage = new Playground(host);
        var scroll = stage.AddList();
        var item = Watch(Playground.Put(scroll.Content!.Owner, "item", 0, 0, 200, 50));
        item.Get<EventTrigger>()!.On(PointerKind.Up).Add(_ => log.Add("up"));
        item.Get<EventTrigger>()!.On(PointerKind.Down).Add(_ => log.Add("down"));
        // A part that is off alone hears nothing, not even the end.
        var off = item.Add<EventTrigger>();
        off.On(PointerKind.Exit).Add(_ => log.Add("wrong"));
        off.IsEnabled = false;
        host.Step();

        stage.Down(50, 20);
        // Going off tells the release first and the leaving after it, at once and without a frame.
        // The press lives on in the list around the item, which can still be dragged.
        item.Active = false;
        Assert.Equal(["+item", "down", "up", "-item"], log);
        stage.MoveTo(50, 60);
        Assert.True(scroll.IsDragging);
        scroll.Owner.Active = false;
        Assert.False(scroll.IsDragging);
    }

    [Fact]
    public void ASecondClickInALongFrameMeetsWhatTheFirstOneOpened()
    {
        using var host = new Host();
        var stage = new Playground(host);
        var buy = Playground.Put(stage.Canvas, "buy", 0, 0, 100, 50);
        buy.Add<HitArea>();
        buy.Add<Button>().Click.Add(() =>
        {
            log.Add("buy");
            Playground.Put(stage.Canvas, "question", 0, 0, 500, 500).Add<HitArea>();
        });
        host.Step();
        stage.MoveTo(50, 20);
        for (int i = 0; i < 2; i++)
        {
            // Both clicks are in the queue before the frame, so the second must look anew at what
            // lies under the pointer and find the question.
            Input.Script(new MouseDown());
            Input.Script(new MouseUp());
        }
        host.Step();
        host.Step();
        Assert.Equal(["buy"], log);
    }

    [Fact]
    public void NobodyPressesASheetThatHeCannotHaveSeen()
    {
        using var host = new Host();
        var stage = new Playground(host);
        var shop = AddSheet("product", () => AddSheet("buy", () => { }));
        host.Step(.5);
        // A click elsewhere may wait while the sheet opens, and a double click takes its time.
        stage.Click(50, 20);
        stage.Down(80, 20);
        Assert.False(Input.IsPressed(MouseButton.Left));
        stage.Up();
        host.Step(.2);
        stage.Click(50, 20);
        Assert.Equal(["product"], log);
        // The new sheet ignored the click at 80 right after it opened, and the one at 50, where it
        // was opened, even after a further .2 seconds. At 80, away from that spot, it now takes
        // clicks, also two in a row.
        stage.Click(80, 20);
        stage.Click(80, 20);
        Assert.Equal(["product", "buy", "buy"], log);
        // What has been there before is known, but not meant by a double click on what covered it.
        shop.Transform.MoveLast();
        host.Step();
        stage.Click(80, 20);
        Assert.Equal(3, log.Count);
        stage.Click(50, 20);
        Assert.Equal("product", log[^1]);

        SceneObject AddSheet(string name, Action clicked)
        {
            var sheet = Playground.Put(stage.Canvas, name, 0, 0, 100, 50);
            sheet.Add<HitArea>();
            sheet.Add<Sheet>();
            sheet.Add<Button>().Click.Add(() =>
            {
                log.Add(name);
                clicked();
            });
            return sheet;
        }
    }

    [Fact]
    public void ADoubleClickDoesNotPressWhatComesInPlaceOfItsButton()
    {
        using var host = new Host();
        var stage = new Playground(host);
        AddButton("add");
        var takeOff = AddButton("take off");
        takeOff.Click.Add(() => takeOff.Owner.Active = false);
        host.Step(.5);
        stage.Click(50, 20);
        Assert.False(Pointer.IsDoubleClick);
        // The first click took the upper button away, so this one falls on the button below, which
        // must ignore it. Later the lower one takes both clicks of a pair, since it was there for
        // the first.
        stage.Click(50, 20);
        Assert.True(Pointer.IsDoubleClick);
        Assert.Equal(["take off"], log);
        host.Step(.4);
        stage.Click(50, 20);
        stage.Click(50, 20);
        Assert.Equal(["take off", "add", "add"], log);
        Assert.True(Pointer.IsDoubleClick);
        Input.Script(new KeyDown(Key.Return));
        host.Step();
        Assert.False(Pointer.IsDoubleClick);

        // Behind a waiting sign a row may become the next one, with the same button.
        var wait = AddButton("wait").Owner;
        wait.Active = false;
        host.Step(.4);
        stage.Click(50, 20);
        wait.Active = true;
        host.Step();
        host.Step();
        wait.Active = false;
        host.Step();
        stage.Click(50, 20);
        // The fourth word is from the click before the sign came. The click after it met the same
        // button at the same place, but the sign had been between them, so it is ignored.
        Assert.Equal(4, log.Count);
        // Whoever regrets his click at once takes it back with the other button.
        Input.Script(new MouseDown(MouseButton.Right));
        host.Step();
        Assert.True(Input.IsPressed(MouseButton.Right));

        Button AddButton(string name)
        {
            var it = Playground.Put(stage.Canvas, name, 0, 0, 100, 50);
            it.Add<HitArea>();
            var button = it.Add<Button>();
            button.Click.Add(() => log.Add(name));
            return button;
        }
    }

    [Fact]
    public void FiguresInTheWorldAreFoundWhereNoGraphicIsInTheWay()
    {
        using var host = new Host();
        var stage = new Playground(host);
        var camera = new SceneObject("camera").Add<Camera>();
        // Twice 5.625 units on 720 pixels make 64 pixels a unit, with (10, 0) in the middle of the
        // screen. The first click is at (12.5, 1.5), which is (.5, .5) from the figure; divided by
        // its scale of (-2, 2) that gives (-.25, .25). The click one unit further right misses the
        // body.
        camera.OrthographicSize = 5.625f;
        camera.Transform.Position = new(10, 0, -10);
        var figure = new SceneObject("figure");
        figure.Transform.Position = new(12, 1, 0);
        figure.Transform.LocalScale = new(-2, 2, 1);
        figure.Add<EventTrigger>().On(PointerKind.Click).Add(pointer =>
            log.Add(pointer.TryGetLocal(figure.Transform, out var at) ? FormattableString.Invariant($"{at.X:0.##} {at.Y:0.##}") : "nowhere"));
        // The collider is on a child; the click climbs to the trigger on its parent.
        new SceneObject("body", figure).Add<BoxCollider>();
        host.Step();
        // 64 pixels are one unit of the world.
        stage.Click(640 + 2.5f * 64, 360 - 1.5f * 64);
        stage.Click(640 + 3.5f * 64, 360 - 1.5f * 64);
        Playground.Put(stage.Canvas, "panel", 0, 0, 1280, 720).Add<HitArea>();
        host.Step();
        stage.Click(640 + 2.5f * 64, 360 - 1.5f * 64);
        Assert.Equal(["-0.25 0.25"], log);
    }

    [Fact]
    public void OfATabGroupTheOldOneGoesOffFirst()
    {
        using var host = new Host();
        var stage = new Playground(host);
        var group = stage.Canvas.Add<ToggleGroup>();
        var tabs = new List<Toggle>();
        for (int i = 0; i < 3; i++)
        {
            var tab = Playground.Put(stage.Canvas, "tab" + i, i * 100, 0, 90, 50);
            tab.Add<HitArea>();
            tabs.Add(tab.Add<Toggle>());
            tabs[i].Group = group;
            // A copy for the handler, since the loop's own variable is shared and would be 3 by
            // the time of a click.
            int index = i;
            tabs[i].Changed.Add(on => log.Add($"{index}{(on ? "+" : "-")}"));
        }
        tabs[0].SetQuietly(true);
        host.Step();
        stage.Click(150, 20);
        stage.Click(150, 20);
        Assert.Equal(["0-", "1+"], log);
        Assert.Equal(tabs[1], group.Active);
        // Chosen by code while the tabs are away.
        group.Owner.Active = false;
        // Chooses another tab while the group is off; on waking just one may be on, and it is the
        // one chosen last.
        tabs[0].IsOn = true;
        group.Owner.Active = true;
        Assert.Equal(tabs[0], Assert.Single(tabs, tab => tab.IsOn));
        stage.Click(150, 20);
        tabs[2].Interactable = false;
        stage.Click(250, 20);
        Assert.Equal(tabs[1], group.Active);
    }

    private SceneObject Watch(SceneObject it)
    {
        it.Add<HitArea>();
        var trigger = it.Add<EventTrigger>();
        trigger.On(PointerKind.Enter).Add(_ => log.Add("+" + it.Name));
        trigger.On(PointerKind.Exit).Add(_ => log.Add("-" + it.Name));
        return it;
    }

    private sealed class Sheet : Component, ISheet
    {
        /// <summary>
        /// Set once when the sheet is made, so moving it to the front later doesn't make it new.
        /// </summary>
        public double OpenedAt { get; } = Time.RealNow;
    }

    private sealed class SwitchesOff : Component
    {
        protected override void Created() => GetBelow<Button>()!.Interactable = false;
    }
}
