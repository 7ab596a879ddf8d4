/*
 * Shows the settings screen and passes what the player changes on to UserSettings, a running
 * battle or his account. Created ties the controls to their handlers; at a showing OnBeforeShow
 * takes the ViewData, and OnShown fills the controls from the saved values. Login and client data
 * that arrive later refresh the link button and the esport toggle. That toggle asks before it
 * acts, so _initialized and a comparison with the stored value tell the player's own change from
 * one made by the code.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The player's settings, and what he can do with his account.</summary>
public partial class HomeSettingView : BaseUIView
{
    public override Opening Opening => Opening.Screen;

    /// <summary>
    /// In a battle the buttons to link, log out of and delete the account are hidden. A view that
    /// is opened with no ViewData counts as outside a battle.
    /// </summary>
    public class ViewData
    {
        public bool isInBattle;
    }

    public Slider musicSlider;
    public Slider sfxSlider;
    public Toggle quickSelectKeysToggle;
    public Toggle mobileInputToggle;
    public Toggle unlimitedMobusToggle;
    public SceneObject unlimitedMobusRow;
    public Toggle showStickerToggle;
    public SceneObject showStickerRow;
    public Toggle esportToggle;
    public SceneObject esportRow;
    public Toggle fullScreenToggle;
    public StripeDropdown resolutionDropdown;

    /// <summary>What a phone has not.</summary>
    public List<SceneObject> standaloneLayers = [];
    public Button linkAccountButton;
    public Button logoutButton;
    public Button commandsButton;
    public Button deleteAccountButton;
    public Label versionText;

    private ViewData _viewData = new();
    /// <summary>
    /// False from OnBeforeShow until OnShown has filled the controls; meanwhile
    /// OnChangeEsportToggle ignores changes.
    /// </summary>
    private bool _initialized;

    /// <summary>
    /// Without a login state nobody counts as a guest; OfferAccount runs again when LoginData
    /// comes.
    /// </summary>
    private static bool IsGuest => GameServerAPI.LoginState?.payload.isGuest == true;

    public void OnTermsButtonClicked()
    {
        Platform.OpenAddress(HttpConstants.Current.termOfServiceUrl);
        SignalHub.Emit(new OpenTOSSignal());
    }

    public void OnClickHelpCenter()
    {
        // A null or empty address leaves the button without effect.
        if (HttpConstants.Current.helpCenterUrl is { Length: > 0 } address)
        {
            Platform.OpenAddress(address);
        }
    }

    public void ShowLoadTotalMobuGuide() => UIManager.Open(UINames.Home.FullTextDialog, new FullTextDialog.ViewData
    {
        title = I2L.guide_total_mobu_title,
        content = I2L.guide_total_mobu_content.Replace("{MaxLoad}", HttpConstants.Current.common.mobuMaxLoad.ToString(CultureInfo.InvariantCulture)),
    });

    protected override void Created()
    {
        // The value is divided by the slider's span, which takes for granted that it begins at 0:
        // on a slider from 0 to 10, 7 is saved as 0.7. Fill in OnShown goes the other way.
        musicSlider.Changed.Add(value => UserSettings.MusicVolume = value / (musicSlider.Max - musicSlider.Min));
        sfxSlider.Changed.Add(value => UserSettings.SfxVolume = value / (sfxSlider.Max - sfxSlider.Min));
        quickSelectKeysToggle.Changed.Add(isOn => ChangeForBattle(() => UserSettings.QuickSelectKeys = isOn));
        mobileInputToggle.Changed.Add(isOn => ChangeForBattle(() => UserSettings.MobileInput = isOn));
        unlimitedMobusToggle.Changed.Add(isOn => ChangeForBattle(() => UserSettings.UnlimitedMobus = isOn));
        showStickerToggle.Changed.Add(isOn => UserSettings.ShowOpponentSticker = isOn);
        esportToggle.Changed.Add(OnChangeEsportToggle);
        SetupResolutionDropDown();
        GameServerAPI.On<LoginData>(this, (_, _) => OfferAccount());
        GameServerAPI.On<ClientData>(this, OnClientDataChanged);
    }

    protected override void OnBeforeShow(object initData)
    {
        _initialized = false;
        _viewData = initData as ViewData ?? new ViewData();
    }

    protected override void OnShown()
    {
        var common = HttpConstants.Current.common;
        standaloneLayers.ForEach(layer => layer.SafeActive(!Screen.IsPhone));
        // Filled anew at each showing, since the size may have changed since the last one.
        ListSizes();
        quickSelectKeysToggle.IsOn = UserSettings.QuickSelectKeys;
        mobileInputToggle.IsOn = UserSettings.MobileInput;
        unlimitedMobusRow.SafeActive(false);
        unlimitedMobusToggle.IsOn = UserSettings.UnlimitedMobus;
        Fill(musicSlider, UserSettings.MusicVolume);
        Fill(sfxSlider, UserSettings.SfxVolume);
        showStickerToggle.IsOn = UserSettings.ShowOpponentSticker;
        showStickerRow.SafeActive(common.enableOpponentStickerToggle);
        OfferAccount();
        logoutButton.SafeActive(!_viewData.isInBattle);
        versionText.SafeText($"{GlobalFlags.BuildVersion}-{BuildNumber.build}");
        commandsButton.SafeActive(common.enableCheatCommands);
        deleteAccountButton.SafeActive(common.accountDeletable && !_viewData.isInBattle);
        esportRow.SafeActive(common.showEsportMode);
        if (common.showEsportMode)
        {
            esportToggle.IsOn = ClientData.CommonData.IsEsportMode;
        }
        _initialized = true;

        // Rounds to a whole step, halves to the even one: from 0 to 10, a share of 0.25 gives 2.5
        // and so 2, while 0.75 gives 7.5 and so 8.
        static void Fill(Slider slider, float share) => slider.Value = MathF.Round(share * (slider.Max - slider.Min), MidpointRounding.ToEven);
    }

    /// <summary>A running battle picks the change up.</summary>
    private void ChangeForBattle(Action change)
    {
        // The setting has to be written before the event is posted, so that a listener reads the
        // new value.
        change();
        BattleEvents.Post<SettingChanged>();
    }

    /// <summary>To guests, who would lose theirs.</summary>
    private void OfferAccount() => linkAccountButton.SafeActive(IsGuest && !_viewData.isInBattle);

    private void OnClientDataChanged(ClientData old, ClientData now)
    {
        // Client data without its common part leaves the toggle as it is.
        if (HttpConstants.Current.common.showEsportMode && now?.data?.common is { } common)
        {
            esportToggle.IsOn = common.IsEsportMode;
        }
    }

    private void OnChangeEsportToggle(bool isOn)
    {
        // The second test also ends the round trip: when the toggle is set back to the stored
        // value below, this handler finds both equal and asks no second time.
        if (!_initialized || isOn == ClientData.CommonData.IsEsportMode)
        {
            return;
        }
        // The toggle has already moved when the question appears, but the mode itself is switched
        // only after a yes.
        UIManager.ShowConfirmPopup(I2L.warning, I2L.SafeGet(isOn ? "confirm_esport_mode_on" : "confirm_esport_mode_off"), false, async isConfirmed =>
        {
            if (isConfirmed)
            {
                await (isOn ? EsportService.TurnOn() : EsportService.TurnOff());
            }
            // The view may be gone by the time the answer or the switch is through. If it is still
            // here, the toggle shows what is really stored, so it moves back after a no.
            if (!this.IsMissing())
            {
                esportToggle.IsOn = ClientData.CommonData.IsEsportMode;
            }
        });
    }
}
