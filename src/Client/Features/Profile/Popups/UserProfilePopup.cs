/*
 * Runs the profile popup, where the player sees his name, addresses and badges, and picks an
 * avatar and a border. Created wires the buttons; OnShown reloads the model, fills each section
 * from it and opens the avatar tab. A pick changes only the model and the preview, and OnHided
 * hands the result over for sending. Both tabs share one scroll list, whose handlers OpenTab
 * exchanges.
 */
using System;
using System.Globalization;
using Core;
using Core.UIScrollView;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The player's own profile: who he is, what he looks like, where his belongings lie.</summary>
public partial class UserProfilePopup : BaseUIView
{
    private const string CellType = "cell";
    /// <summary>
    /// Letters kept at each end, so anything under 6 is shown whole.
    /// </summary>
    private const int ShownLetters = 3;

    /// <summary>The picture of a border has room around it for what reaches over the portrait.</summary>
    private const float BorderScale = 1.5f;

    private const float BubbleGrowth = .25f;
    private const float BubbleStay = 1.5f;

    private View _view;

    public Model model { get; } = new();

    public View view => _view ??= new(Get<ComponentLinker>());

    /// <summary>The first and the last letters. Null without an address.</summary>
    public static string FormatAddress(string address)
    {
        if (string.IsNullOrEmpty(address))
        {
            return null;
        }
        // The prefix goes first, so that the three leading letters say something about the
        // address.
        var digits = address.StartsWith("0x", StringComparison.Ordinal) ? address[2..] : address;
        // "0x1234567890" becomes "123...890", while "0xabcde" becomes "abcde".
        return digits.Length < 2 * ShownLetters ? digits : $"{digits[..ShownLetters]}...{digits[^ShownLetters..]}";
    }

    public void UpdateProfileInfos()
    {
        view.TextProfileName.SafeText(model.ProfileName);
        ShowPicture(view.ImgProfileAvatar, model.selectedAvatar?.image);
        ShowPicture(view.ImgProfileBorder, model.selectedBorder?.image);
    }

    public void UpdateKavriAddress()
    {
        var address = model.SeedPhraseAddress;
        // Needs both the setting and addresses in the profile. It decides whether the first
        // tooltip holds the full address and whether the MPC row appears at all.
        var showsAll = HttpConstants.Current.common.showMultipleAddressInProfile && model.HasMultipleAddresses;
        ShowAddress(view.TextKavriAddress, view.TfKavriAddress, address, showsAll ? address : FormatAddress(address));
        // A null address hides the row, so the tooltip given with it is then not seen.
        ShowAddress(view.TextMPCAddress, view.TfMPCAddress, showsAll ? model.MPCAddress : null, model.MPCAddress);
        view.TfLinkAccount.SafeActive(!model.HasLinkAccount);
        // The default scale is zero, which hides a bubble that was still open when the popup
        // closed.
        view.TooltipCopyKavriAddress.Transform.LocalScale = default;
        view.TooltipCopyMPCAddress.Transform.LocalScale = default;
    }

    public void UpdateUserId()
    {
        // The user id has no row of its own to hide, hence the null.
        ShowAddress(view.TextUserId, null, model.UserId, model.UserId);
        view.TooltipCopyUserId.Transform.LocalScale = default;
    }

    public void UpdateProfileBadges()
    {
        var badges = model.badgeInfos;
        var isShowing = badges.badgeInfos.Count > 0 && HttpConstants.Current.common.enableProfileBadge;
        view.TfBadgeGroup.SafeActive(isShowing);
        if (!isShowing)
        {
            return;
        }
        // Images from the last filling go back first, or the badges would pile up at each showing.
        view.BadgePool.ReleaseActiveItems();
        view.TextBadge.SafeText(I2L.profile_badges.Replace("{total}", badges.badgeInfos.Count.ToString(CultureInfo.InvariantCulture)));
        foreach (var badge in badges.badgeInfos)
        {
            // A badge whose sprite is not there gets no image, but still counts in the total
            // above.
            if (badges.badgeSprites.TryGetValue(badge.id, out var sprite))
            {
                var image = view.BadgePool.Get();
                image.Sprite = sprite;
                image.Get<TooltipSource>().staticText = $"<b><color=#EE9B00>{I2L.SafeGet(badge.name, badge.name)}</b></color>\n{I2L.SafeGet(badge.description, badge.description)}";
            }
        }
    }

    public void OnAvatarTabClicked() => OpenTab(isAvatar: true);

    public void OnBorderTabClicked() => OpenTab(isAvatar: false);

    public void OnCopyKavriAddressClicked() => Copy(model.SeedPhraseAddress, view.TooltipCopyKavriAddress);

    public void OnCopyMPCAddressClicked() => Copy(model.MPCAddress, view.TooltipCopyMPCAddress);

    public void OnCopyUserIdClicked() => Copy(model.UserId, view.TooltipCopyUserId);

    public void OnEditNameClicked() => PlayerName.Ask(SubmitNewName);

    /// <summary>
    /// The update runs after a refusal too, and then simply shows the name that the profile still
    /// has.
    /// </summary>
    public void SubmitNewName(string newName) => PlayerName.Confirm(newName, () => model.UpdateName(newName, UpdateProfileInfos));

    public void OnLinkAccountClicked() =>
        UIManager.Open(UINames.Dialog.SignInPopup, new SignInPopup.ViewData { type = SignInPopup.Type.SignIn });

