/*
 * Exercises the settings panel in a running client: what it shows, what it stores and where its
 * account buttons lead. Each test calls Start, which logs in and fetches the client's data, and
 * then Open, which waits for the panel to be active on top. Settings are kept in static state and
 * the server is shared through the fixture, so a test sets the values it relies on and clears the
 * troubles it causes.
 */
using Engine;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.App;

public sealed class HomeSettingTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Shows_what_is_stored_and_stores_what_is_changed(bool isInBattle)
    {
        using var client = Start();
        // The panel is shown and hidden once before the stored values change, so the second
        // showing has to read them again and can't pass with what it loaded the first time.
        Open(client).Hide();
        (UserSettings.MusicVolume, UserSettings.QuickSelectKeys) = (.125f, true);
        ResolutionManager.instance.SavedResolution = new(1111, 700);
        var view = Open(client, isInBattle);
        Assert.Equal("1111 x 700", view.resolutionDropdown.dropdown.Caption!.Text);
        // Halves go to the even number.
        Assert.Equal((12, true), (view.musicSlider.Value, view.quickSelectKeysToggle.IsOn));
        client.Do(FluxActions.RefreshToken());
        // During a battle neither linking an account nor logging out is offered, and a refreshed
        // token must not bring the buttons back.
        Assert.Equal((!isInBattle, !isInBattle), (view.linkAccountButton.Owner.Active, view.logoutButton.Owner.Active));
        view.musicSlider.Value = 70;
        view.quickSelectKeysToggle.IsOn = false;
        // The slider counts in hundredths: 70 is stored as .7, just as the stored .125 was 12.5
        // before rounding.
        Assert.Equal((.7f, false), (UserSettings.MusicVolume, UserSettings.QuickSelectKeys));
    }

    [Fact]
    public void The_sizes_follow_a_window_that_is_pulled_by_its_edge()
    {
        using var client = Start();
        // The dropdown is taken before the window changes and the panel isn't opened again, so the
        // caption has to follow by itself.
        var sizes = Open(client).resolutionDropdown.dropdown;
        client.Host.SetWindow(960, 1040, WindowMode.Windowed);
        Frames.RunUntil(client.Host, () => sizes.Caption!.Text == "960 x 1040");
    }

    [Fact]
    public void A_guest_who_leaves_is_asked_for_an_address_first()
    {
        using var client = Start();
        Open(client).OnLogoutButtonClicked();
        Frames.RunUntil(client.Host, () => UIManager.GetTopView(LayerType.Popup) is SignInPopup { Active: true });
        var prompt = (SignInPopup)UIManager.GetTopView(LayerType.Popup);
        // The prompt still lets the guest log out without giving an address, but it has no button
        // to skip.
        Assert.Equal((true, false), (prompt.buttonLogout.Owner.Active, prompt.buttonSkip.Owner.Active));
    }

    [Fact]
    public void A_guest_keeps_his_account_with_an_address_that_is_new_here()
    {
        using var client = Start();
        Open(client).OnLinkAccountClicked();
        Frames.RunUntil(client.Host, () => UIManager.GetTopView(LayerType.Popup) is SignInPopup { Active: true });
        var prompt = (SignInPopup)UIManager.GetTopView(LayerType.Popup);
        (prompt.inputEmail.Text, prompt.inputPassword.Text) = ("keep@mobu.example", "Lantern-2026");
        prompt.OnButtonLinkAccount();
        Frames.RunUntil(client.Host, () => UIManager.GetTopView(LayerType.Popup) is VerifyCodeDialogBase { Active: true });
    }

    /// <summary>Otherwise the next settings that are saved would delete it all the same.</summary>
    [Fact]
    public void An_account_whose_deletion_failed_is_not_deleted_later()
    {
        using var client = Start();
        var view = Open(client);
        house.Server.Troubles.Fail("/settings");
        view.OnClickDeleteAccount();
        Confirm(client);
        // The message marks the moment when the failed answer has been dealt with. Checked
        // earlier, the flag could still be set by the request under way.
        Frames.RunUntil(client.Host, () => UIManager.GetTopView(LayerType.Sytem) is CommonMessagePopup { Active: true });
        house.Server.Troubles.Clear();
        Assert.False(ClientData.CommonData.deleting);
    }

    /// <summary>Only a click counts here, no key.</summary>
    private static void Confirm(RunningClient client)
    {
        Frames.RunUntil(client.Host, () => UIManager.GetTopView(LayerType.Popup) is UserConfirmPopup { Active: true });
        // Return is pressed in five frames in a row, in case the popup starts to listen for keys
        // only some frames after it opens. The deletion must not have begun before OnClickYes is
        // called.
        for (var i = 0; i < 5; i++)
        {
            Input.Script(new KeyDown(Key.Return, false));
            client.Host.Step();
        }
        Assert.False(ClientData.CommonData.deleting);
        ((UserConfirmPopup)UIManager.GetTopView(LayerType.Popup)).OnClickYes();
    }

    private RunningClient Start()
    {
        // LoadGame isn't called here, so the client's data, which holds the settings, is fetched
        // separately.
        var client = new RunningClient(house.Server).LogIn();
        client.Do(FluxActions.GetClientData());
        HttpConstants.Current.common.showEsportMode = false;
        return client;
    }

    private static HomeSettingView Open(RunningClient client, bool isInBattle = false)
    {
        UIManager.ShowPanel(UINames.Home.HomeSetting, new HomeSettingView.ViewData { isInBattle = isInBattle });
        // The type alone isn't enough, because a view can be on top of its layer before it is
        // active. The short step after it gives the view a frame before the test reads it.
        Frames.RunUntil(client.Host, () => UIManager.GetTopView(LayerType.Panel) is HomeSettingView { Active: true });
        client.Host.Step(.02);
        return (HomeSettingView)UIManager.GetTopView(LayerType.Panel);
    }
}
