/*
 * Drives small UI components through a headless scene: each test opens a Host, builds
 * SceneObjects, adds the component and reads back what it did to its neighbours. The Host is
 * opened first and disposed last, since scene, clock and input are used inside its lifetime. Where
 * an effect needs time or input, host.Step moves the scene on before the check.
 */
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Xunit;

namespace Mobu.Tests.UI;

public class WidgetTests
{
    [Fact]
    public void Only_pictures_sleep_and_wake_up_as_they_were()
    {
        using var host = new Host();
        var panel = new SceneObject("Panel");
        var bright = new Material(Effects.Brighten);
        var (picture, text, masked) = (Child<Image>(panel), Child<Label>(panel), Child<Image>(panel));
        picture.Material = bright;
        masked.Add<RectMask>();
        var sleep = panel.Add<UIGrayScale>();
        sleep.SetGrayscaleForce(true);
        // Only the unmasked Image gets a grey material; the Label and the Image with a RectMask
        // keep null.
        Assert.Equal(1, picture.Material.Get(Effects.GrayscaleAmount));
        Assert.Null(text.Material);
        Assert.Null(masked.Material);
        sleep.IsEnabled = false;
        // Same, not Equal: the very instance set before the sleep has to return, not a copy of it.
        Assert.Same(bright, picture.Material);
    }

    [Fact]
    public void A_countdown_expires_once_for_each_moment_ahead()
    {
        using var host = new Host();
        var timer = new SceneObject("Timer").Add<CountdownTimer>();
        var (told, expired) = (new List<string>(), 0);
        timer.ValueChangedEvent.Add(change => told.Add(change.Text));
        timer.ExpiredEvent.Add(() => expired++);
        // The spare half second absorbs time that passes before the text is made, so the text
        // still reads 30 s and not 29.
        timer.DateTime = Time.UtcNow.AddSeconds(90.5);
        Assert.Equal(["1 min 30 s"], told);
        // The first past moment ends the countdown of 90.5 s; the second has no moment ahead
        // before it and adds nothing. The later pair, +1 then -1, arms and expires it again, hence
        // 2.
        timer.DateTime = Time.UtcNow.AddSeconds(-5);
        timer.DateTime = Time.UtcNow.AddSeconds(-9);
        Assert.Equal(1, expired);
        timer.DateTime = Time.UtcNow.AddSeconds(1);
        timer.DateTime = Time.UtcNow.AddSeconds(-1);
        Assert.Equal(2, expired);
    }

    [Fact]
    public void A_button_shrinks_while_it_is_held_and_recovers_when_it_is_let_go_elsewhere()
    {
        using var host = new Host();
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var button = Child<HitArea>(canvas.Owner);
        button.Transform.SizeDelta = new(100, 50);
        button.Add<Button>();
        button.Add<ButtonScaleFX>();
        host.Step(.1);
        Input.Script(new MouseMoved(new(640, 360)));
        Input.Script(new MouseDown(MouseButton.Left));
        for (var i = 0; i < 4; i++)
        {
            host.Step(.1);
        }
        Assert.Equal(.95f, button.Transform.LocalScale.X, .001f);
        // (10, 10) lies far outside the 100 by 50 button, so the release happens away from it and
        // must still end the hold.
        Input.Script(new MouseMoved(new(10, 10)));
        Input.Script(new MouseUp(MouseButton.Left));
        host.Step(.1);
        host.Step(.1);
        Assert.Equal(Vector3.One, button.Transform.LocalScale);
    }

    [Fact]
    public void A_field_can_be_emptied_while_something_stands_in_it_whoever_wrote_it()
    {
        using var host = new Host();
        var field = new SceneObject("Search").Add<InputField>();
        var cross = Child<Image>(field.Owner);
        cross.Add<InputFieldClearButton>();
        foreach (var text in new[] { "rune", "" })
        {
            // The step gives the cross a chance to follow a text that was set without the usual
            // notice.
            field.SetQuietly(text);
            host.Step(.1);
            Assert.Equal(text.Length > 0, cross.IsEnabled);
        }
    }

    [Fact]
    public void Entries_are_copied_once_and_then_only_shown_or_hidden()
    {
        using var host = new Host();
        var row = new SceneObject("Row");
        List<Label> entries = [Child<Label>(row)];
        UIHelper.ResizeListEntries(entries, 4);
        // One entry grows to four by three copies; shrinking to two hides the last two but keeps
        // them in the list and under the row.
        UIHelper.ResizeListEntries(entries, 2);
        Assert.Equal([true, true, false, false], entries.ConvertAll(entry => entry.Owner.Active));
        Assert.Equal(4, row.Transform.Children.Count);
    }

    private static T Child<T>(SceneObject parent)
        where T : Component, new() => new SceneObject("Child", parent).Add<T>();
}
