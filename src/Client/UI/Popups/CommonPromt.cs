/*
 * Shows an input field filled from the ViewData that the caller passes, and gives the text to onOk
 * if its length fits. OnBeforeShow must receive a ViewData; with anything else viewData is null
 * and OnShown closes the view.
 */
using System;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Asks the player for a text.</summary>
public class CommonPromt : BaseUIView
{
    public Label tmpTitle;
    public InputField inputField;
    [NotInTemplate] public ViewData viewData;

    public class ViewData
    {
        public string defaultValue = "";
        public Action onCancel;
        public Action<string> onOk;
        public string placeHolder = "";
        public string title;

        /// <summary>Blanks around the text don't count.</summary>
        public int? minLength;
        public int? maxLength;
    }

    public void OnOK()
    {
        var length = inputField.Text.Trim().Length;
        // A comparison with a null limit is false, so a missing limit refuses nothing. With
        // minLength 2, a single letter between blanks has length 1 and is refused.
        if (length < viewData.minLength || length > viewData.maxLength)
        {
            UIManager.ShowMessagePopup(I2L.error, I2L.invalid_input, closable: true, onCallback: inputField.Select, stackPopup: true);
            return;
        }
        // Trimming serves the length check only; onOk gets the text as it was typed.
        HideAfter(() => viewData.onOk?.Invoke(inputField.Text));
    }

    public void OnCancel() => HideAfter(viewData.onCancel);

    protected override void OnBeforeShow(object initData)
    {
        viewData = initData as ViewData;
        if (viewData == null)
        {
            return;
        }
        tmpTitle.SafeText(viewData.title);
        inputField.CharacterLimit = viewData.maxLength ?? 0;
        inputField.Text = viewData.defaultValue ?? "";
        inputField.Placeholder.SafeText(viewData.placeHolder);
    }

    protected override void OnShown()
    {
        if (viewData == null)
        {
            Hide();
            return;
        }
        inputField.Select();
    }
}
