/*
 * Shows a popup described by a Builder and reports how it was closed. Builder.Open asks UIManager
 * for the popup and passes itself to Fill, which replaces the content of the showing before. A
 * button press stores its return code first; hiding then raises HidedEvent, which tells the one
 * who waits and after him the CloseCallback. ShowAsync turns that notice into a task.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>A popup whose lines and buttons its caller puts together. It can be awaited for the button that closed it.</summary>
public class ResourceWarningPopup : BaseUIView
{
    public override Opening Opening => new(LayerType.Sytem, Shade: .8f);

    [InTemplate] private Image _imgTitleBG;
    [InTemplate] private Label _txtTitle;
    [InTemplate] private ButtonText _btnAction;
    [InTemplate] private ButtonText _btnConfirm;
    [InTemplate] private ButtonText _btnClose;
    [InTemplate] private Label _lineText;
    [InTemplate] private StockItemViews _itemViews;
    [InTemplate] private Sprite _sprTitleError;
    [InTemplate] private Sprite _sprTitleWarning;
    [InTemplate] private Sprite _sprTitleInfo;

    private readonly List<ButtonText> _listButtons = [];
    private readonly List<StockItemViews> _listItemViews = [];
    private readonly List<Label> _listTexts = [];
    /// <summary>
    /// Belongs to the current showing only and is called at most once, by TellWaiting.
    /// </summary>
    private Action<ResourceWarningPopup> _onHidden;

    /// <summary>
    /// Fill empties it, so a listener added from outside lasts only until the popup is filled
    /// again.
    /// </summary>
    public Listeners HidedEvent { get; } = new();

    /// <summary>Of the button that was pressed last.</summary>
    [NotInTemplate] public string ReturnCode { get; set; } = "";

    public static Builder CreateBuilder() => new();

    protected override void Created()
    {
        // These four are only copied from, so they stay hidden themselves. The close button is
        // used directly and is not among them.
        _btnAction.SafeActive(false);
        _btnConfirm.SafeActive(false);
        _lineText.SafeActive(false);
        _itemViews.SafeActive(false);
    }

    protected override void OnHided()
    {
        base.OnHided();
        HidedEvent.Invoke();
    }

    /// <summary>
    /// A popup that is destroyed without being hidden would otherwise leave the caller of ShowAsync
    /// waiting forever.
    /// </summary>
    protected override void Destroyed() => TellWaiting();

    private void Fill(Builder builder, Action<ResourceWarningPopup> onHidden)
    {
        // Whoever still waits for the showing before this one hears what was pressed there, if anything.
        TellWaiting();
        // Cleared only after the earlier caller was told, since he reads the code from this popup.
        // Closing without a button then gives the empty text.
        ReturnCode = "";
        _onHidden = onHidden;
        HidedEvent.RemoveAll();
        HidedEvent.Add(() =>
        {
            // Comes before the CloseCallback: if that shows the popup again, Fill resets the
            // return code, and by then the waiting caller has his.
            TellWaiting();
            builder.CloseCallback?.Invoke(this);
        });
        _listButtons.DestroyChildren();
        _listItemViews.DestroyChildren();
        _listTexts.DestroyChildren();

        _txtTitle.SafeText(builder.Title);
        _btnClose.SafeActive(builder.VisibleClose);
        _btnClose.SetClickListener(Hide);
        // Any number other than error or warning gets the info picture.
        _imgTitleBG.SafeSprite(builder.TitleBG switch
        {
            Builder.TITLE_BG_ERROR => _sprTitleError,
            Builder.TITLE_BG_WARNING => _sprTitleWarning,
            _ => _sprTitleInfo,
        });
        foreach (var (_, content) in builder.Lines)
        {
            AddLine(content);
        }
        foreach (var button in builder.Buttons)
        {
            AddButton(button);
        }
        if (!builder.VisibleClose && _listButtons.Count > 0)
        {
            // The way out stands first, and Escape takes it.
            _listButtons[0].Owner.GetOrAdd<GameKeyObserver>();
        }
        this.RebuildLayout_ForChildren(Transform);
    }

    /// <summary>
    /// The field is emptied before the call, so hiding, refilling and destroying can all come
    /// through here, and a callback that leads back here is not run twice.
    /// </summary>
    private void TellWaiting()
    {
        var waiting = _onHidden;
        _onHidden = null;
        waiting?.Invoke(this);
    }

    private void AddLine(object content)
    {
        // The type of the content itself decides, not the number stored beside it in Lines.
        // Whatever is not a list of stock items is shown as text.
        if (content is List<StockItem> items)
        {
            var line = _itemViews.CreateInstance(_itemViews.Transform.Parent, worldPositionStays: false);
            line.SetItems(items);
            _listItemViews.Add(line);
        }
        else
        {
            var line = _lineText.CreateInstance(_lineText.Transform.Parent, worldPositionStays: false);
            line.SafeText(content);
            _listTexts.Add(line);
        }
    }

    private void AddButton(Builder.ButtonInfo info)
    {
        var template = info.Type == Builder.BUTTON_TYPE_CONFIRM ? _btnConfirm : _btnAction;
        // Both kinds of button go under the parent of the action button, so they stand in one
        // group whichever template they come from.
        var button = template.CreateInstance(_btnAction.Transform.Parent, worldPositionStays: false);
        button.SetText(info.Text);
        button.SetClickListener(() =>
        {
            // Set before the action and before hiding, so both see it. If the popup stays open, a
            // later press overwrites it.
            ReturnCode = info.ReturnCode;
            if (info.AutoHide)
            {
                HideAfter(() => info.Action?.Invoke(this));
            }
            else
            {
                // Without AutoHide nothing here closes the popup, and a button without an action
                // only sets the code.
                info.Action?.Invoke(this);
            }
        });
        _listButtons.Add(button);
    }

    public sealed class Builder
    {
        public const int CONTENT_TYPE_TEXT = 0;
        public const int CONTENT_TYPE_ITEMS = 1;
        public const int BUTTON_TYPE_ACTION = 10;
        public const int BUTTON_TYPE_CONFIRM = 11;
        public const int TITLE_BG_INFO = 0;
        public const int TITLE_BG_WARNING = 1;
        public const int TITLE_BG_ERROR = 2;

        public sealed record ButtonInfo(int Type, string Text, string ReturnCode, Action<ResourceWarningPopup> Action, bool AutoHide);

        public int TitleBG { get; private set; }

        public string Title { get; private set; }

        public List<(int Type, object Content)> Lines { get; } = [];

        public List<ButtonInfo> Buttons { get; } = [];

        /// <summary>However the popup was closed.</summary>
        public Action<ResourceWarningPopup> CloseCallback { get; private set; }

        public bool VisibleClose { get; private set; } = true;

        public Builder SetTitleBackground(int kind) => With(() => TitleBG = kind);

        public Builder SetTitle(string title) => With(() => Title = title);

        public Builder AddContent(string text) => With(() => Lines.Add((CONTENT_TYPE_TEXT, text)));

        public Builder AddContent(List<StockItem> items) => With(() => Lines.Add((CONTENT_TYPE_ITEMS, items)));

        /// <param name="autoHide">Else the action must hide the popup.</param>
        public Builder AddButtonAction(string text, string returnCode, Action<ResourceWarningPopup> action, bool autoHide) =>
            With(() => Buttons.Add(new(BUTTON_TYPE_ACTION, text, returnCode, action, autoHide)));

        public Builder AddButtonConfirm(string text, string returnCode, Action<ResourceWarningPopup> action, bool autoHide) =>
            With(() => Buttons.Add(new(BUTTON_TYPE_CONFIRM, text, returnCode, action, autoHide)));

        public Builder SetCloseCallback(Action<ResourceWarningPopup> action) => With(() => CloseCallback = action);

        public Builder SetButtonCloseVisible(bool visible) => With(() => VisibleClose = visible);

        /// <summary>
        /// Nobody waits for the result here; the caller hears of it only through the button actions
        /// and the CloseCallback.
        /// </summary>
        public void Show() => Open(null);

        /// <summary>Gives the code of the button that closed the popup, or an empty text.</summary>
        public Task<string> ShowAsync()
        {
            // With this option the awaiting code does not run inside TrySetResult, that is, not in
            // the middle of hiding the popup.
            var closing = new TaskCompletionSource<string>(TaskCreationOptions.RunContinuationsAsynchronously);
            // If the popup did not come up no button can ever end the wait, so the task finishes
            // at once with an empty text.
            if (!Open(popup => closing.TrySetResult(popup.ReturnCode)))
            {
                closing.TrySetResult("");
            }
            return closing.Task;
        }

        /// <summary>
        /// Returns true only if UIManager has handed over this popup by the time its Open returns.
        /// </summary>
        private bool Open(Action<ResourceWarningPopup> onHidden)
        {
            var isShown = false;
            UIManager.Open(nameof(ResourceWarningPopup), onShown: view =>
            {
                isShown = view is ResourceWarningPopup;
                (view as ResourceWarningPopup)?.Fill(this, onHidden);
            });
            return isShown;
        }

        /// <summary>
        /// Runs the change at once and returns the same builder, so calls can be chained; a builder
        /// shown twice keeps its lines and buttons.
        /// </summary>
        private Builder With(Action change)
        {
            change();
            return this;
        }
    }
}
