/*
 * Fills the message and question popups and fits them to their text. Show writes the labels, keeps
 * the callback, switches the buttons and ends with Rebuild, whose coroutine lays out the message
 * and then what surrounds it. The button handlers give the callback to HideAfter. SetText and
 * SetActive pass over components that are missing.
 */
using System;
using System.Collections;
using Engine;

namespace UIManagement.Helper;

/// <summary>A popup of the system, which fits itself to its text.</summary>
public abstract class SystemPopup : BaseUIView
{
    public Label messageText;
    public Label confirmText;
    public Button buttonClose;

    /// <summary>After the popup has taken on its final size.</summary>
    protected virtual void OnRebuildedLayout()
    {
    }

    protected static void SetText(Label label, string text)
    {
        if (!label.IsMissing())
        {
            label.Text = text ?? "";
        }
    }

    protected static void SetActive(Component component, bool isActive)
    {
        if (!component.IsMissing())
        {
            component.Owner.Active = isActive;
        }
    }

    protected void Rebuild()
    {
        // Activated before the test, which can still fail when a parent is inactive; then no
        // layout is run.
        Owner.Active = true;
        if (!messageText.IsMissing() && Owner.ActiveInHierarchy)
        {
            Run(RebuildLayout());
        }
    }

    private IEnumerator RebuildLayout()
    {
        yield return EndOfFrame.Wait;
        Layout.Rebuild(messageText.Transform);
        // The surrounding layouts wait a frame more, so that they measure the label at its new
        // size.
        yield return EndOfFrame.Wait;
        // Climbs from the label up to the popup's own object and stops before its parent. Inner
        // layouts come first, because the outer ones build on their sizes.
        for (var at = messageText.Owner; at != null && at != Owner.Parent; at = at.Parent)
        {
            if (at.Get<ILayoutController>() != null)
            {
                Layout.Rebuild(at.Transform);
            }
        }
        OnRebuildedLayout();
    }
}

/// <summary>Tells the player something.</summary>
public class SystemMessagePopup : SystemPopup
{
    public Label headerText;
    public RawImage rawImage;
    public Button buttonOk;

    private Action _buttonCallback;

    public void Show(string header, string message, bool closable, Action cb) => Show(header, message, closable, I2L.ok, cb);

    public void Show(string header, string message, bool closable, string confirm, Action cb) => Show(header, message, closable, confirm, null, cb);

    public void Show(string header, string message, bool closable, string confirm, Texture texture, Action cb)
    {
        Fill(header, message, confirm, cb, showOk: true, showClose: closable);
        SetActive(rawImage, texture != null);
        if (rawImage.IsMissing() || texture == null)
        {
            return;
        }
        rawImage.Texture = texture;
        // A texture of 512 x 256 gives a ratio of 2, so the picture becomes twice as wide as it is
        // high.
        var fitter = rawImage.Owner.GetOrAdd<AspectFitter>();
        (fitter.Mode, fitter.Ratio) = (AspectMode.HeightControlsWidth, texture.Width / (float)texture.Height);
    }

    public void ShowNotice(string header, string message, bool showButtonOk, Action cb)
    {
        Fill(header, message, I2L.ok, cb, showButtonOk, showClose: true);
        // A picture from an earlier Show would otherwise stay visible.
        SetActive(rawImage, false);
    }

    public void OnOKButtonClicked()
    {
        // Taken out before hiding, so that a second click passes on null instead of running the
        // action again.
        var callback = _buttonCallback;
        _buttonCallback = null;
        HideAfter(callback);
    }

    private void Fill(string header, string message, string confirm, Action cb, bool showOk, bool showClose)
    {
        SetText(headerText, header);
        SetText(messageText, message);
        SetText(confirmText, confirm);
        _buttonCallback = cb;
        SetActive(buttonOk, showOk);
        SetActive(buttonClose, showClose);
        // Comes last, so that the layout measures the new text and only the buttons that are left.
        Rebuild();
    }
}

/// <summary>Asks the player something.</summary>
public class SystemConfirmPopup : SystemPopup
{
    public Label titleText;
    public Label cancelText;

    private Action<bool> _confirmCallback;

    /// <param name="cancel">An empty text hides its button.</param>
    public void Show(string title, string message, bool closable, string confirm, string cancel, Action<bool> cb)
    {
        if (!closable && string.IsNullOrEmpty(confirm) && string.IsNullOrEmpty(cancel))
        {
            // Nobody could leave it.
            confirm = I2L.SafeGet("ok", "OK");
        }
        SetText(titleText, title);
        SetText(messageText, message);
        SetText(confirmText, confirm);
        SetText(cancelText, cancel);
        _confirmCallback = cb;
        // The buttons have no fields and are found above their labels. Inactive ones are included,
        // since an earlier Show may have hidden them.
        SetActive(cancelText.Owner.GetAbove<Button>(inactive: true), !string.IsNullOrEmpty(cancel));
        SetActive(confirmText.Owner.GetAbove<Button>(inactive: true), !string.IsNullOrEmpty(confirm));
        SetActive(buttonClose, closable);
        Rebuild();
    }

    /// <summary>
    /// The field is read when HideAfter runs the lambda, not when the button is clicked.
    /// </summary>
    public virtual void OnOKButtonClicked() => HideAfter(() => _confirmCallback?.Invoke(true));

    public virtual void OnCancelButtonClicked() => HideAfter(() => _confirmCallback?.Invoke(false));
}
