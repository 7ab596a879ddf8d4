/*
 * Draws one mail, as a row of the list or as the open letter, from the UserMail given to Setup.
 * Refresh fills texts, gifts, claim button and read style, while ShowTimeLeft can be called alone
 * to move the countdown. Clicks go out through OnOpen and OnClaim with this view, and the listener
 * sends the requests and changes the mail. Setup has to come first, because the drawing methods
 * read mail without a null check.
 */
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;

namespace Mobu;

/// <summary>A letter: closed as a row of the box, or open.</summary>
public class MailView : Component
{
    public Button buttonClaim;

    /// <summary>Puts the gifts to sleep that were taken.</summary>
    public UIGrayScale grayScale;
    public Label tmpSender;
    public Label tmpTitle;
    public Label tmpContent;
    public Label tmpTimer;
    public ListUserItemView listItemView;

    /// <summary>What the gifts were exchanged for.</summary>
    public ListUserItemView convertedItemView;
    public SceneObject converted;
    public Face mailBG;
    public Image letter;
    public Sprite unreadSprite;
    public Sprite readSprite;

    [NotInTemplate] public UserMail mail;

    public Listeners<MailView> OnOpen { get; } = new();

    public Listeners<MailView> OnClaim { get; } = new();

    public void Setup(UserMail shown)
    {
        mail = shown;
        Refresh();
    }

    public void Refresh()
    {
        tmpSender.SafeText(Utils.FormatWithUserInfo(mail.sender2L));
        tmpTitle.SafeText(Utils.FormatWithUserInfo(mail.title2L));
        tmpContent.SafeText(TimestampUtils.ConvertTimestampToLocal(Utils.FormatWithUserInfo(mail.content2L), "mail"));
        ShowTimeLeft();
        var gifts = GetGifts();
        listItemView.SafeActive(gifts.Count > 0);
        listItemView.Setup(gifts, selectable: false);
        listItemView.SetTooltip(isDynamic: true);
        // The button is there while gifts remain unclaimed, but can be pressed just when the mail
        // is claimable. After claiming, the gifts stay listed without it.
        buttonClaim.SafeActive(gifts.Count > 0 && !mail.isClaimed);
        buttonClaim.SafeInteractable(mail.claimable);
        // Has to follow the setup of the gifts, whose views may have changed, so that the gray
        // tone covers the current ones. The component is optional.
        grayScale.OrNull()?.Renew();
        grayScale.OrNull()?.SetGrayscaleForce(!mail.claimable);
        letter.SafeSprite(mail.isRead ? readSprite : unreadSprite);
        if (!mailBG.IsMissing())
        {
            mailBG.Style = Theme.Current.Face(mail.isRead ? "row-read" : "row");
        }
        ShowConvertedItems();
    }

    /// <summary>
    /// Both times are Unix seconds: a mail that expires at 1000, seen at 940, passes 60 to
    /// GetTimeLeft.
    /// </summary>
    public void ShowTimeLeft() =>
        tmpTimer.SafeText($"{I2L.delete_after} {ExtensionUtils.GetTimeLeft(mail.expiresAt - Time.UtcNow.ToUnixTimeS())}");

    public void ClickOpen() => OnOpen.Invoke(this);

    public void ClickClaim() => OnClaim.Invoke(this);

    private List<UserItem> GetGifts()
    {
        var packs = Locators.DataSystem.Get<ItemPackInfos>();
        // Packs are opened into their displayable entries, so the player sees items and not packs.
        // An unknown pack adds nothing, and loose items without a known ItemInfo are left out; a
        // mail without a reward gives an empty list.
        var fromPacks = (mail.reward?.packItems ?? []).SelectMany(item => packs.Get(item.packID)?.GetDisplayableEntries().ToUserItems() ?? []);
        return fromPacks.Concat((mail.reward?.items ?? []).Where(item => item.Item() != null)).Sum();
    }

    private void ShowConvertedItems()
    {
        // A layout without this list skips the part.
        if (convertedItemView.IsMissing())
        {
            return;
        }
        var source = mail.extraData?.GetValueOrDefault(HttpConstants.Current.injectMail.keyConvertItemFrom);
        // The extra data holds a loosely typed value, so it is written to JSON and read back as a
        // typed list. A missing key or a null result gives an empty list, which hides the section.
        var items = source == null ? [] : Json.Plain.Read<List<UserItem>>(Json.Plain.Write(source)) ?? [];
        converted.SafeActive(items.Count > 0);
        convertedItemView.Setup(items, selectable: false);
    }
}
