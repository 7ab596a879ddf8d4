/*
 * Keeps a choice as the text of a label, which is its only store: values joins and splits that
 * text, so an option must not contain a semicolon itself. A click opens the dialog with the
 * present values, and what is submitted there comes back through CallbackSubmit.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu.Sandbox;

/// <summary>A field that is filled from a list. It shows what was chosen, parted by semicolons.</summary>
public class MassSelection : Component
{
    private const char Separator = ';';

    public Label text;
    public bool multiple;

    /// <summary>Over the list.</summary>
    public string title;

    [NotInTemplate] public List<string> options = [];

    public Listeners<List<string>> onValuesChange { get; } = new();

    /// <summary>Gets null when nothing is chosen.</summary>
    public Listeners<string> onSingleValueChange { get; } = new();

    [NotInTemplate]
    public List<string> values
    {
        // A blank text is caught first, because Split would make one empty piece of it instead of
        // an empty list.
        get => text.Text.Trim() is { Length: > 0 } chosen ? [.. chosen.Split(Separator)] : [];
        set => text.Text = string.Join(Separator, value);
    }

    [NotInTemplate]
    public string singleValue
    {
        get => text.Text.Split(Separator).FirstOrDefault(piece => piece.Length > 0);
        set => text.Text = value ?? "";
    }

    public void OnClick()
    {
        UIManager.Open(UINames.MassSelectionDialog, new MassSelectionDialog.ViewData
        {
            title = title,
            multiple = multiple,
            options = options,
            selectedOptions = values,
            onSubmit = CallbackSubmit,
        }, onHidden: _ => ShowOpen(false));
        ShowOpen(true);
    }

    public void CallbackSubmit(List<string> chosen)
    {
        // Stored before the listeners are told, so that one that reads values already finds the
        // new choice.
        values = chosen;
        onValuesChange.Invoke(chosen);
        onSingleValueChange.Invoke(chosen.FirstOrDefault());
    }

    private void ShowOpen(bool isOpen)
    {
        // The dialog may be hidden after this field is gone, so that is checked before its face is
        // touched.
        if (!IsDestroyed && Get<Face>() is { } face)
        {
            face.Style = Theme.Current.Face(isOpen ? "tool-open" : "tool-select");
        }
    }
}