    /// <summary>
    /// EscapeDataString throws on null, so a missing address becomes an empty text.
    /// </summary>
    public void OnBadgeInfoClicked() =>
        Platform.OpenAddress(HttpConstants.Current.appDotMobu.badgesUrl.Replace("{address}", Uri.EscapeDataString(model.SeedPhraseAddress ?? "")));

    /// <summary>Tells for a moment that something was copied.</summary>
    public static void AnimateTooltip(Transform rect)
    {
        // Ends a running animation first; otherwise its last step would hide the bubble in the
        // middle of the new showing.
        Tweens.Kill(rect);
        // Grows for 0.25 seconds, stays for 1.5, and vanishes at 1.75.
        Tweens.Sequence(rect)
            .Append(rect.TweenScale(1, BubbleGrowth).SetEase(Ease.OutBack))
            .Wait(BubbleStay)
            .Call(() => rect.LocalScale = default);
    }

    internal static void Copy(string text, SceneObject bubble)
    {
        Clipboard.Text = text;
        AnimateTooltip(bubble.Transform);
    }

    protected override void Created()
    {
        view.BtnCopyKavriAddress.AddClickListener(OnCopyKavriAddressClicked);
        view.BtnCopyMPCAddress.AddClickListener(OnCopyMPCAddressClicked);
        view.BtnCopyUserId.AddClickListener(OnCopyUserIdClicked);
        view.BtnEditName.AddClickListener(OnEditNameClicked);
        view.TabAvatar.AddClickListener(OnAvatarTabClicked);
        view.TabBorder.AddClickListener(OnBorderTabClicked);
        view.BtnLinkAccount.AddClickListener(OnLinkAccountClicked);
        view.BtnBadgeInfo.AddClickListener(OnBadgeInfoClicked);
    }

    protected override void OnShown()
    {
        // Must come first, since everything below reads the model, and the tab needs its lists.
        model.Reload();
        UpdateProfileInfos();
        UpdateKavriAddress();
        UpdateUserId();
        UpdateProfileBadges();
        OnAvatarTabClicked();
    }

    /// <summary>
    /// The choice is handed over once here, so trying on ten avatars costs one request at most.
    /// </summary>
    protected override void OnHided() => model.UpdateAvatarAndBorderIfChanged();

    private static void ShowPicture(Image image, string address)
    {
        // Without an address the image keeps the picture it has.
        if (address.IsOk())
        {
            image.SetSpriteFromMasterAssetDB(address);
        }
    }

    /// <param name="row">Hidden without an address.</param>
    private static void ShowAddress(Label text, SceneObject row, string address, string tooltip)
    {
        // The label gets the short form, and the tooltip whatever the caller wants to reveal.
        text.SafeText(FormatAddress(address));
        text.Get<TooltipSource>().staticText = tooltip;
        row.SafeActive(address.IsOk());
    }

    private void OpenTab(bool isAvatar)
    {
        // The open tab cannot be clicked again, and the other one can.
        view.TabAvatar.Interactable = !isAvatar;
        view.TabBorder.Interactable = isAvatar;
        var list = view.Scrollview;
        list.FuncItemType = _ => CellType;
        // Assigned, not added, so the other tab's handlers are gone. They are set before Show,
        // which lays out the cells with them.
        list.ActionItemDisplay = isAvatar ? OnAvatarDisplayed : OnBorderDisplayed;
        list.ActionItemSelection = isAvatar ? OnAvatarSelected : OnBorderSelected;
        list.Show(isAvatar ? model.avatars : model.borders, isAvatar);
    }

    /// <summary>
    /// The index counts in the list that OpenTab gave to Show, so the handler and the list must
    /// belong to the same tab.
    /// </summary>
    private void OnAvatarDisplayed(ScrollViewItem item) => Display(item, model.avatars[item.Index], model.avatars[item.Index].image, 1, model.selectedAvatar);

    private void OnBorderDisplayed(ScrollViewItem item) => Display(item, model.borders[item.Index], model.borders[item.Index].image, BorderScale, model.selectedBorder);

    private static void Display(ScrollViewItem item, IItemRef row, string image, float scale, IItemRef chosen)
    {
        var cell = item.Get<SelectableImage>();
        // Kept on the cell for the selection handlers, which cast it back to the type of the open
        // tab.
        cell.data = row;
        cell.Setup(image);
        cell.image.Transform.LocalScale = new(scale);
        // Compared by item id, not by object, so the mark also holds when the profile's row is
        // another instance.
        cell.SetSelected(row.ItemId == chosen?.ItemId);
    }

    private void OnAvatarSelected(ScrollViewItem item)
    {
        // Changes only the model; the server hears of it when the popup closes.
        model.selectedAvatar = (AvatarInfo)item.Get<SelectableImage>().data;
        ShowChoice(new ChangeAvatarSignal());
    }

    private void OnBorderSelected(ScrollViewItem item)
    {
        model.selectedBorder = (BorderInfo)item.Get<SelectableImage>().data;
        ShowChoice(new ChangeBorderSignal());
    }

    private void ShowChoice<TSignal>(TSignal signal)
    {
        UpdateProfileInfos();
        // The visible cells are displayed again, which takes the mark off the old choice and puts
        // it on the new one.
        view.Scrollview.ReloadActiveItems();
        // Comes last, so that listeners find the model and the preview already changed.
        SignalHub.Emit(signal);
    }
}
