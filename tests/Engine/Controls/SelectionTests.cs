/*
 * Walks the selection through buttons by keys and checks which one is current and which is
 * clicked. Keys go round among the buttons of the view in front and skip one that can't be used.
 * Press sends key after key, with a frame for each.
 */
using System.Collections.Generic;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class SelectionTests
{
    private readonly List<string> log = [];

    [Fact]
    public void KeysGoRoundInTheViewInFront()
    {
        using var host = new Host();
        var stage = new Playground(host);
        var behind = AddButton(stage.Canvas, "behind", 0, 0);
        var last = AddButton(stage.Canvas, "last", 0, 100);
        AddButton(stage.Canvas, "off", 0, 50).Get<Button>()!.Interactable = false;
        host.Step();
        stage.Click(20, 20);
        // By mouse the button is selected without being seen, so Return isn't meant for it.
        Press(host, Key.Return, Key.Down);
        Assert.Equal((behind, false), (Selection.Current, Selection.HasUsed(Key.Return)));
        Press(host, Key.Tab);
        Assert.Equal((last, true), (Selection.Current, Selection.ByKeys));
        // Tab goes from the last button round to the first, and Down leads past the one that is
        // off to the last again.
        Press(host, Key.Tab, Key.Down);
        Assert.Equal(last, Selection.Current);
        // The second Return is sent as a repeat, so the log gets the word once.
        Press(host, Key.Return, Key.Return);
        Assert.Equal(["behind", "last"], log);

        var popup = Playground.Put(stage.Canvas, "popup", 0, 0, 1280, 720);
        popup.Add<HitArea>();
        var yes = AddButton(popup, "yes", 300, 300);
        var no = AddButton(popup, "no", 500, 300);
        host.Step();
        Input.Script(new KeyUp(Key.Return));
        // A new press, as the key was let go, but the selected button now lies behind the popup
        // and isn't clicked.
        Press(host, Key.Return);
        Assert.Equal(2, log.Count);
        Press(host, Key.Tab);
        Assert.Equal(yes, Selection.Current);
        Press(host, Key.Right);
        Assert.Equal(no, Selection.Current);
        Press(host, Key.Tab);
        Assert.Equal(yes, Selection.Current);
    }

    [Fact]
    public void AListFollowsTheKeys()
    {
        using var host = new Host();
        var stage = new Playground(host);
        var scroll = stage.AddList();
        scroll.Owner.Add<RectMask>();
        for (int i = 0; i < 20; i++)
        {
            AddButton(scroll.Content!.Owner, "row " + i, 0, i * 50);
        }
        host.Step();
        Press(host, Key.Tab);
        Assert.Equal("row 0", Selection.Current?.Name);
        Press(host, Key.Tab);
        for (int i = 0; i < 10; i++)
        {
            Press(host, Key.Down);
        }
        Assert.Equal("row 11", Selection.Current!.Name);
        // Row 11 ends at 11 * 50 + 40 = 590; the view is 200 high, so 390 of the 800 hidden pixels
        // are scrolled away, just enough to show it.
        Assert.Equal(1 - 390 / 800f, scroll.VerticalPosition, 4);
    }

    private SceneObject AddButton(SceneObject parent, string name, float x, float y)
    {
        var it = Playground.Put(parent, name, x, y, 100, 40);
        it.Add<HitArea>();
        it.Add<Button>().Click.Add(() => log.Add(name));
        return it;
    }

    /// <summary>A key that is pressed again without being let go repeats.</summary>
    private static void Press(Host host, params Key[] keys)
    {
        for (int i = 0; i < keys.Length; i++)
        {
            Input.Script(new KeyDown(keys[i], Repeated: i > 0 && keys[i] == keys[i - 1]));
            host.Step();
        }
    }
}
