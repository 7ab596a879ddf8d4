/*
 * Checks the picture of the last scene that AfterImage keeps over a new one: how long it holds,
 * that it blocks clicks, and that it fades. The host is 64 by 36 pixels while colours are read on
 * a canvas of 1280 by 720, so mouse position (32, 18) and colour position (640, 360) are both the
 * centre.
 */
using Engine;
using Xunit;

namespace Mobu.Tests;

public class AfterImageTests
{
    [Fact]
    public void The_last_scene_stays_until_the_new_one_stands_and_then_fades()
    {
        using var host = new Host(64, 36);
        Scenes.Prepare = name => () => Fill(name == "red" ? "#FF0000" : "#0000FF");
        Show("red");
        for (int i = 0; i < 20; i++)
        {
            host.Step();
        }
        bool stands = false;
        int clicks = 0;
        Show("blue");
        AfterImage.HoldUntil(() => stands);
        host.Step();
        Assert.Equal("FF0000", host.ColorAt(640, 360));
        Scenes.Find<Image>()!.Owner.Add<Button>().Click.Add(() => clicks++);
        Click();
        Assert.Equal(0, clicks);

        stands = true;
        for (int i = 0; i < 8; i++)
        {
            host.Step();
        }
        string mixed = host.ColorAt(640, 360);
        Assert.DoesNotContain(mixed, (string[])["FF0000", "0000FF"]);
        // Leaving in the middle of the fade must start from the mixed picture. Two hex digits in
        // upper case sort like their numbers, so the ordinal comparison shows that the red part
        // hasn't grown.
        AfterImage.Leave(.3f);
        host.Step();
        Assert.True(string.CompareOrdinal(host.ColorAt(640, 360)[..2], mixed[..2]) <= 0, "The red scene came back.");
        for (int i = 0; i < 20; i++)
        {
            host.Step();
        }
        Assert.Equal("0000FF", host.ColorAt(640, 360));
        Click();
        Assert.Equal(1, clicks);

        void Show(string name)
        {
            Scenes.Load(name);
            while (Scenes.Current.Name != name)
            {
                host.Step();
            }
        }

        void Click()
        {
            foreach (InputEvent next in (InputEvent[])[new MouseMoved(new(32, 18)), new MouseDown(), new MouseUp()])
            {
                Input.Script(next);
                host.Step();
            }
        }
    }

    [Fact]
    public void A_screen_that_never_stands_is_seen_all_the_same()
    {
        using var host = new Host(64, 36);
        host.Step();
        host.Step();
        AfterImage.Leave(.1f);
        AfterImage.HoldUntil(static () => false);
        Fill("#0000FF");
        // Fifty steps of .1 are enough for the hold to end although its condition stays false.
        for (int i = 0; i < 50; i++)
        {
            host.Step(.1);
        }
        Assert.Equal("0000FF", host.ColorAt(640, 360));
    }

    private static void Fill(string color) => Stage.Put<Image>(Stage.NewCanvas(), 0, 0, 1280, 720).Color = Color.Parse(color);
}
