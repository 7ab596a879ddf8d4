/*
 * Fills a home card from a configured banner and carries out the banner's action on a click. Setup
 * stores the banner before anything else, because the texts, the countdown and the click read it
 * from there. Texts are written again when the language changes, and the time left is refreshed
 * each second. The mission card takes its banner from the configuration by itself and hides when
 * there is none enabled.
 */
using System.Linq;
using Core;
using Engine;
using Newtonsoft.Json.Linq;
using UIManagement;

namespace Mobu;

/// <summary>A card on the home screen that leads somewhere.</summary>
public class HomeBannerCellView : Component
{
    private const char BehindFeature = '-';

    [NotInTemplate] public Env.HomeBanner banner;

    protected HomeCard card => field ??= Get<HomeCard>();

    public void Setup(Env.HomeBanner shown)
    {
        banner = shown;
        // The signal's content is not used, so null will do here.
        SetupMainTexts(null);
        card.ShowPicture(banner.backgroundImage, banner.mainImage);
        card.subtitle.SafeActive(banner.subtitleShowType != Env.HomeBanner.SubtitleShowType.None);
        card.subtitleIcon.SafeActive(banner.subtitleIcon.IsOk());
        UIHelper.LoadSpriteAsync(card.subtitleIcon, banner.subtitleIcon);
        ShowTimeLeft();
    }

    /// <summary>
    /// A language change can arrive before Setup, hence the checks for a missing banner.
    /// </summary>
    public virtual void SetupMainTexts(LocalizationUpdateSignal signal)
    {
        Show(card.title, banner?.title1);
        Show(card.hint, banner?.title2);
        if (banner?.subtitleShowType == Env.HomeBanner.SubtitleShowType.CustomText)
        {
            card.subtitleText.SafeText(I2L.SafeGet(banner.subtitle ?? "", banner.subtitle));
        }
    }

    public void OnClicked()
    {
        // The action data is loose JSON, so its type is checked along with the action. A pair that
        // does not match, such as OpenLink with an array or with no data, does nothing.
        switch (banner.actionType, banner.actionData?.Type)
        {
            case (Env.HomeBanner.ActionType.OpenLink, JTokenType.String):
                Platform.OpenAddress((string)banner.actionData);
                break;
            case (Env.HomeBanner.ActionType.GotoFeature, JTokenType.String):
                Main.GoToFeature((string)banner.actionData);
                break;
            case (Env.HomeBanner.ActionType.GotoPath, JTokenType.String):
                GotoPath((string)banner.actionData);
                break;
            case (Env.HomeBanner.ActionType.OpenLinks, JTokenType.Array):
                // Distinct keeps an address that is listed twice from being opened twice.
                banner.actionData.Values<string>().Distinct().ForEach(link => Platform.OpenAddress(link));
                break;
        }
    }

    protected override void Created() => SignalHub.On<LocalizationUpdateSignal>(this, SetupMainTexts);

    protected override void Enabled() => this.RunEachSecond(ShowTimeLeft);

    /// <param name="rawPath">Before a "-" it may name the feature that the player needs.</param>
    private static void GotoPath(string rawPath)
    {
        // "a-b" opens path "b" if the player has feature "a"; "b" alone opens without a check;
        // "a-b-c" is ignored. A path can therefore hold no "-" of its own.
        var parts = rawPath.Split(BehindFeature);
        if (parts.Length > 2)
        {
            return;
        }
        // The path is held back only if the feature is known and the player lacks its item. A name
        // without feature information does not block.
        if (parts.Length == 2 && Locators.DataSystem.Get<FeatureInfos>().Get(parts[0]) is { } feature && !GameServerAPI.UserItems.HasItem(parts[0]))
        {
            UIManager.ShowMessagePopup(I2L.notice, feature.unlockGuide2L);
            return;
        }
        Main.GoToFeaturePath(parts[^1]);
    }

    private static void Show(Label label, string term)
    {
        label.SafeText(I2L.SafeGet(term ?? "", term));
        label.SafeActive(term.IsOk());
    }

    private void ShowTimeLeft()
    {
        if (banner?.subtitleShowType == Env.HomeBanner.SubtitleShowType.TimeRemain)
        {
            // The subtitle goes dark once the end has passed, even if the card itself is still
            // there.
            card.subtitle.SafeActive(banner.endDate > Time.UtcNow);
            card.subtitleText.SafeText(I2L.duration_left.Replace("{time}", ExtensionUtils.GetTimeLeft(banner.endDate)));
        }
    }
}

/// <summary>The card of the missions.</summary>
public class MissionBannerCellView : HomeBannerCellView
{
    protected override void Created()
    {
        // The base signs on to language changes, which this card needs as well.
        base.Created();
        if (HttpConstants.Current.mission.bannerInfoV2 is { enable: true } missions)
        {
            Setup(missions);
        }
        else
        {
            Owner.Active = false;
        }
    }
}
