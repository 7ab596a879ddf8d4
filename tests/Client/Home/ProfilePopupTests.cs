/*
 * Tests the profile popup: how it shortens an address, when it sends a new portrait and how often
 * a name can be changed. Apart from the shortening, which is a plain static call, the tests open
 * the popup in a logged-in client and step the host through Pass. Requests are judged by the
 * number of PATCH calls the client has made.
 */
using System.Linq;
using Mobu.Tests.Net;
using UIManagement;
using UIManagement.Helper;
using Xunit;

namespace Mobu.Tests.Home;

public sealed class ProfilePopupTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    /// <summary>
    /// A leading 0x is dropped first. Four characters then stay whole, while six are already cut to
    /// the first three and the last three; an empty address gives null.
    /// </summary>
    [Theory]
    [InlineData("0x1234567890", "123...890")]
    [InlineData("0xabcd", "abcd")]
    [InlineData("123456", "123...456")]
    [InlineData("", null)]
    public void A_long_address_shows_its_ends(string address, string? shown) => Assert.Equal(shown, UserProfilePopup.FormatAddress(address));

    [Fact]
    public void The_choice_of_a_portrait_is_sent_when_the_popup_closes_and_only_then()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var popup = Open(client);
        Assert.True(popup.view.TfLinkAccount.Active);
        Assert.False(popup.view.TfKavriAddress.Active);
        popup.Hide();
        client.Settle();
        // Closing without a choice must send nothing, which also makes the single PATCH at the end
        // belong to the portrait.
        Assert.Equal(0, client.Count("PATCH"));

        popup = Open(client);
        popup.view.Scrollview.ActiveItems.Single(item => item.Index == 3).OnPointerClick(null!);
        Assert.Equal("avatar_3", popup.model.selectedAvatar.itemId);
        Assert.Equal(0, client.Count("PATCH"));
        popup.Hide();
        Frames.RunUntil(client.Host, () => GameServerAPI.ProfileState.avatar == "3;0");
        Assert.Equal(1, client.Count("PATCH"));
    }

    [Fact]
    public void A_name_can_be_changed_twice()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var popup = Open(client);
        // The first name holds a tag, which has to come back in the profile as plain characters.
        foreach (var name in new[] { "<b>Fern", "Moss" })
        {
            popup.OnEditNameClicked();
            Pass(client);
            var prompt = (CommonPromt)UIManager.GetTopView(LayerType.Popup);
            prompt.inputField.Text = name;
            prompt.OnOK();
            Pass(client);
            ((SystemMessagePopup)UIManager.GetTopView(LayerType.Sytem)).OnOKButtonClicked();
            Frames.RunUntil(client.Host, () => popup.view.TextProfileName.Text == name);
        }
        popup.OnEditNameClicked();
        Pass(client);
        // After two changes the third click opens no prompt: the profile is still the top popup,
        // and a system message lies over it.
        Assert.IsType<UserProfilePopup>(UIManager.GetTopView(LayerType.Popup));
        Assert.IsAssignableFrom<SystemMessagePopup>(UIManager.GetTopView(LayerType.Sytem));
    }

    private static UserProfilePopup Open(RunningClient client)
    {
        UIManager.Show(UINames.Home.UserProfile);
        Pass(client);
        return (UserProfilePopup)UIManager.GetTopView(LayerType.Popup);
    }

    private static void Pass(RunningClient client)
    {
        // Eight short frames make .4 seconds, during which a popup can open before it is looked up
        // on its layer.
        for (var i = 0; i < 8; i++)
        {
            client.Host.Step(.05);
        }
    }
}
