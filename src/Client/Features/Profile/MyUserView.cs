/*
 * Shows the player's name, level, experience and ban mark. Start subscribes to profile and
 * language changes and then fills the panel once; a new profile reloads everything, while a new
 * language renews only the name and level texts. Without a profile the panel keeps what it shows.
 */
using Core;
using Engine;

namespace Mobu;

/// <summary>The player's own panel: who he is and how far he has come.</summary>
public class MyUserView : Component
{
    public Label nameText;
    public Label levelText;
    public Label expText;
    public Slider expSlider;
    public SceneObject banMark;

    /// <summary>There only while the pointer is on the panel.</summary>
    public SceneObject[] details = [];

    public void Reload()
    {
        if (GameServerAPI.ProfileState is not { } profile)
        {
            return;
        }
        // Goes before the texts, which print profile.level.
        profile.ReloadLevel();
        UpdateUserInfoText();
        // Items that have not arrived count as 0 experience.
        var progress = Locators.DataSystem.Get<ExpLevelInfos>().GetLevelProgress(GameServerAPI.UserItems?.GetQuantity(ItemIds.Exp) ?? 0);
        // Without a level row the text and the slider stay as they were.
        if (progress.curLevelInfo != null)
        {
            expText.SafeText(progress.Text);
            expSlider.Value = progress.Progress;
        }
        // Both sides are Unix seconds, and a ban that ends in this very second no longer shows.
        banMark.SafeActive(profile.banUntil > Time.UtcNow.ToUnixTimeS());
    }

    public void UpdateUserInfoText()
    {
        // Checked here as well, since a language change calls this without passing through Reload.
        if (GameServerAPI.ProfileState is { } profile)
        {
            nameText.SafeText(profile.name);
            levelText.SafeText(I2L.level_number.Replace("{number}", $"{profile.level}"));
        }
    }

    public void OnClickEditPlayerName()
    {
        if (GameServerAPI.ProfileState != null)
        {
            // Three steps, each started by the one before: ask, confirm, send. Cancelling one
            // sends nothing.
            PlayerName.Ask(name => PlayerName.Confirm(name, () => PlayerName.Change(name)));
        }
    }

    public void OnClick() => HomeCentreUtils.OpenProfile();

    public void ShowDetails(bool isShowing)
    {
        foreach (var detail in details)
        {
            detail.SafeActive(isShowing);
        }
    }

    protected override void Start()
    {
        GameServerAPI.On<ProfileData>(this, OnProfileChanged);
        SignalHub.On<LocalizationUpdateSignal>(this, OnLanguageChanged);
        Reload();
    }

    private void OnProfileChanged(ProfileData old, ProfileData now) => Reload();

    private void OnLanguageChanged(LocalizationUpdateSignal signal) => UpdateUserInfoText();
}
