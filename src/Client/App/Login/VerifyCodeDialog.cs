/*
 * Shows a field for a code, marks the letter to type next and counts down until another code may
 * be asked for. The opener passes funcSubmit and funcResend in the ViewData and answers on the
 * dialog it gets back: VerifySucceed or VerifyFailed for a code, ResetTimer and Clear for a new
 * mail. VerifyCodeDialogBase holds all this, and its subclasses differ in how they show texts,
 * errors and success. Update drives the countdown and calls UpdateUI, so what depends on
 * remainSecond belongs there.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Asks for a code that came another way. It sends nothing itself: its opener does, and answers it.</summary>
public abstract class VerifyCodeDialogBase : BaseUIView
{
    public class ViewData
    {
        public string title;
        public string description;
        public string email;

        /// <summary>What the player reads when the code was right.</summary>
        public string success = I2L.account_create_success;
        public bool isShowButtonResend = true;
        /// <summary>
        /// Steers more than the label: when it is false, Update returns early, and neither the
        /// countdown nor UpdateUI runs.
        /// </summary>
        public bool isShowRemainTime = true;
        public Action<VerifyCodeDialogBase> funcResend;
        public Action<VerifyCodeDialogBase, string> funcSubmit;
        public Action onClose;
    }

    /// <summary>
    /// In seconds. The resend button stays locked for this long after the dialog is shown and after
    /// each ResetTimer.
    /// </summary>
    private const int resendDuration = 45;

    public InputField codeInputField;

    /// <summary>One for each letter of the code.</summary>
    public List<Graphic> highlighters = [];
    public Button buttonResend;
    public Label txtResendEmail;

    private double _localTime;

    /// <summary>
    /// Null if the dialog was opened without a ViewData, which is why its readers use "?.".
    /// </summary>
    protected ViewData viewData { get; private set; }

    protected int remainSecond { get; private set; } = resendDuration;

    protected static string ResendText(int seconds) =>
        I2L.resend_email_after_duration.Replace("{number}", seconds.ToString(CultureInfo.InvariantCulture));

    public void ResetTimer() => remainSecond = resendDuration;

    public void OnResend()
    {
        // The countdown isn't restarted here. The opener calls ResetTimer once the mail is sent,
        // so after a failure the button can be pressed again.
        viewData?.funcResend?.Invoke(this);
        Resend();
    }

    public void OnSubmit()
    {
        if (codeInputField.Text.Length == 0)
        {
            VerifyFailed(I2L.this_field_cannot_be_empty);
        }
        else
        {
            viewData?.funcSubmit?.Invoke(this, codeInputField.Text);
        }
    }

    public void OnSelect() => codeInputField.Select();

    /// <summary>Empties the field and tells nobody.</summary>
    public void Clear() => codeInputField.SetQuietly("");

    /// <summary>The code was right.</summary>
    public virtual void VerifySucceed(Action callback)
    {
        Hide();
        callback?.Invoke();
    }

    /// <summary>The code was wrong or missing: another one can be typed at once.</summary>
    public void VerifyFailed(string message)
    {
        // The message has to come last: emptying the field this way can raise Changed, and
        // CodeChanged in VerifyCodeDialog_v2 then wipes the error text.
        codeInputField.Text = "";
        OnSelect();
        ShowErrorMessage(message);
    }

    public virtual void ShowErrorMessage(string message) => UIManager.ShowMessagePopup(I2L.error, message);

    protected virtual void UpdateUI()
    {
        txtResendEmail.SafeText(ResendText(remainSecond));
        buttonResend.SafeInteractable(remainSecond < 1);
    }

    protected virtual void Resend()
    {
    }

    protected virtual void CodeChanged(string text)
    {
    }

    protected override void Created()
    {
        // The same handler serves the start of editing, so the highlight is there before the first
        // letter is typed.
        codeInputField.EditBegun.Add(OnCodeChanged);
        codeInputField.Changed.Add(OnCodeChanged);
        codeInputField.EditEnded.Add(OnEndEdit);
    }

    protected override void OnBeforeShow(object initData)
    {
        viewData = initData as ViewData;
        buttonResend.SafeActive(viewData?.isShowButtonResend == true);
        txtResendEmail.SafeActive(viewData?.isShowRemainTime == true);
        codeInputField.Text = "";
    }

    protected override void OnShown()
    {
        ResetTimer();
        OnSelect();
    }

    protected override void Update()
    {
        if (viewData?.isShowRemainTime != true)
        {
            return;
        }
        // Takes one off when at least a second of real time has passed, and stops at 0: 45 becomes
        // 44, and the step from 1 to 0 unlocks the button.
        if (Time.RealNow - _localTime >= 1)
        {
            _localTime = Time.RealNow;
            remainSecond = Math.Max(remainSecond - 1, 0);
        }
        UpdateUI();
    }

    private void OnCodeChanged(string text)
    {
        for (var i = 0; i < highlighters.Count; i++)
        {
            // Marks the place of the next letter and stays on the last one when the code is full.
            // With six highlighters, 0 letters mark index 0, 3 letters index 3, and 6 letters
            // index 5.
            highlighters[i].SafeActive(i == Math.Min(text.Length, highlighters.Count - 1));
        }
        CodeChanged(text);
    }

    private void OnEndEdit(string text) => highlighters.ForEach(highlighter => highlighter.SafeActive(false));
}

/// <summary>
/// Adds only the two texts. Success follows the base: the dialog hides and the callback runs at
/// once.
/// </summary>
public class VerifyCodeDialog : VerifyCodeDialogBase
{
    public Label gphTitle;
    public Label gphDescription;

    protected override void OnBeforeShow(object initData)
    {
        base.OnBeforeShow(initData);
        gphTitle.SafeText(viewData?.title);
        gphDescription.SafeText(viewData?.description);
    }
}

/// <summary>Tells errors on the spot, and ends with a friendly word.</summary>
public class VerifyCodeDialog_v2 : VerifyCodeDialogBase
{
    public SceneObject dialogVerify;
    public SceneObject dialogSuccess;

    /// <summary>Tells which code is meant.</summary>
    public Label txtTitle;

    /// <summary>Tells where the code is.</summary>
    public Label txtDescription;
    public Label txtSuccess;
    public Label txtPlayWithEmail;
    public Label txtErrorMessage;
    public Label txtResend;

    /// <summary>
    /// Waits from VerifySucceed until the player presses play. OnBeforeShow clears it, so a new
    /// opening can't run the callback of an earlier one.
    /// </summary>
    private Action _callback;

    public void OnClick_Play()
    {
        Hide();
        _callback?.Invoke();
    }

    public override void VerifySucceed(Action callback)
    {
        // Doesn't hide as the base does: the success page comes first, and OnClick_Play hides and
        // goes on.
        _callback = callback;
        Switch(isVerified: true);
    }

    public override void ShowErrorMessage(string message)
    {
        txtErrorMessage.SafeActive(!string.IsNullOrEmpty(message));
        txtErrorMessage.SafeText(message);
    }

    protected override void OnBeforeShow(object initData)
    {
        base.OnBeforeShow(initData);
        _callback = null;
        Switch(isVerified: false);
        ShowErrorMessage("");
        // Here this label holds a fixed tip. The countdown goes to txtResend, so UpdateUI must not
        // call the base, which would overwrite the tip.
        txtResendEmail.SafeText(I2L.resend_verify_email_tip);
        txtTitle.SafeText(viewData?.title);
        txtDescription.SafeText(viewData?.description);
        txtSuccess.SafeText(viewData?.success);
    }

    protected override void OnBeforeHide() => viewData?.onClose?.Invoke();

    protected override void UpdateUI()
    {
        buttonResend.SafeInteractable(remainSecond < 1);
        txtResend.SafeText(remainSecond < 1 ? I2L.resend : ResendText(remainSecond));
    }

    protected override void CodeChanged(string text)
    {
        // An error disappears once the code is incomplete again. With six highlighters, deleting
        // to five letters wipes it, while a full code leaves it up.
        if (text.Length < highlighters.Count)
        {
            ShowErrorMessage("");
        }
    }

    protected override void Resend() => ShowErrorMessage("");

    private void Switch(bool isVerified)
    {
        dialogVerify.SafeActive(!isVerified);
        dialogSuccess.SafeActive(isVerified);
        txtPlayWithEmail.SafeText(I2L.play_with_email.Replace("{email}", TextTags.Escape(viewData?.email ?? "")));
    }
}
