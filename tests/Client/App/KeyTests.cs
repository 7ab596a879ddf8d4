/*
 * Tests which view or button gets a key press when several could take it. Each test opens its own
 * host and builds the views it needs, then sends keys through Type or Input.Script and checks who
 * answered. Steps with a given time let popups finish opening and closing, since a press during
 * that time may count differently.
 */
using System.Collections.Generic;
using Engine;
using Mobu.Tests.UI;
using UIManagement;
using UIManagement.Helper;
using Xunit;

namespace Mobu.Tests;

public sealed class KeyTests
{
    [Fact]
    public void AKeyPressesTheLastButtonOfTheViewInFront()
    {
        using var host = ViewsTest.Start();
        UIManager.ShowPanel("Home");
        var view = UIManager.GetCurrentView();
        var pressed = new List<string>();
        // Both buttons listen to the same key, and the one added last should win.
        foreach (var name in new[] { "first", "second" })
        {
            var button = new SceneObject(name, view.Owner).Add<Button>();
            button.Click.Add(() => pressed.Add(name));
            button.Add<GameKeyObserver>().type = GameKeyActionType.Back;
        }
        host.Step();
        host.Step();
        // While the loading screen is up, a press must do nothing, and it mustn't be made up for
        // in the ten frames after the screen has gone.
        UIManager.ShowLoading("request");
        host.Step();
        Release(Key.Escape);
        UIManager.HideLoading("request");
        for (var i = 0; i < 10; i++)
        {
            host.Step(.1);
        }
        Assert.Empty(pressed);
        Release(Key.Escape);
        // A second press right after the first is ignored, so "second" appears once. The step of
        // .3 below lets that pause pass.
        Release(Key.Escape);
        Assert.Equal(["second"], pressed);
        host.Step(.3);
        host.Step();
        // An inactive button no longer takes the key, so it falls to the one before it.
        view.Owner.Find("second")!.Active = false;
        Release(Key.Escape);
        Assert.Equal(["second", "first"], pressed);

        void Release(Key key) => Type(host, key);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EscapeClosesThePopupInFrontAndReturnAgreesOnce(bool allAtOnce)
    {
        using var host = new Host();
        new SceneObject("Ui").Add<UIResourcesLoader>();
        var answers = new List<string>();
        foreach (var name in new[] { "below", "middle", "front" })
        {
            // The three popups are stacked, so the last one shown is in front. Whether frames pass
            // between them or not, the answers must be the same.
            UIManager.ShowConfirmPopup(name, "Sure?", true, "Yes", "No", isSure => answers.Add($"{name} {isSure}"), stackPopup: true);
            if (!allAtOnce)
            {
                Settle();
            }
        }
        Settle();
        Assert.True(GameKeyController.IsTaken(GameKeyActionType.Back, Key.Escape));
        Type(host, Key.Escape);
        Settle();
        Assert.Equal(["front False"], answers);

        // The press that works on the selected button must not agree to the next popup too.
        Selection.Set(UIManager.GetCurrentView().Owner.GetAllBelow<GameKeyObserver>().Find(key => key.type == GameKeyActionType.Confirm)!.Owner);
        // The button is both selected and bound to Return, so one press can reach it in two ways.
        // The key stays down for twelve frames, .6 in all, before it is released, and still only
        // "middle" may answer.
        Input.Script(new KeyDown(Key.Return));
        Settle();
        Input.Script(new KeyUp(Key.Return));
        Settle();
        Assert.Equal(["front False", "middle True"], answers);
        Type(host, Key.Return);
        Settle();
        Assert.Equal("below True", answers[^1]);
        // With the last popup closed, Escape must be free again for whatever lies below.
        Assert.False(GameKeyController.IsTaken(GameKeyActionType.Back, Key.Escape));

        void Settle()
        {
            for (var i = 0; i < 12; i++)
            {
                host.Step(.05);
            }
        }
    }

    /// <summary>
    /// With a cross, Escape only dismisses the message and the callback stays silent. Without one,
    /// closing is the same as agreeing, so the callback runs once.
    /// </summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void EscapeClosesAMessageAlsoWithoutACross(bool hasCross, int expectedAnswers)
    {
        using var host = new Host();
        new SceneObject("Ui").Add<UIResourcesLoader>();
        var answers = 0;
        var message = UIManager.ShowMessagePopup("Password", "Eight letters", hasCross, () => answers++);
        host.Step(.5);
        host.Step(.5);
        // Else the first screen takes it for the wish to leave the game.
        Assert.True(GameKeyController.IsTaken(GameKeyActionType.Back, Key.Escape));
        Type(host, Key.Escape);
        host.Step(.5);
        Assert.Equal((false, expectedAnswers), (message.IsOpen, answers));
    }

    /// <summary>
    /// Both reasons show a field for the address, so Escape is needed twice in either case.
    /// </summary>
    [Theory]
    [InlineData(SignInPopup.Type.SignIn)]
    [InlineData(SignInPopup.Type.Logout)]
    public void EscapeLeavesTheQuestionForAGuestsAddress(SignInPopup.Type reason)
    {
        using var host = new Host();
        new SceneObject("Ui").Add<UIResourcesLoader>();
        UIManager.Open(UINames.Dialog.SignInPopup, new SignInPopup.ViewData { type = reason });
        var popup = UIManager.GetCurrentView();
        host.Step(.5);
        host.Step(.5);
        // The first press leaves the field.
        Type(host, Key.Escape);
        Type(host, Key.Escape);
        host.Step(.5);
        Assert.False(popup.IsOpen);
    }

    [Fact]
    public void EscapeGoesOnFromTheEndOfABattleOfTheAdventure()
    {
        using var host = new Host();
        new SceneObject("Ui").Add<UIResourcesLoader>();
        var wentOn = false;
        GameOverRoguelike.ShowPopup(new() { type = BattleResultType.Win }, () => wentOn = true);
        // Fifty steps of .1 let the result play out before the key is pressed.
        for (var i = 0; i < 50; i++)
        {
            host.Step(.1);
        }
        Type(host, Key.Escape);
        host.Step();
        Assert.True(wentOn);
    }

    [Fact]
    public void WhoTypesWhenAMessageComesAnswersItFirst()
    {
        using var host = new Host();
        new SceneObject("Ui").Add<UIResourcesLoader>();
        var field = new SceneObject("Name", new SceneObject("Canvas").Add<Canvas>().Owner).Add<InputField>();
        var sent = 0;
        field.Submitted.Add(_ => sent++);
        // The selected field would take Return and submit itself. The message that comes
        // afterwards must get the key instead, so nothing is sent.
        field.Select();
        host.Step();
        var message = UIManager.ShowMessagePopup("Error", "The network is gone");
        host.Step(.5);
        Type(host, Key.Return);
        Assert.Equal((false, 0), (message.IsOpen, sent));
    }

    /// <summary>
    /// The press and the release each get a frame of their own, so one call advances the host by
    /// two steps.
    /// </summary>
    private static void Type(Host host, Key key)
    {
        Input.Script(new KeyDown(key));
        host.Step();
        Input.Script(new KeyUp(key));
        host.Step();
    }

    [Fact]
    public void ALockedFeatureExplainsItself()
    {
        using var host = ViewsTest.Start();
        Core.Locator<Core.DataSystem>.Set(new Core.DataSystem());
        // The id must equal the feature-id in the template below, as the tag finds its guide by
        // it.
        Locators.DataSystem.Get<FeatureInfos>().Add(new FeatureInfo { itemId = "feature_rune", unlockGuide = "Reach level 3." });
        var it = Templates.Read("""<Button name="Rune"><Add class="Mobu.GOTag" tag-type="Feature" feature-id="feature_rune"/></Button>""").Copy();
        var (button, tag) = (it.Get<Button>()!, it.Get<GOTag>()!);
        var opened = 0;
        button.Click.Add(() => opened++);
        // From here a click shows the guide instead of running the button's own action, so opened
        // stays 0 until EnableButton.
        tag.DisableButton(true);
        button.Click.Invoke();
        Assert.Equal((0, true), (opened, UIManager.GetCurrentView() is SystemMessagePopup));
        tag.EnableButton();
        button.Click.Invoke();
        Assert.Equal(1, opened);
        Assert.Contains(tag, GOTagManager.GOTags);
        // The tag leaves the shared list when its object is destroyed. DestroyNow does so at once,
        // and no step is needed before the check.
        it.DestroyNow();
        Assert.DoesNotContain(tag, GOTagManager.GOTags);
        // The locator is static, so the data system is taken out again and doesn't reach other
        // tests.
        Core.Locator<Core.DataSystem>.Set(null!);
    }
}
