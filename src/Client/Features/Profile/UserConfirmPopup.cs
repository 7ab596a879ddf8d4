/*
 * Asks a yes-or-no question and shows the player whom it concerns. The caller hands over a
 * ViewData, which OnBeforeShow keeps and OnShown spreads over the labels, buttons and avatar.
 * Either answer goes through Answer, which hides the popup and passes true or false to onConfirm.
 */
using System;
using Engine;
using Mobu;
using UIManagement;

/// <summary>A question about another player, whom it shows.</summary>
public class UserConfirmPopup : BaseUIView
{
    public Button buttonClose;
    public Button buttonYes;
    public Button buttonNo;
    public UserAvatarView avatarView;
    public Label titleText;
    public Label messageText;
    public Label nameText;
    public Label yesText;
    public Label noText;
    public SceneObject profilePanel;
    public PopupFrame popupFrame;

    /// <summary>The paper of the Yes button, by whether it can't be undone.</summary>
    public FaceStyle redSprite;
    public FaceStyle normalSprite;
    public Transform[] layoutGroups = [];
    [NotInTemplate] public ViewData viewData;

    /// <summary>
    /// Names the order of the two buttons. OnShown moves the second one behind its siblings, so
    /// NoYes puts Yes last. YesNo applies when nothing is set.
    /// </summary>
    public enum ButtonsLayout
    {
        YesNo,
        NoYes,
    }

    public class ViewData
    {
        public string title;
        public string message;
        /// <summary>
        /// Both words have a translated default. Setting one to null or empty hides its button.
        /// </summary>
        public string yes = I2L.yes;
        public string no = I2L.no;
        public IProfileData profile;
        public bool closable;
        public ButtonsLayout buttonsLayout;
        /// <summary>
        /// When true, Yes gets redSprite and its GameKeyObserver is switched off.
        /// </summary>
        public bool focusYes;
        public PopupFrame.TitleColor titleColor;
        public Action<bool> onConfirm;
    }

    public void OnClickYes() => Answer(true);

    public void OnClickNo() => Answer(false);

    /// <summary>
    /// An object of another type becomes null here, and OnShown then hides the popup without an
    /// answer.
    /// </summary>
    protected override void OnBeforeShow(object initData) => viewData = initData as ViewData;

    protected override void OnShown()
    {
        if (viewData == null)
        {
            Hide();
            return;
        }
        titleText.SafeText(viewData.title);
        messageText.SafeText(viewData.message);
        yesText.SafeText(viewData.yes);
        noText.SafeText(viewData.no);
        popupFrame.autoTitleColor = false;
        popupFrame.SetTitleColor(viewData.titleColor);
        buttonClose.SafeActive(viewData.closable);
        buttonYes.SafeActive(!string.IsNullOrEmpty(viewData.yes));
        buttonNo.SafeActive(!string.IsNullOrEmpty(viewData.no));
        (viewData.buttonsLayout == ButtonsLayout.NoYes ? buttonYes : buttonNo).Transform.MoveLast();
        if (buttonYes.Get<Face>() is { } paper)
        {
            paper.Style = viewData.focusYes ? redSprite : normalSprite;
        }
        // What can't be undone wants the pointer.
        buttonYes.Get<GameKeyObserver>().SafeEnable(!viewData.focusYes);
        nameText.SafeText(viewData.profile?.name);
        avatarView.Setup(viewData.profile);
        profilePanel.SafeActive(viewData.profile != null);
        // This comes last because the texts and hidden parts above change the sizes that the
        // layout works with.
        foreach (var group in layoutGroups)
        {
            this.RebuildLayout_ForChildren(group);
        }
    }

    private void Answer(bool isConfirmed) => HideAfter(() => viewData.onConfirm?.Invoke(isConfirmed));
}
