/*
 * Shows one popup in two forms, a question with OK and Cancel or a choice of actions. Callers use
 * ShowConfirm and ShowActions directly, or gather the same arguments in a builder whose Show
 * passes them on. Both go through Open, which asks the manager for the view, runs the given
 * filling on it and then lays it out. Each button's handler hides the popup before it calls back.
 */
using System;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>A warning that any screen can describe and show, with a question or up to three ways to go on.</summary>
public class WarningPopup : BaseUIView
{
    public override Opening Opening => new(LayerType.Sytem, Shade: .8f);

    [InTemplate] private Label _txtTitle;
    [InTemplate] private Label _txtContent;
    [InTemplate] private SceneObject _actionOkCancel;
    [InTemplate] private SceneObject _actionButtons;
    [InTemplate] private ButtonText _btnClose;
    [InTemplate] private ButtonText _btnOk;
    [InTemplate] private ButtonText _btnCancel;
    [InTemplate] private ButtonText _btnAction1;
    [InTemplate] private ButtonText _btnAction2;
    [InTemplate] private ButtonText _btnAction3;

    public static ConfirmBuilder CreateConfirm() => new();

    public static ActionsBuilder CreateActions() => new();

    /// <summary>The close button answers like Cancel.</summary>
    public static void ShowConfirm(string message, string title, string buttonTextOk, string buttonTextCancel, Action<bool> callback, bool showButtonClose, bool showButtonCancel) =>
        Open(popup =>
        {
            popup.Fill(title, I2L.confirm, message, showButtonClose, hasActions: false);
            popup._btnOk.SetText(Given(buttonTextOk, I2L.ok));
            popup._btnCancel.SetText(Given(buttonTextCancel, I2L.cancel));
            popup._btnCancel.SafeActive(showButtonCancel);
            popup.OnClick(popup._btnOk, () => callback?.Invoke(true));
            popup.OnClick(popup._btnCancel, () => callback?.Invoke(false));
            popup.OnClick(popup._btnClose, () => callback?.Invoke(false));
        });

    /// <summary>An action without a text has no button.</summary>
    public static void ShowActions(
        string message,
        string title,
        string buttonTextAction1,
        string buttonTextAction2,
        string buttonTextAction3,
        Action callbackAction1,
        Action callbackAction2,
        Action callbackAction3,
        Action callbackClose,
        bool showButtonClose) =>
        Open(popup =>
        {
            popup.Fill(title, I2L.warning, message, showButtonClose, hasActions: true);
            // Each action keeps its own button: if only the second has a text, the first and third
            // are hidden and nothing moves up.
            popup.SetAction(popup._btnAction1, buttonTextAction1, callbackAction1);
            popup.SetAction(popup._btnAction2, buttonTextAction2, callbackAction2);
            popup.SetAction(popup._btnAction3, buttonTextAction3, callbackAction3);
            popup.OnClick(popup._btnClose, callbackClose);
        });

    /// <summary>
    /// The filling waits for onShown, because only there is the popup at hand; the caller's
    /// arguments are held by the lambda until then. The cast throws if the view under this name is
    /// of another type.
    /// </summary>
    private static void Open(Action<WarningPopup> fill) => UIManager.Open(UINames.Dialog.WarningPopup, onShown: view =>
    {
        var popup = (WarningPopup)view;
        fill(popup);
        // Must follow the filling, since new texts and hidden buttons change the sizes.
        popup.RebuildLayout_ForChildren(popup.Transform);
    });

    /// <summary>
    /// Null and empty are treated alike, so a caller can't ask for a blank title or a blank OK
    /// button.
    /// </summary>
    private static string Given(string text, string usual) => string.IsNullOrEmpty(text) ? usual : text;

    private void Fill(string title, string usualTitle, string message, bool showClose, bool hasActions)
    {
        _txtTitle.SafeText(Given(title, usualTitle));
        _txtContent.SafeText(message);
        _btnClose.SafeActive(showClose);
        // Both groups are set each time, so that nothing remains of the other form if the popup
        // was used for it before.
        _actionOkCancel.SafeActive(!hasActions);
        _actionButtons.SafeActive(hasActions);
    }

    private void SetAction(ButtonText button, string text, Action callback)
    {
        // Only null means that there is no action. An empty text still gets a button, unlike in
        // Given, where both count as missing.
        button.SafeActive(text != null);
        button.SetText(text);
        OnClick(button, callback);
    }

    /// <summary>
    /// Hides first, so that a callback which opens this popup again doesn't have it hidden by the
    /// same click. With a null callback the button just closes.
    /// </summary>
    private void OnClick(ButtonText button, Action callback) => button.SetClickListener(() =>
    {
        Hide();
        callback?.Invoke();
    });

    /// <summary>
    /// T is the builder's own type, so that the shared setters return it and its special ones can
    /// follow: CreateConfirm().SetTitle(a).SetButtonOkText(b) compiles because SetTitle returns a
    /// ConfirmBuilder.
    /// </summary>
    public abstract class Builder<T>
        where T : Builder<T>
    {
        protected string _title;
        /// <summary>
        /// Fill has no usual text for the message, so it starts empty; the title may stay null,
        /// because Given replaces it.
        /// </summary>
        protected string _message = "";
        protected Action _callbackClose;
        protected bool _visibleClose = true;

        public T SetTitle(string title) => With(() => _title = title);

        public T SetMessage(string message) => With(() => _message = message);

        public T SetCallback_ButtonClose(Action callback) => With(() => _callbackClose = callback);

        public T SetVisible_ButtonClose(bool visible) => With(() => _visibleClose = visible);

        /// <summary>
        /// Applies the change at once and returns the same builder. The cast holds as long as a
        /// subclass names itself as T, as both builders here do.
        /// </summary>
        protected T With(Action change)
        {
            change();
            return (T)this;
        }
    }

    public sealed class ConfirmBuilder : Builder<ConfirmBuilder>
    {
        private string _okText;
        private string _cancelText;
        private Action<bool> _callback;
        private bool _visibleCancel = true;

        public ConfirmBuilder SetButtonOkText(string text) => With(() => _okText = text);

        public ConfirmBuilder SetButtonCancelText(string text) => With(() => _cancelText = text);

        public ConfirmBuilder SetCallback(Action<bool> callback) => With(() => _callback = callback);

        public ConfirmBuilder SetVisible_ButtonCancel(bool visible) => With(() => _visibleCancel = visible);

        /// <summary>
        /// The last two arguments are both bool, so swapping them would still compile: the close
        /// button comes first, then Cancel.
        /// </summary>
        public void Show() => ShowConfirm(_message, _title, _okText, _cancelText, _callback, _visibleClose, _visibleCancel);
    }

    public sealed class ActionsBuilder : Builder<ActionsBuilder>
    {
        /// <summary>
        /// An entry that is not set stays (null, null), and its null text hides the button. Setting
        /// only the first action thus gives a popup with one action button.
        /// </summary>
        private readonly (string Text, Action Callback)[] _actions = new (string, Action)[3];

        public ActionsBuilder SetAction1(string text, Action callback) => With(() => _actions[0] = (text, callback));

        public ActionsBuilder SetAction2(string text, Action callback) => With(() => _actions[1] = (text, callback));

        public ActionsBuilder SetAction3(string text, Action callback) => With(() => _actions[2] = (text, callback));

        public void Show() => ShowActions(
            _message,
            _title,
            _actions[0].Text,
            _actions[1].Text,
            _actions[2].Text,
            _actions[0].Callback,
            _actions[1].Callback,
            _actions[2].Callback,
            _callbackClose,
            _visibleClose);
    }
}
