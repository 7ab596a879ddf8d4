/*
 * Opens the game's popups through UIManager, or straight from a template, and plays the player's
 * part by calling their handlers or invoking their buttons. Most tests first add a
 * UIResourcesLoader to a scene object, then show a popup, let time pass with Pass, fetch the view
 * with Top from the layer it lies on and check what the callbacks were given. Top casts to the
 * wanted class, so a different view on top of that layer fails the test at once.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using UIManagement;
using UIManagement.Helper;
using Xunit;

namespace Mobu.Tests.UI;

public class PopupTests
{
    private static T Top<T>(LayerType layer)
        where T : BaseUIView => (T)UIManager.GetTopView(layer);

    /// <summary>
    /// Five steps of .05 make a quarter of a second, which gives views time to come in or go out
    /// before they are looked at.
    /// </summary>
    private static void Pass(Host host)
    {
        for (var i = 0; i < 5; i++)
        {
            host.Step(.05);
        }
    }

    [Fact]
    public void A_prompt_takes_only_texts_within_its_limits_and_hands_them_over_as_typed()
    {
        using var host = new Host();
        new SceneObject("Ui").Add<UIResourcesLoader>();
        string? given = null;
        UIManager.Show(UINames.Dialog.CommonPromt, initData: new CommonPromt.ViewData { minLength = 3, maxLength = 6, onOk = text => given = text });
        Pass(host);
        var prompt = Top<CommonPromt>(LayerType.Popup);
        // The limits are 3 to 6. The empty text is too short and "too long" has 8 characters. " ab
        // " has 4 as typed but 2 without its spaces, so its refusal shows that outer spaces don't
        // count towards the least length.
        foreach (var wrong in new[] { "", " ab ", "too long" })
        {
            prompt.inputField.Text = wrong;
            prompt.OnOK();
            Pass(host);
            Assert.Null(given);
            Assert.True(prompt.Active);
            // Each refusal brings up a message on another layer. It is closed here, so that the
            // next round finds the message of its own text there.
            Top<SystemMessagePopup>(LayerType.Sytem).OnOKButtonClicked();
            Pass(host);
        }
        // Three letters and three spaces: long enough without the spaces, and just 6 with them.
        // The callback must get the spaces too.
        prompt.inputField.Text = "abc   ";
        prompt.OnOK();
        Pass(host);
        Assert.Equal("abc   ", given);
        Assert.False(prompt.Active);
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(300, true)]
    public void Only_a_long_message_scrolls(int words, bool scrolls)
    {
        using var host = new Host();
        new SceneObject("Ui").Add<UIResourcesLoader>();
        UIManager.ShowMessagePopup("Title", string.Join(" ", Enumerable.Repeat("message", words)));
        Pass(host);
        var popup = Top<CommonMessagePopup>(LayerType.Sytem);
        Assert.Equal(scrolls, popup.scrollRect.IsEnabled);
        Assert.InRange(popup.Owner.Find("BG")!.Transform.Size.Y, 150, 700);
    }

    [Fact]
    public void The_notice_of_servers_at_rest_says_all_before_any_text_is_loaded()
    {
        using var host = new Host();
        var notice = Templates.Create("Prefabs/MaintenancePopup")!.Get<MaintenancePopup>()!;
        // The end lies 60 seconds ahead in Unix time. No resources loader is added in this test,
        // so the labels have to be filled without one.
        notice.Show(0, Time.UtcNow.ToUnixTimeS() + 60, "New lanterns are being hung.", null);
        Pass(host);
        Assert.DoesNotContain(notice.Owner.GetAllBelow<Label>(), label => label.Text.Length == 0);
    }

    /// <summary>Whoever asked would wait for ever.</summary>
    [Fact]
    public void Closing_a_question_says_no()
    {
        using var host = new Host();
        new SceneObject("Ui").Add<UIResourcesLoader>();
        var answers = new List<bool>();
        // The two questions lie on different layers, the first on Sytem and the second on Popup,
        // so both can be on top and be closed in turn. Both write to the same list, hence two
        // answers of false.
        UIManager.ShowConfirmPopup("Title", "Sure?", closable: true, answers.Add);
        UIManager.Open(UINames.Dialog.UserConfirmPopup, new UserConfirmPopup.ViewData { closable = true, onConfirm = answers.Add });
        Pass(host);
        Top<CommonConfirmPopup>(LayerType.Sytem).buttonClose.Click.Invoke();
        Top<UserConfirmPopup>(LayerType.Popup).buttonClose.Click.Invoke();
        Assert.Equal([false, false], answers);
    }

    [Fact]
    public async Task A_resource_warning_answers_everyone_who_waits()
    {
        using var host = new Host();
        new SceneObject("Ui").Add<UIResourcesLoader>();
        ResourceWarningPopup.Builder Ask(string button) => ResourceWarningPopup.CreateBuilder().SetTitle("Full").AddContent("line").AddButtonConfirm(button, "CODE_" + button, null, true);
        var closed = new List<string>();
        var first = Ask("A").SetCloseCallback(_ => closed.Add("A")).ShowAsync();
        Pass(host);
        // Asking again while the first warning is open takes over the popup. The first task then
        // ends with an empty code and its close callback is not called, while the second gets the
        // code of the button pressed.
        var second = Ask("B").SetCloseCallback(popup => closed.Add("B " + popup.ReturnCode)).ShowAsync();
        Pass(host);
        var popup = Top<ResourceWarningPopup>(LayerType.Sytem);
        // Single fails if the button of the first question were still there beside the new one.
        var buttons = popup.Owner.GetAllBelow<ButtonText>().FindAll(button => button.Text?.Text is "A" or "B");
        Assert.Equal("B", Assert.Single(buttons).Text.Text);
        buttons[0].Button.Click.Invoke();
        Pass(host);
        Assert.Equal(("", "CODE_B"), (await first, await second));
        Assert.Equal(["B CODE_B"], closed);
    }

    [Fact]
    public void A_warning_shows_only_the_actions_that_have_a_text()
    {
        using var host = new Host();
        new SceneObject("Ui").Add<UIResourcesLoader>();
        var done = 0;
        // Just the second action gets a text and the close button is switched off, so one
        // ButtonText may be found below the popup. Pressing it runs the action once and closes the
        // popup.
        WarningPopup.CreateActions().SetMessage("x").SetAction2("Go", () => done++).SetVisible_ButtonClose(false).Show();
        Pass(host);
        var popup = Top<WarningPopup>(LayerType.Sytem);
        var button = Assert.Single(popup.Owner.GetAllBelow<ButtonText>());
        Assert.Equal("Go", button.Text.Text);
        button.Button.Click.Invoke();
        Pass(host);
        Assert.Equal((1, false), (done, popup.Active));
    }
}
